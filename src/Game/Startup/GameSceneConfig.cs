namespace Quorvane.Startup;

/// <summary>Switches between the landing scene and the game scene behind a cover.</summary>
public sealed class GameSceneConfig
{
    private readonly Queue<(float Seconds, Action Change)> _pendingTransitions = [];
    private PanelSceneLoad? _sceneLoadPanel;
    private bool _completeInitMain;
    private SceneType? _nextScene;

    public static GameSceneConfig Instance => Session.State<GameSceneConfig>();

    /// <summary>Why the player left the game, for the landing scene to tell him.</summary>
    public static ExitData ExitData => Instance.Exit;

    /// <summary>Seconds since the program started.</summary>
    public static float PlayedTime => (float)Session.Current.World.RealTime;

    public SceneType SceneType { get; private set; }

    /// <summary>The scene being loaded, else the current one.</summary>
    public SceneType Destination => _nextScene ?? SceneType;

    /// <summary>What the last game scene is still sending.</summary>
    public Task PendingUploads { get; private set; } = Task.CompletedTask;

    private ExitData Exit { get; } = new();

    /// <summary>The first scene needs no cover.</summary>
    public void Start() => LoadScene(SceneType.LandingScene);

    /// <summary>The screen is about to change: nothing new may start.</summary>
    public bool IsChanging => _sceneLoadPanel is { IsClosing: true } || _pendingTransitions.Count > 0;

    /// <summary>Can be called from any thread. Ignored if that scene is already on its way.</summary>
    public void ChangeScene(SceneType type, float time) => MainThread.Run(() =>
    {
        if (_nextScene == type)
            return;
        _nextScene = type;
        Log.Info($"Change Scene {type}");
        StartSceneTransition(time, () => LoadScene(type));
    });

    /// <summary>Starts a battle behind the cover; false if a change is already under way.</summary>
    public bool StartBattle(Action start)
    {
        if (IsChanging)
            return false;
        StartSceneTransition(1, start);
        return true;
    }

    /// <summary>Runs an action while the screen is covered. Further requests are queued.</summary>
    public void StartSceneTransition(float time, Action action)
    {
        _pendingTransitions.Enqueue((time, action));
        if (_sceneLoadPanel is null)
        {
            // Outside the scenes' screens, which are cleared behind it.
            var canvas = UIManager.Instance.Root.Tree!.Root;
            canvas.Add(_sceneLoadPanel = new PanelSceneLoad());
            canvas.EachFrame((_, _) => StartNext());
        }
        StartNext();
    }

    /// <summary>Creates every service of the game scene and hands them the save; once per entry.</summary>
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
        PendingUploads = Main.Instance.Find<SaveManager>()?.PendingUploads ?? Task.CompletedTask;
        Main.Instance.Clear();
    }

    private void StartNext()
    {
        if (_sceneLoadPanel!.IsClosing || !_pendingTransitions.TryDequeue(out var next))
            return;
        _sceneLoadPanel.StartAnimation(next.Seconds, next.Change);
    }

    private void LoadScene(SceneType type)
    {
        (SceneType, _nextScene) = (type, null);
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
            Log.Error($"[Scene] The game scene can't start: {exception}");
            ExitData.Reason = ExitType.DataLoadError;
            LoadScene(SceneType.LandingScene);
        }
    }

    private static void UnloadScene()
    {
        UIManager.Instance.Clear();
        ObjectPoolManager.Instance.ClearPool();
        foreach (var root in Session.Current.World.Objects.Where(static root => root.Parent is null).ToArray())
            root.Destroy();
    }

    private static void Open<T>(SceneType type) where T : Component, new()
    {
        var scene = Session.Current.World.Create(type.ToString());
        scene.Add<T>();
        scene.IsActive = true;
    }
}
