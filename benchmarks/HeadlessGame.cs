using Quorvane.Battle;

namespace Quorvane.Bench;

/// <summary>A whole game without a window: an account, its services, and battles that play themselves.</summary>
public sealed class HeadlessGame : IDisposable
{
    public const int FramesPerSecond = 50;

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
        // Nothing is sent anywhere.
        save ??= new SaveData();
        save.IsTemp = true;
        Lang.Init();
        TimeUtils.UpdateServerTime(TimeUtils.GetLocalCurrentTime());
        BattleTemplates.Register();
        Main.Instance.SetSaveData(save);
        Main.Instance.Init(new StatData());
        var (items, quests) = (Main.Instance.Get<ItemManager>()!, Main.Instance.Get<QuestManager>()!);
        var abilities = new AbilityManager();
        Main.Instance.Register(new TimerManager());
        Main.Instance.Register(abilities);
        Main.Instance.Register(new CurrencyManager(quests));
        Main.Instance.Register(new EnergyManager(abilities, items, Main.Instance.Get<TimerManager>()!));
        Main.Instance.Register(new MonsterManager());
        Main.Instance.Register(Upgrades = new UpgradeManager(items, quests));
        Main.Instance.Register(Stages = new StageManager(items, quests));
        var codex = new CodexManager(items, Stages);
        Main.Instance.Register(codex);
        Main.Instance.Register(new SkillManager(codex));
        Main.Instance.Register(Equipment = new EquipmentManager(items, quests, codex));
        Main.Instance.Register(new ChallengeModeManager(items, quests, Stages));
        Main.Instance.Get<SaveManager>()!.InitSaveData();
        StatCalculator.InitPlayerBaseStat();
        Hero = CreateHero();
    }

    public World World => _session.World;
    public StageManager Stages { get; }
    public UpgradeManager Upgrades { get; }
    public EquipmentManager Equipment { get; }
    public Player Hero { get; }
    public ItemManager Items => Main.Instance.Get<ItemManager>()!;
    public SaveData Save => Main.Instance.Get<SaveManager>()!.GetSaveData();

    public T Start<T>(BattleContents contents, int level) where T : BattleManager =>
        (T)BattleContentsManager.StartBattle(Hero, contents, level)!;

    /// <summary>Plays a battle to its result, at most that many real seconds.</summary>
    public BattleResult? Play(BattleContents contents, int level, float longest = 3000)
    {
        var battle = Start<BattleManager>(contents, level);
        battle.SetAutoPlayMode(true);
        Run(longest, () => battle.Result is not null);
        return battle.Result;
    }

    public void Run(float seconds, Func<bool>? isDone = null)
    {
        for (var left = seconds; left > 0 && isDone?.Invoke() != true; left -= Frame)
            World.Step(Frame);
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
