namespace Quorvane.LocalBackend;

/// <summary>A whole backend in one folder on this machine: accounts, databases, functions, files and the server's clock.</summary>
public sealed class EmbeddedBackend : IBackend
{
    private readonly string _folder;
    private readonly string _gameVersion;
    private readonly ServerTime _time;
    private readonly Store _store;
    private readonly Calendar _calendar;
    private readonly LocalAuthentication _authentication;
    private DocumentCipher? _cipher;
    private DataFolder? _taken;
    private Task<BackendStatus>? _opening;

    public EmbeddedBackend(string folder, TimeProvider clock, string gameVersion)
    {
        (_folder, _gameVersion) = (folder, gameVersion);
        _time = new ServerTime(clock);
        _store = new Store(_time);
        _calendar = new Calendar(_store, _time, clock);
        _authentication = new LocalAuthentication(_store);
        Functions = new LocalFunctions(_store, Player, () => Cipher);
        Storage = new LocalStorage(Path.Combine(folder, "backups"), Player);
    }

    public IAuthentication Authentication => _authentication;

    public IFunctions Functions { get; }

    public IStorage Storage { get; }

    public DocumentCipher Cipher => _cipher ?? throw new BackendException(BackendFailure.Unavailable, "The backend is not open.");

    public async Task<BackendStatus> Open()
    {
        _opening ??= OpenOnce();
        var status = await _opening;
        if (status != BackendStatus.Available)
            _opening = null;
        return status;
    }

    public IDocumentDatabase Documents(DocumentStore store) => new LocalDocuments(_store, store.ToString(), Player);

    public ITreeDatabase Tree(TreeStore store, int shard = 0) => new LocalTree(_store, store.ToString(), Player);

    /// <summary>The documents as the operators see them, who publish mails and coupons and switch contents off.</summary>
    public IDocumentDatabase OperatorDocuments(DocumentStore store) => new LocalDocuments(_store, store.ToString(), () => Caller.Operator);

    /// <inheritdoc cref="OperatorDocuments"/>
    public ITreeDatabase OperatorTree(TreeStore store) => new LocalTree(_store, store.ToString(), () => Caller.Operator);

    public async ValueTask DisposeAsync()
    {
        _calendar.Dispose();
        await _store.DisposeAsync();
        _taken?.Dispose();
        _taken = null;
    }

    private Caller Player() => _authentication.Caller;

    private async Task<BackendStatus> OpenOnce()
    {
        var status = await Task.Run(OpenFiles);
        if (status != BackendStatus.Available)
            return status;
        await _store.Run(transaction => Calendar.SetClock(transaction, _time));
        _cipher = new DocumentCipher(await _store.Run(KeyMaterial.Take));
        await _store.Run(transaction => Seed.Plant(transaction, _gameVersion));
        await _store.Run(transaction => News.Publish(transaction, _cipher));
        await _calendar.Start();
        await _authentication.Restore();
        return BackendStatus.Available;
    }

    private BackendStatus OpenFiles()
    {
        try
        {
            _taken = DataFolder.Take(_folder);
            if (_taken is null)
                return BackendStatus.InUse;
            _store.Open(Path.Combine(_taken.Path, "backend.db"));
            return BackendStatus.Available;
        }
        catch (InvalidDataException exception)
        {
            return Fail(BackendStatus.Unreadable, exception);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or Microsoft.Data.Sqlite.SqliteException)
        {
            return Fail(BackendStatus.NoAccess, exception);
        }
    }

    private BackendStatus Fail(BackendStatus status, Exception exception)
    {
        Engine.Log.Error($"[Backend] {status}: {exception.Message}");
        _taken?.Dispose();
        _taken = null;
        return status;
    }
}
