namespace Quorvane.Tests;

/// <summary>
/// Wraps a backend and lets a test choose which answers come, and when. Calls take effect at once; only their answers
/// wait. Calls are identified by a text such as "Call live_user-set" or "Get Users/…".
/// </summary>
internal sealed class FaultyBackend(IBackend backend) : IBackend, IRecovery, IAuthentication, IFunctions, IStorage
{
    private readonly List<(string Call, TaskCompletionSource Gate)> _waiting = [];
    private int _working;

    /// <summary>Calls whose answers wait; checked again at each step.</summary>
    public Func<string, bool> Delays { get; set; } = static _ => false;

    /// <summary>Calls that fail.</summary>
    public Func<string, bool> Fails { get; set; } = static _ => false;

    /// <summary>Whether a call is still being processed.</summary>
    public bool IsBusy => _working > 0;

    public IAuthentication Authentication => this;

    public IFunctions Functions => this;

    public IStorage Storage => this;

    public DocumentCipher Cipher => backend.Cipher;

    public AuthUser? CurrentUser => backend.Authentication.CurrentUser;

    private IRecovery Recovery => (IRecovery)backend;

    /// <summary>Sends the answers that are no longer delayed.</summary>
    public void Step()
    {
        foreach (var answer in _waiting.FindAll(answer => !Delays(answer.Call)))
        {
            _waiting.Remove(answer);
            answer.Gate.SetResult();
        }
    }

    public Task<BackendStatus> Open() => Answer("Open", backend.Open);

    public IDocumentDatabase Documents(DocumentStore store) => new FaultyDocuments(this, backend.Documents(store));

    public ITreeDatabase Tree(TreeStore store, int shard = 0) => new FaultyTree(this, backend.Tree(store, shard));

    public Task<AuthUser> SignInAnonymously() => Answer("SignIn", backend.Authentication.SignInAnonymously);

    public Task<AuthUser> SignInWithToken(string token) => Answer("SignIn", () => backend.Authentication.SignInWithToken(token));

    public Task<AuthUser> SignInWithPassword(string email, string password) =>
        Answer("SignIn", () => backend.Authentication.SignInWithPassword(email, password));

    public Task<AuthUser> LinkPassword(string email, string password) => Answer("Link", () => backend.Authentication.LinkPassword(email, password));

    public void SignOut() => backend.Authentication.SignOut();

    public Task<IReadOnlyDictionary<string, object?>> Call(string name, IReadOnlyDictionary<string, object?> arguments) =>
        Answer($"Call {name}", () => backend.Functions.Call(name, arguments));

    public Task Upload(string path, string json) => Answer($"Upload {path}", () => backend.Storage.Upload(path, json));

    public Task<IReadOnlyList<Backup>> FindBackups(string? uid = null) => Answer("FindBackups", () => Recovery.FindBackups(uid));

    public Task Restore(params IReadOnlyList<Backup> backups) => Answer("Restore", () => Recovery.Restore(backups));

    public void StartOver() => Recovery.StartOver();

    public ValueTask DisposeAsync() => backend.DisposeAsync();

    internal Task Answer(string call, Func<Task> work) => Answer(call, async () =>
    {
        await work();
        return true;
    });

    internal async Task<T> Answer<T>(string call, Func<Task<T>> work)
    {
        if (Fails(call))
        {
            await Wait(call);
            throw new BackendException(BackendFailure.Unavailable, call);
        }
        _working++;
        try
        {
            return await work();
        }
        finally
        {
            _working--;
            await Wait(call);
        }
    }

    /// <summary>Forwards updates to a listener late but in order, until it unsubscribes.</summary>
    internal IDisposable Listen<T>(DataPath path, Action<T> changed, Func<Action<T>, IDisposable> listen)
    {
        var (lastUpdate, isUnsubscribed) = (Task.CompletedTask, false);
        return Disposable.Combine(listen(update => lastUpdate = Forward(lastUpdate, update)), Disposable.Create(() => isUnsubscribed = true));

        async Task Forward(Task before, T update)
        {
            await before;
            await Wait($"Hear {path}");
            if (!isUnsubscribed)
                changed(update);
        }
    }

    private Task Wait(string call)
    {
        if (!Delays(call))
            return Task.CompletedTask;
        var gate = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        _waiting.Add((call, gate));
        return gate.Task;
    }
}
