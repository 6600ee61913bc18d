using Quorvane.LocalBackend;

namespace Quorvane.Tests.LocalBackend;

/// <summary>A backend in a folder of its own, driven by a loop on the test's thread and by a clock that the test sets.</summary>
internal sealed class TestBackend : IDisposable
{
    private readonly SynchronizationContext? _previousContext = SynchronizationContext.Current;
    private readonly MainLoop _loop = MainLoop.Install();

    public TestBackend(bool isOpen = true)
    {
        Backend = Create();
        if (isOpen)
            Assert.Equal(BackendStatus.Available, Wait(Backend.Open()));
    }

    /// <summary>Tuesday.</summary>
    public WorldClock Clock { get; } = new(new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero));

    public string Folder { get; } = Path.Combine(Path.GetTempPath(), "quorvane-test-" + Guid.NewGuid().ToString("N"));

    public EmbeddedBackend Backend { get; private set; }

    public IDocumentDatabase Documents => Backend.Documents(DocumentStore.Live);

    public long Now => Clock.GetUtcNow().ToUnixTimeMilliseconds();

    public EmbeddedBackend Create(string version = "1.0.0") => new(Folder, Clock, version);

    public void Restart(Action? between = null)
    {
        Close();
        between?.Invoke();
        Assert.Equal(BackendStatus.Available, Reopen());
    }

    public void Close() => Wait(Backend.DisposeAsync().AsTask());

    public BackendStatus Reopen()
    {
        Backend = Create();
        return Wait(Backend.Open());
    }

    public T Wait<T>(Task<T> task) => _loop.Wait(task);

    public void Wait(Task task) => _loop.Wait(task);

    public BackendFailure Failure(Func<Task> call) =>
        Assert.Throws<BackendException>(() => _loop.Wait(call())).Failure;

    public string SignInAsGuest()
    {
        Backend.Authentication.SignOut();
        return Wait(Backend.Authentication.SignInAnonymously()).Uid;
    }

    public ResData Call(string function, Dictionary<string, object?> arguments)
    {
        var answer = Wait(Backend.Functions.Call(function, arguments));
        return new ResData((ResCode)(long)answer["code"]!, (string?)answer["msg"], answer["data"], (long)answer["time"]!);
    }

    /// <summary>Signs in as a new guest and makes the account's first character.</summary>
    public (string Uid, string Number) NewCharacter()
    {
        var uid = SignInAsGuest();
        return (uid, Call("live_user-getNumberID", new() { ["uid"] = uid, ["name"] = "P", ["index"] = 0 }).Data!.ToString()!);
    }

    /// <summary>Changes the database behind the backend's back.</summary>
    public void Execute(string sql)
    {
        using var file = Store.Connect(Path.Combine(Folder, "backend.db"));
        using var command = file.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        Wait(Backend.DisposeAsync().AsTask());
        SynchronizationContext.SetSynchronizationContext(_previousContext);
        Directory.Delete(Folder, recursive: true);
    }
}
