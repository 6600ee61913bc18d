using Quorvane.Ui;

namespace Quorvane.Battle;

/// <summary>
/// Runs one battle; each content has a class of its own. Between battles the idle battle is the running one. A battle
/// talks to its panel and to the game around it if there are any, and plays to its end without them.
/// </summary>
public abstract partial class BattleManager : Component, IBattle
{
    public const float BaseFixedDeltaTime = 0.02f;

    private const float GridUpdateInterval = 0.05f;
    private const float DropPickupCheckInterval = 0.1f;

    private float _gridUpdateTimer;
    private float _dropPickupCheckTimer;

    protected BattleManager()
    {
        Choices = new ChoiceQueue(this);
        CardAllowance = new CardAllowance(0);
    }

    /// <summary>The running battle; none before the first.</summary>
    public static BattleManager? Instance => BattleContext.Current as BattleManager;

    public SkillManager SkillManager { get; private set; } = null!;
    public BattleStageDataManager BattleStageDataManager { get; private set; } = null!;
    public StageManager StageManager { get; private set; } = null!;
    public AbilityManager? abilityManager { get; private set; }

    /// <summary>Never <see cref="BattleContents.ChallengeMainStage"/>: a challenge is a main stage with <see cref="isChallengeMode"/>.</summary>
    public BattleContents battleContents { get; protected set; }

    public BattleType battleType { get; protected set; }

    /// <summary>None in the idle battle.</summary>
    public BattleStageData? stageData { get; private set; }

    public BattleWave[] BattleWaves { get; protected set; } = [];

    /// <summary>The chapter or the dungeon's level, from 0.</summary>
    public int battleLevel { get; set; }

    /// <summary>The wave, from 0.</summary>
    public int battleWaveLevel { get; set; }

    public bool isChallengeMode { get; set; }

    /// <summary>Whose skills are marked on the cards. The player follows him until he has won the level himself or tries another.</summary>
    public ClearLogData? trackedClearLogData
    {
        get => Session.State<FollowedRun>() is var run && run.Contents == battleContents && run.Level == battleLevel ? run.Log : null;
        set
        {
            var run = Session.State<FollowedRun>();
            (run.Contents, run.Level, run.Log) = (battleContents, battleLevel, value);
        }
    }

    public bool isInit { get; protected set; }
    public bool isBattleStart { get; protected set; }
    public bool isBattlePause { get; private set; }
    public bool isBattleEnd { get; private set; }
    public bool isReasonIsDead { get; set; }
    public bool isBerserkMode { get; set; }
    public bool isBottomLocated { get; private set; }
    public bool isElitePrimaryTarget { get; set; }
    public bool treatObeliskAsNormal { get; protected set; }
    public bool moveMode { get; protected set; }
    public virtual bool isWaitForMove => false;
    public virtual bool isRecordingMode => false;
    public virtual bool isInfinityHP => false;

    /// <summary>Seconds that the battle has run.</summary>
    public float battleElapsedTime { get; private set; }

    /// <summary>The time limit; below 0 there is none.</summary>
    public float battleTime { get; protected set; }

    public float battleRemainTime { get; set; }

    /// <summary>Lines of a boss's hit-point bar.</summary>
    public int bossLineCount { get; private set; }

    public float SpawnDistance { get; protected set; } = 8;
    public EnemyFinder enemyFinder { get; } = new();
    public Player? player { get; protected set; }
    public List<Character> playerAllies { get; } = [];
    public List<Character> enemies { get; } = [];
    public List<Character> enemyProjectiles { get; } = [];
    public List<Character> chests { get; } = [];
    public List<MonsterSpawner> spawner { get; } = [];
    public List<BattleMission> missions { get; } = [];

    /// <summary>Choices that wait for the player.</summary>
    public ChoiceQueue Choices { get; }

    public CardAllowance CardAllowance { get; private set; }

    public KillStreak KillStreak { get; } = new();

    /// <summary>None where nobody watches.</summary>
    public IBattlePanel? Panel { get; protected set; }

    public IBattleScene? Scene => BattleScene.Current;
    public IBattleScreen? Screen => Panel;
    public IBattleSound? Sound => Scene?.Sound;
    public IBattleCamera? Camera => CameraManager.Instance;
    public IIdleIncome idleIncome => BattleStageDataManager;
    public bool IsPopupOpen => Choices.Current is not null || Scene?.IsPopupOpen == true;
    public IReadOnlyList<MonsterSkillData> ChapterSkills => stageData?.ChapterSkills ?? [];
    public IReadOnlyList<MonsterSkillData> BossSkills => stageData?.BossSkills ?? [];

    public bool isMainBattleMode => battleContents is BattleContents.MainStage or BattleContents.ChallengeMainStage;

    public bool IsBattleStop() => isBattlePause || isBattleEnd || !isBattleStart;

    public virtual List<Character> GetOpponents(Character attacker) => enemies;

    /// <summary>A challenge is as hard as the main stage some chapters on.</summary>
    public int GetConvertBattleLevel() => battleContents == BattleContents.MainStage
        ? ConvertedMainLevel
        : StatCalculator.GetConvertContentsLevel(battleContents, battleLevel);

    public BigNumber GetNeedPlayerExp(int level) => BattleStageDataManager.GetNeedPlayerExp(level);

    public int GetPlayerMaxLevel(int expandLevel) => BattleStageDataManager.GetPlayerMaxLevel(expandLevel);

    public virtual IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key) => type == CharacterType.Player
        ? StatCalculator.GetPlayerStat() ?? StatCalculator.Calc(Saves.GetSaveData(), StatCalculator.GetAbilityStats())
        : StatCalculator.CalcMonsterStat((MonsterKey)key, type, battleContents, battleContents, ConvertedMainLevel, battleWaveLevel);

    public void UpdateQuest(QuestType type, int progress) => Main.Instance.Get<QuestManager>()?.UpdateProgress(type, progress);

    /// <summary>A level-up: the hero learns something.</summary>
    public void OfferSkillCards(int cardCount) => Choices.Add(new SkillCardChoice(SelectType.Levelup)
    {
        CardCount = cardCount,
        IgnoresLevel = battleContents != BattleContents.MainStage,
    });

    /// <summary>After a change of equipment in the lobby.</summary>
    public virtual void ApplyEquipmentChange() => StatCalculator.CalcPlayerStat(true);

    protected static SaveManager Saves => Main.Instance.Get<SaveManager>()!;

    private int ConvertedMainLevel => isChallengeMode ? battleLevel + BattleSettlement.ChallengeLevels : battleLevel;

    protected override void Wake()
    {
        BattleContext.Current = this;
        SkillManager = Main.Instance.Get<SkillManager>()!;
        BattleStageDataManager = Main.Instance.Get<BattleStageDataManager>()!;
        StageManager = Main.Instance.Get<StageManager>()!;
        abilityManager = Main.Instance.Get<AbilityManager>();
    }

    protected override void FrameStep()
    {
        if (!isInit)
            return;
        var seconds = World.DeltaTime;
        if (Panel is { } panel)
            DamageAccumulator.Instance.Tick(seconds, panel);
        if ((_gridUpdateTimer += seconds) >= GridUpdateInterval)
        {
            _gridUpdateTimer = 0;
            enemyFinder.UpdateGrid(enemies);
        }
        if ((_dropPickupCheckTimer += seconds) >= DropPickupCheckInterval)
        {
            _dropPickupCheckTimer = 0;
            CheckDroppedItemPickup();
        }
        if (isBattleEnd)
            World.TimeScale = 1;
        if (IsBattleStop())
            return;
        battleElapsedTime += seconds;
        if (GetCurrentWave() is { } wave)
            wave.elapsedBattleTime += seconds;
        if (battleRemainTime > 0)
            battleRemainTime -= seconds;
        KillStreak.Tick(seconds);
        TickMissions(seconds);
        Choices.OpenNext();
    }

    protected override void Destroyed()
    {
        enemies.Clear();
        enemyProjectiles.Clear();
        playerAllies.Clear();
        spawner.Clear();
        dropItems.Clear();
        player = null;
        Panel = null;
    }
}
