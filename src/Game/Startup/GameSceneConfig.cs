namespace Quorvane.Startup;

/// <summary>Switches between the landing scene and the game scene, each time behind a closed cover.</summary>
public sealed class GameSceneConfig
{
    private readonly Queue<(float Seconds, Action Change)> _waiting = [];
    private PanelSceneLoad? _sceneLoadPanel;
    private bool _completeInitMain;
    private SceneType? _next;

    public static GameSceneConfig Instance => Session.State<GameSceneConfig>();

    /// <summary>Whoever leaves the game writes here why, and the landing scene tells the player.</summary>
    public static ExitData ExitData => Instance.Exit;

    /// <summary>Seconds since the program started.</summary>
    public static float PlayedTime => (float)Session.Current.World.RealTime;

    public SceneType SceneType { get; private set; }

    /// <summary>The scene that is on its way, else the one that is there.</summary>
    public SceneType Destination => _next ?? SceneType;

    /// <summary>What the last game scene still sends.</summary>
    public Task Sending { get; private set; } = Task.CompletedTask;

    private ExitData Exit { get; } = new();

    /// <summary>The first scene needs no cover.</summary>
    public void Start() => LoadScene(SceneType.LandingScene);

    /// <summary>What is shown is about to go: nothing else can begin there any more.</summary>
    public bool IsChanging => _sceneLoadPanel is { IsClosing: true } || _waiting.Count > 0;

    /// <summary>May be called from any thread. Who asks for a scene that is on its way already has asked too often.</summary>
    public void ChangeScene(SceneType type, float time) => MainThread.Run(() =>
    {
        if (_next == type)
            return;
        _next = type;
        Log.Info($"Change Scene {type}");
        StartSceneTransition(time, () => LoadScene(type));
    });

    /// <summary>Begins a battle behind a closed cover; a second click begins no second one.</summary>
    public bool StartBattle(Action start)
    {
        if (IsChanging)
            return false;
        StartSceneTransition(1, start);
        return true;
    }

    /// <summary>Runs an action while the screen is covered. What is asked for meanwhile has its turn afterwards.</summary>
    public void StartSceneTransition(float time, Action action)
    {
        _waiting.Enqueue((time, action));
        if (_sceneLoadPanel is null)
        {
            // Beside the screens of the scenes, which go while it covers them.
            var canvas = UIManager.Instance.Root.Tree!.Root;
            canvas.Add(_sceneLoadPanel = new PanelSceneLoad());
            canvas.EachFrame((_, _) => StartNext());
        }
        StartNext();
    }

    /// <summary>Builds every service of the game scene and hands the adopted save to them; once for each entry.</summary>
    public void InitMain()
    {
        if (_completeInitMain)
            return;
        Log.Info("Init Main");
        Main.Instance.Clear();
        Main.Instance.Init(new StatData());
        GameServices.Create();
        _completeInitMain = true;
        Log.Info("Init Main Complete");
    }

    private void ClearMain()
    {
        Log.Info("Clear Main");
        _completeInitMain = false;
        Sending = Main.Instance.Find<SaveManager>()?.Sending ?? Task.CompletedTask;
        Main.Instance.Clear();
    }

    private void StartNext()
    {
        if (_sceneLoadPanel!.IsClosing || !_waiting.TryDequeue(out var next))
            return;
        _sceneLoadPanel.StartAnimation(next.Seconds, next.Change);
    }

    private void LoadScene(SceneType type)
    {
        (SceneType, _next) = (type, null);
        UnloadScene();
        if (type == SceneType.LandingScene)
        {
            ClearMain();
            Open<LandingManager>(type);
            return;
        }
        try
        {
            InitMain();
            Open<GameManager>(type);
        }
        catch (Exception exception)
        {
            Log.Error($"[Scene] The game can't begin: {exception}");
            ExitData.Reason = ExitType.DataLoadError;
            LoadScene(SceneType.LandingScene);
        }
    }

    private static void UnloadScene()
    {
        UIManager.Instance.Clear();
        ObjectPoolManager.Instance.ClearPool();
        foreach (var left in Session.Current.World.Objects.Where(static left => left.Parent is null).ToArray())
            left.Destroy();
    }

    private static void Open<T>(SceneType type) where T : Component, new()
    {
        var scene = Session.Current.World.Create(type.ToString());
        scene.Add<T>();
        scene.IsActive = true;
    }
}
