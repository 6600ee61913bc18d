using Quorvane.LocalBackend;

namespace Quorvane.Tests.Backend;

/// <summary>A game with its own backend, an account and a first character.</summary>
internal class OnlineGame : IDisposable
{
    private readonly SynchronizationContext? _previousContext = SynchronizationContext.Current;
    private readonly MainLoop _loop = MainLoop.Install();
    private readonly Session _session;
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "quorvane-test-" + Guid.NewGuid().ToString("N"));

    public OnlineGame()
    {
        _session = new Session(new World()) { DataFolder = _folder };
        Backend = new EmbeddedBackend(_folder, _session.World.Clock, VersionUtils.GameVersion());
        BackendHost.Current = Backend;
        Network = new NetworkManager();
        Main.Instance.Register(Network);
        Assert.True(Wait(Network.Init()));
        NewPlayer();
    }

    public EmbeddedBackend Backend { get; }

    public NetworkManager Network { get; }

    public DocumentDatabaseManager Documents => Network.DocumentManager;

    public TreeDatabaseManager Tree => Network.DbManager;

    public IDocumentDatabase Operator => Backend.OperatorDocuments(DocumentStore.Live);

    public long Now => TimeUtils.GetCurrentTime();

    /// <summary>Signs in as a new player and plays his first character.</summary>
    public SubUserInfo NewPlayer()
    {
        Backend.Authentication.SignOut();
        var account = new UserInfo { uid = Wait(Backend.Authentication.SignInAnonymously()).Uid };
        Network.SetAuth(account.uid);
        var character = Wait(Documents.MakeSubUserInfo(account, 1))!;
        account.subUsers[character.userIndex] = character;
        Assert.True(Wait(Documents.CreateUserInfo(account)));
        Wait(Network.SetSubUser(character));
        return character;
    }

    /// <summary>Enters the game scene with a save.</summary>
    public SaveManager Enter(SaveData save)
    {
        Main.Instance.Clear();
        Main.Instance.SetSaveData(save);
        Main.Instance.Init(new NoStats());
        return Main.Instance.Get<SaveManager>();
    }

    public T Wait<T>(Task<T> task) => _loop.Wait(task);

    public void Wait(Task task) => _loop.Wait(task);

    public void Until(Func<bool> hasHappened) => Waiting.Until(hasHappened, _loop.Pump);

    public void AdvanceTime(TimeSpan time) => _session.World.Clock.Advance(time);

    public void Dispose()
    {
        Network.Quit();
        Wait(Backend.DisposeAsync().AsTask());
        _session.Dispose();
        SynchronizationContext.SetSynchronizationContext(_previousContext);
        Directory.Delete(_folder, recursive: true);
    }
}
