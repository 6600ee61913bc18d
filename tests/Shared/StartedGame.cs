using Quorvane.LocalBackend;

namespace Quorvane.Tests;

/// <summary>The whole game from its start on, with a backend of its own and a canvas, but without a window.</summary>
internal sealed class StartedGame : IDisposable
{
    private readonly SynchronizationContext? _previousContext = SynchronizationContext.Current;
    private readonly MainLoop _loop = MainLoop.Install();
    private readonly World _world;
    private readonly Session _session;
    private string? _ownFolder;

    /// <param name="folder">Continues from what an earlier game left there.</param>
    public StartedGame(string folder, int seed = 1, DateTimeOffset? now = null)
    {
        _world = new World(seed, now);
        _session = new Session(_world) { DataFolder = folder };
        Backend = new EmbeddedBackend(folder, _world.Clock, VersionUtils.GameVersion())
        {
            IsPlayerKnown = static () => !LoginManager.Instance.GetOnlyFirstOpen(),
        };
        BackendHost.Current = Faults = new FaultyBackend(Backend);
        Main.Instance.Register(new NetworkManager());
        Lang.SetLanguage(LanguageCode.En);
        Tree = new NodeTree(_world, Stage.Sprites, TextStyles.FontsFor(LanguageCode.En));
        UIManager.Instance.Attach(Tree);
        BattleTemplates.Register();
        GameSceneConfig.Instance.Start();
    }

    /// <summary>Starts as a new player who has agreed to the terms. Without a folder, it uses a temporary one.</summary>
    public static StartedGame Begin(string? folder = null, DateTimeOffset? now = null)
    {
        var ownFolder = folder is null ? Directory.CreateTempSubdirectory("game").FullName : null;
        var game = new StartedGame(folder ?? ownFolder!, now: now) { _ownFolder = ownFolder };
        game.AgreeToTerms();
        game.AwaitAccount();
        game.Enter();
        return game;
    }

    public EmbeddedBackend Backend { get; }

    /// <summary>Delays the backend's answers, or lets calls fail.</summary>
    public FaultyBackend Faults { get; }

    public NodeTree Tree { get; }

    /// <summary>Like a power failure.</summary>
    public bool EndsUnsaved { get; set; }

    public void AgreeToTerms()
    {
        Until(() => Tree.Shows("PopupPolicy"));
        Tree.Find<Toggle>("togglePrivacyPolicy").Press();
        Tree.Find<Toggle>("toggleTermsOfUse").Press();
        Click("btnConfirm");
    }

    /// <summary>Waits for a new player's account. On most machines it arrives before his battle, in a test maybe later.</summary>
    public void AwaitAccount()
    {
        Until(static () => GameSceneConfig.Instance.Destination == SceneType.GameScene);
        Wait(ServerConnectAsyncManager.Completion);
    }

    /// <summary>Plays from the terms to the first result. The account usually comes before the battle, on a slow machine during or after it.</summary>
    public void WinFirstBattle(AccountArrival arrival)
    {
        var previousDelays = Faults.Delays;
        Faults.Delays = call => arrival != AccountArrival.BeforeBattle && call == "Call live_user-getNumberID";
        AgreeToTerms();
        if (arrival == AccountArrival.BeforeBattle)
            AwaitAccount();
        Until(static () => BattleManager.Instance is StageBattleManager);
        if (arrival == AccountArrival.InBattle)
        {
            Faults.Delays = previousDelays;
            Enter();
        }
        BattleManager.Instance!.EndGame(true, false, 0);
        Settle();
        Faults.Delays = previousDelays;
        Until(() => Tree.Shows("PopupStageResult"));
    }

    /// <summary>Waits for the game scene and for the account, which a new player gets while he already fights.</summary>
    public void Enter() => Until(static () =>
        GameManager.Instance is not null && SubscribeData.UserInfo.Value is not null && !LoginManager.Instance.GetOnlyFirstOpen());

    public void Click(string button) => Until(() => Tree.Shows(button) && Tree.Press(button));

    public void Until(Func<bool> hasHappened) => Waiting.Until(hasHappened, Step, Tree.ListButtons);

    /// <summary>Runs the game until only the answers delayed by the test are pending.</summary>
    public void Settle()
    {
        for (var quietFrames = 0; quietFrames < 100; quietFrames++)
        {
            Step();
            if (!Faults.IsBusy)
                continue;
            Wait(() => !Faults.IsBusy);
            quietFrames = 0;
        }
    }

    public void Step()
    {
        Faults.Step();
        _loop.Pump();
        _world.Step(1f / 30);
        Tree.Step();
    }

    public T Wait<T>(Task<T> task)
    {
        Wait((Task)task);
        return task.Result;
    }

    public void Wait(Task task)
    {
        Wait(() => task.IsCompleted);
        _loop.Wait(task);
    }

    public void Dispose()
    {
        (Faults.Delays, Faults.Fails) = (static _ => false, static _ => false);
        Faults.Step();
        if (!EndsUnsaved && GameManager.Instance is { } game)
            Wait(game.GoToBackground());
        Main.Instance.Get<NetworkManager>().Quit();
        Wait(Backend.DisposeAsync().AsTask());
        Tree.Dispose();
        _session.Dispose();
        SynchronizationContext.SetSynchronizationContext(_previousContext);
        if (_ownFolder is not null)
            Directory.Delete(_ownFolder, recursive: true);
    }

    /// <summary>Doesn't advance the game's clock.</summary>
    private void Wait(Func<bool> hasHappened) => Waiting.Until(hasHappened, () =>
    {
        Faults.Step();
        _loop.Pump();
        Thread.Yield();
    });
}

internal enum AccountArrival { BeforeBattle, InBattle, AfterBattle }
