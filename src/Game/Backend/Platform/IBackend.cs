namespace Quorvane.Backend;

/// <summary>
/// The services that keep accounts and everything shared between players.
/// Call them on the loop's thread: results and callbacks arrive there too. A failed call throws <see cref="BackendException"/>.
/// </summary>
public interface IBackend : IAsyncDisposable
{
    IAuthentication Authentication { get; }

    IFunctions Functions { get; }

    IStorage Storage { get; }

    /// <summary>Encrypts and decrypts the save, mails and tokens like the backend does; available once it is open.</summary>
    DocumentCipher Cipher { get; }

    /// <summary>Starts the services; later calls return the first result, unless it was a failure.</summary>
    Task<BackendStatus> Open();

    IDocumentDatabase Documents(DocumentStore store);

    /// <summary>One of the tree databases; clock and ranking boards are spread over five shards, the others have one.</summary>
    ITreeDatabase Tree(TreeStore store, int shard = 0);
}

public enum BackendStatus
{
    Available,

    /// <summary>Another running copy of the game holds the player's data.</summary>
    InUse,

    /// <summary>The stored data comes from a newer version; it was left as it is.</summary>
    Unreadable,

    /// <summary>The player's progress is missing. <see cref="IRecovery"/> knows what is left of it.</summary>
    Lost,

    /// <summary>The data may be read but not written.</summary>
    ReadOnly,

    /// <summary>The data folder can't be read or written.</summary>
    NoAccess,
}

public enum DocumentStore
{
    Live,
    Coop,
}

public enum TreeStore
{
    ServerState,
    ServerParts,
    UserState,
    BackupRecords,
    Logs,
    Honor,
    Arena,
    RotationEvents,
    Notices,
    Clock,
    Ranking,
}
