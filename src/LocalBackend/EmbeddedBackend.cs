using Microsoft.Data.Sqlite;

namespace Quorvane.LocalBackend;

/// <summary>A whole backend in one folder on this machine: accounts, databases, functions, files and the server's clock.</summary>
public sealed class EmbeddedBackend : IBackend, IRecovery
{
    private readonly string _folder;
    private readonly string _gameVersion;
    private readonly ServerTime _time;
    private readonly Store _store;
    private readonly Scheduler _scheduler;
    private readonly LocalAuthentication _authentication;
    private DocumentCipher? _cipher;
    private readonly LocalStorage _storage;
    private readonly Backups _backups;
    private readonly LinkedAccounts _linkedAccounts;
    private IDisposable? _folderLock;
    private IReadOnlyList<Backup> _pendingBackups = [];
    private bool _startsOver;
    private Task<BackendStatus>? _openTask;

    public EmbeddedBackend(string folder, TimeProvider clock, string gameVersion)
    {
        (_folder, _gameVersion) = (folder, gameVersion);
        _time = new ServerTime(clock);
        _store = new Store(_time);
        _scheduler = new Scheduler(_store, _time, clock);
        _authentication = new LocalAuthentication(_store);
        var backupFolder = Path.Combine(folder, "backups");
        _storage = new LocalStorage(backupFolder, GetCaller, _time.Now);
        _backups = new Backups(_storage);
        var accountsFile = Path.Combine(backupFolder, "accounts.json");
        _linkedAccounts = new LinkedAccounts(accountsFile);
        // The accounts file can go, too: deleting the account rewrites it.
        Functions = new LocalFunctions(_store, GetCaller, () => Cipher, uid => _storage.Remove(() => [.. _backups.FindFiles(uid), accountsFile]));
    }

    /// <summary>Whether somebody has played on this device, so that an empty database means a loss.</summary>
    public Func<bool> IsPlayerKnown { get; init; } = static () => false;

    public IAuthentication Authentication => _authentication;

    public IFunctions Functions { get; }

    public IStorage Storage => _storage;

    public DocumentCipher Cipher => _cipher ?? throw new BackendException(BackendFailure.Unavailable, "The backend is not open.");

    public async Task<BackendStatus> Open()
    {
        _openTask ??= OpenOnce();
        var status = await _openTask;
        if (status != BackendStatus.Available)
            _openTask = null;
        return status;
    }

    public IDocumentDatabase Documents(DocumentStore store) => new LocalDocuments(_store, store.ToString(), GetCaller);

    public ITreeDatabase Tree(TreeStore store, int shard = 0)
    {
        // The time and everything derived from it must be current, not as of the last full minute.
        if (store == TreeStore.Clock)
            CatchUp();
        return new LocalTree(_store, store.ToString(), GetCaller);
    }

    /// <summary>Call this when the machine's clock has jumped.</summary>
    public void CatchUp() => _scheduler.CatchUp();

    /// <summary>The documents with operators' rights: publishing mails and coupons, and switching content off.</summary>
    public IDocumentDatabase OperatorDocuments(DocumentStore store) => new LocalDocuments(_store, store.ToString(), () => Caller.Operator);

    /// <inheritdoc cref="OperatorDocuments"/>
    public ITreeDatabase OperatorTree(TreeStore store) => new LocalTree(_store, store.ToString(), () => Caller.Operator);

    public Task<IReadOnlyList<Backup>> FindBackups(string? uid = null) => Task.Run(() => _backups.FindNewest(uid));

    public async Task Restore(params IReadOnlyList<Backup> backups)
    {
        if (_cipher is not { } cipher)
        {
            _pendingBackups = backups;
            return;
        }
        await _store.Run(transaction => SaveFunctions.Restore(transaction, cipher, backups));
        await _authentication.Restore();
    }

    public void StartOver() => _startsOver = true;

    public async ValueTask DisposeAsync()
    {
        _scheduler.Dispose();
        await _storage.Close();
        await _store.DisposeAsync();
        _folderLock?.Dispose();
        _folderLock = null;
    }

    private Caller GetCaller() => _authentication.Caller;

    private async Task<BackendStatus> OpenOnce()
    {
        var isPlayerKnown = IsPlayerKnown();
        BackendStatus status;
        try
        {
            status = await Task.Run(() => Prepare(isPlayerKnown));
        }
        catch (BackendException exception) when (exception.Failure is BackendFailure.Unavailable)
        {
            // The disk is full or locked. The files stay open for the next attempt.
            return BackendStatus.NoAccess;
        }
        if (status != BackendStatus.Available)
            return status;
        _linkedAccounts.CopyOnChange(_store);
        await _scheduler.Start();
        await _authentication.Restore();
        return status;
    }

    /// <summary>Runs off the loop's thread, while the window opens.</summary>
    private async Task<BackendStatus> Prepare(bool isPlayerKnown)
    {
        var status = _folderLock is null ? OpenFiles(isPlayerKnown) : BackendStatus.Available;
        if (status != BackendStatus.Available)
            return status;
        await _store.Run(transaction => Scheduler.ResumeClock(transaction, _time));
        // The clock of a lost database may have been ahead of the machine's.
        if (_pendingBackups is [var newest, ..] && newest.Time > _time.Now())
            _time.Resume(newest.Time, _time.Read().Machine);
        _cipher = await _store.Run(LoadCipher);
        _pendingBackups = [];
        await _store.Run(_linkedAccounts.Restore);
        await _store.Run(transaction => Seed.Populate(transaction, _gameVersion));
        await _store.Run(transaction => News.Publish(transaction, _cipher));
        return status;
    }

    /// <summary>Also restores pending backups, in the same transaction: a new database with a key but no progress would look like a new player's.</summary>
    private DocumentCipher LoadCipher(Transaction transaction)
    {
        var cipher = new DocumentCipher(KeyMaterial.LoadOrCreate(transaction));
        if (_pendingBackups.Count > 0)
            SaveFunctions.Restore(transaction, cipher, _pendingBackups);
        return cipher;
    }

    private BackendStatus OpenFiles(bool isPlayerKnown)
    {
        try
        {
            _folderLock = DataFolder.TryLock(_folder);
            if (_folderLock is null)
                return BackendStatus.InUse;
            return OpenStore(Path.Combine(_folder, "backend.db"), isPlayerKnown) switch
            {
                StoreState.Open => BackendStatus.Available,
                StoreState.ReadOnly => Fail(BackendStatus.ReadOnly, "The database is read-only."),
                StoreState.Newer => Fail(BackendStatus.Unreadable, "The stored data comes from a newer version of the game."),
                _ => Fail(BackendStatus.Lost, "The player's progress is missing."),
            };
        }
        catch (UnauthorizedAccessException exception)
        {
            return Fail(BackendStatus.ReadOnly, exception.Message);
        }
        catch (Exception exception) when (exception is IOException or SqliteException)
        {
            return Fail(BackendStatus.NoAccess, exception.Message);
        }
    }

    private StoreState OpenStore(string file, bool isPlayerKnown)
    {
        if (Salvage.IsUnfinished(file))
            Salvage.Run(file);
        ForeignLog.SetAside(file);
        // If someone has played, an empty database means data loss, until he chooses how to continue.
        var hasChosen = _startsOver || _pendingBackups.Count > 0;
        var state = _store.Open(file, mayBeEmpty: hasChosen || !isPlayerKnown && !_backups.Exist);
        if (state != StoreState.Damaged)
            return state;
        Salvage.Run(file);
        return _store.Open(file, mayBeEmpty: hasChosen);
    }

    private BackendStatus Fail(BackendStatus status, string reason)
    {
        Engine.Log.Error($"[Backend] {status}: {reason}");
        _folderLock?.Dispose();
        _folderLock = null;
        return status;
    }
}
