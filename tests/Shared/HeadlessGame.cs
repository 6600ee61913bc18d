namespace Quorvane.Tests;

/// <summary>A whole game without a window: an account, its services, and battles that play themselves.</summary>
public sealed class HeadlessGame : IDisposable
{
    public const int FramesPerSecond = 50;

    /// <summary>The distance at which the hero circles a boss.</summary>
    private const float BossDistance = 5;

    private const float Frame = 1f / FramesPerSecond;

    private readonly Session _session;

    /// <param name="seed">The same one gives the same game.</param>
    /// <param name="save">None for a new player.</param>
    public HeadlessGame(int seed, SaveData? save = null) : this(new Session(new World(seed)), save)
    {
    }

    /// <summary>In a session that may already have a screen.</summary>
    public HeadlessGame(Session session, SaveData? save = null)
    {
        _session = session;
        // A temporary save is never stored.
        save ??= new SaveData();
        save.IsTemp = true;
        Lang.Init();
        TimeUtils.UpdateServerTime(TimeUtils.GetLocalCurrentTime());
        BattleTemplates.Register();
        Main.Instance.Register(new NetworkManager());
        Main.Instance.SetSaveData(save);
        Main.Instance.Init(new StatData());
        GameServices.Create();
        StatCalculator.InitPlayerBaseStat();
        Hero = CreateHero();
    }

    public World World => _session.World;
    public StageManager Stages => Main.Instance.Get<StageManager>();
    public UpgradeManager Upgrades => Main.Instance.Get<UpgradeManager>();
    public EquipmentManager Equipment => Main.Instance.Get<EquipmentManager>();
    public Player Hero { get; }

    /// <summary>Called after each frame of every battle.</summary>
    public Action? AfterFrame { get; set; }

    /// <summary>Whether he circles bosses, as every player learns to.</summary>
    public bool Dodges { get; set; } = true;

    public ItemManager Items => Main.Instance.Get<ItemManager>();
    public SaveData Save => Main.Instance.Get<SaveManager>().GetSaveData();

    public T Start<T>(BattleContents contents, int level) where T : BattleManager =>
        (T)BattleContentsManager.StartBattle(Hero, contents, level)!;

    /// <summary>Plays a battle to its result, or until the time is up.</summary>
    /// <param name="timeLimit">In seconds of <see cref="World.RealTime"/>.</param>
    /// <param name="watch">Called each frame.</param>
    public BattleResult? Play(BattleContents contents, int level, float timeLimit = 3000, Action? watch = null)
    {
        var battle = Start<BattleManager>(contents, level);
        battle.SetAutoPlayMode(true);
        Run(timeLimit, () =>
        {
            if (Dodges)
                Dodge(battle);
            watch?.Invoke();
            return battle.Result is not null;
        });
        return battle.Result;
    }

    private void Dodge(BattleManager battle)
    {
        var boss = battle.Enemies.Find(static enemy => enemy is { Type: CharacterType.Monster_Boss, IsDead: false });
        Hero.IsPressedKeyboardForMove = boss is not null;
        if (boss is null)
            return;
        var fromBoss = Hero.Position - boss.Position;
        var (outwards, sideways) = (Vector3.Normalize(fromBoss with { Y = 0 }), new Vector3(-fromBoss.Z, 0, fromBoss.X));
        Hero.JoystickDragDir = Vector3.Normalize(Vector3.Normalize(sideways) + outwards * (BossDistance - fromBoss.Length()));
    }

    public void Run(float seconds, Func<bool>? isDone = null)
    {
        for (var remaining = seconds; remaining > 0 && isDone?.Invoke() != true; remaining -= Frame)
        {
            World.Step(Frame);
            AfterFrame?.Invoke();
        }
    }

    public void Dispose()
    {
        World.Dispose();
        _session.Dispose();
    }

    private Player CreateHero()
    {
        var body = World.Create(HeroTemplate.Name);
        HeroTemplate.Build(body);
        body.IsActive = true;
        return body.Get<Player>()!;
    }
}
