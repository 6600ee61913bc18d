namespace Quorvane.Tests.Registry;

/// <summary>A backend for saves only, whose answers and timing the test sets.</summary>
internal sealed class StubBackend : IBackend, IAuthentication, IFunctions
{
    public AuthUser? CurrentUser { get; } = new("uid", "");
    public DocumentCipher Cipher { get; } = new(CipherKey.Create());
    public IAuthentication Authentication => this;
    public IFunctions Functions => this;
    public IStorage Storage => throw new NotSupportedException();

    /// <summary>The texts of the saves that arrived.</summary>
    public List<string> Saves { get; } = [];

    public ResCode Answer { get; set; } = ResCode.Success;

    /// <summary>What it returns for the save.</summary>
    public string? Stored { get; set; }

    /// <summary>Holds answers back until completed.</summary>
    public TaskCompletionSource? Gate { get; set; }

    public async Task<IReadOnlyDictionary<string, object?>> Call(string name, IReadOnlyDictionary<string, object?> arguments)
    {
        if (name == "live_user-get")
            return Reply(Stored);
        Saves.Add(Cipher.Decrypt((string)arguments["data"]!, (long)arguments["time"]!));
        if (Gate is not null)
            await Gate.Task;
        return Reply(null);
    }

    public Task<BackendStatus> Open() => Task.FromResult(BackendStatus.Available);

    public IDocumentDatabase Documents(DocumentStore store) => throw new NotSupportedException();

    public ITreeDatabase Tree(TreeStore store, int shard = 0) => throw new NotSupportedException();

    public Task<AuthUser> SignInAnonymously() => throw new NotSupportedException();

    public Task<AuthUser> SignInWithToken(string token) => throw new NotSupportedException();

    public Task<AuthUser> SignInWithPassword(string email, string password) => throw new NotSupportedException();

    public Task<AuthUser> LinkPassword(string email, string password) => throw new NotSupportedException();

    public void SignOut() => throw new NotSupportedException();

    private Dictionary<string, object?> Reply(string? data) => new() { ["code"] = (long)Answer, ["msg"] = "", ["data"] = data, ["time"] = 7L };

    public ValueTask DisposeAsync() => ValueTask.CompletedTask;
}
