namespace Quorvane.Battle;

/// <summary>
/// Runs one battle; each content has its own subclass. Between battles the idle battle runs. Panel and scene are optional:
/// a battle plays to its end without them.
/// </summary>
public abstract partial class BattleManager : Component, IBattle
{
    /// <summary>Not used by the game: <see cref="World"/> decides how long its steps are.</summary>
    public const float BaseFixedDeltaTime = 0.02f;

    private const float GridUpdateInterval = 0.05f;
    private const float DropPickupCheckInterval = 0.1f;

    private float _gridUpdateTimer;
    private float _dropPickupCheckTimer;

    protected BattleManager(BattleServices services)
    {
        Services = services;
        Choices = new ChoiceQueue(this);
        CardAllowance = new CardAllowance(0);
        _startDay = StageManager.Record?.DailyReset;
    }

    /// <summary>The running battle; null before the first.</summary>
    public static BattleManager? Instance => BattleContext.Current as BattleManager;

    public BattleServices Services { get; }
    public SkillManager SkillManager => Services.Skills;
    public StageManager StageManager => Services.Stages;
    public BattleStageDataManager BattleStageDataManager => Services.Stages.Definitions;

    /// <summary>Never <see cref="BattleContents.ChallengeMainStage"/>: a challenge is a main stage with <see cref="IsChallengeMode"/>.</summary>
    public BattleContents BattleContents { get; protected set; }

    /// <summary>Not used by the game: each battle knows what ends it.</summary>
    public virtual BattleType BattleType => BattleType.AutoWaveBattle;

    /// <summary>Null in the idle battle and in the arena.</summary>
    public BattleStageData? StageData { get; private set; }

    public BattleWave[] BattleWaves { get; protected set; } = [];

    /// <summary>The chapter or the dungeon's level, from 0.</summary>
    public int BattleLevel { get; set; }

    /// <summary>
    /// The wave, from 0. Without waves, it is the hero's level in boss chapters, the half minutes survived in the rune dungeon, and how strong
    /// new monsters are in other dungeons.
    /// </summary>
    public int BattleWaveLevel { get; set; }

    public bool IsChallengeMode { get; set; }

    /// <summary>The run whose skills the cards mark; null in dungeons.</summary>
    public ClearLogData? TrackedClearLogData
    {
        get => IsMainBattleMode ? Services.FollowedRun.Log : null;
        set => Services.FollowedRun.Log = value;
    }

    public bool IsInit { get; protected set; }
    public bool IsBattleStart { get; protected set; }
    public bool IsBattleEnd { get; private set; }
    public bool IsReasonIsDead { get; set; }

    /// <summary>The hero stands in the lower part of the screen, so that a boss above him isn't hidden behind the panel.</summary>
    public bool IsBottomLocated { get; private set; }

    public bool IsElitePrimaryTarget { get; set; }
    public bool TreatObeliskAsNormal { get; protected set; }
    public bool MoveMode { get; protected set; }
    public bool IsBerserkMode { get; protected set; }
    public virtual bool IsWaitForMove => false;

    /// <summary>Seconds that the battle has run.</summary>
    public float BattleElapsedTime { get; private set; }

    /// <summary>The time limit; negative for none.</summary>
    public float BattleTime { get; protected set; }

    public float BattleRemainTime { get; set; }

    /// <summary>Share of a dungeon's goal that is done; null where waves or a score show it.</summary>
    public virtual float? Progress => null;

    /// <summary>Lines in a boss's health bar.</summary>
    public int BossLineCount { get; private set; }

    public float SpawnDistance { get; protected set; } = 8;
    public EnemyFinder EnemyFinder { get; } = new();
    public Player? Player { get; protected set; }
    public List<Character> PlayerAllies { get; } = [];
    public List<Character> Enemies { get; } = [];
    public List<Character> EnemyProjectiles { get; } = [];

    /// <summary>What the hero has to break in the arsenal.</summary>
    public List<Character> Chests { get; } = [];

    public List<MonsterSpawner> Spawner { get; } = [];
    public List<BattleMission> Missions { get; } = [];

    /// <summary>Choices that wait for the player.</summary>
    public ChoiceQueue Choices { get; }

    public CardAllowance CardAllowance { get; private set; }

    public KillStreak KillStreak { get; } = new();

    /// <summary>Null in the idle battle, and without a window.</summary>
    public IBattlePanel? Panel { get; protected set; }

    /// <summary>Null without a window.</summary>
    public IBattleScene? Scene { get; } = BattleScene.Current;

    public IBattleScreen? Screen => Panel;
    public IBattleSound? Sound => Scene?.Sound;
    public IBattleCamera? Camera => CameraManager.Instance;
    public float LuckyCoinBonus => Services.Abilities.ValueOf(AbilityType.BattleLuckyCoin);
    public int GoldPerHour => BattleStageDataManager.GetIdleRewardGoldPerHour(BattleLevel, 1, false);
    public IReadOnlyList<MonsterSkillData> ChapterSkills => StageData?.ChapterSkills ?? [];
    public IReadOnlyList<MonsterSkillData> BossSkills => StageData?.BossSkills ?? [];

    public bool IsMainBattleMode => BattleContents == BattleContents.MainStage;
    public bool IsFirstChapter => IsMainBattleMode && GetConvertBattleLevel() == 0;

    public bool IsBattleStop() => IsBattlePause || IsBattleEnd || !IsBattleStart;

    public virtual List<Character> GetOpponents(Character attacker) => Enemies;

    /// <summary>The main-stage level as hard as this battle; a challenge is some chapters harder than its number.</summary>
    public int GetConvertBattleLevel() => BattleContents == BattleContents.MainStage
        ? ConvertedMainLevel
        : ContentLevels.GetConvertContentsLevel(BattleContents, BattleLevel);

    public BigNumber GetNeedPlayerExp(int level) => BattleStageDataManager.GetNeedPlayerExp(level);

    public int GetPlayerMaxLevel(int expandLevel) => BattleStageDataManager.GetPlayerMaxLevel(expandLevel);

    public virtual IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key) => type == CharacterType.Player
        ? StatCalculator.GetPlayerStat() ?? StatCalculator.Calc(Services.Saves.GetSaveData(), StatCalculator.GetAbilityStats())
        : StatCalculator.CalcMonsterStat((MonsterKey)key, type, BattleContents, BattleContents, ConvertedMainLevel, BattleWaveLevel);

    public MonsterDataTable? GetMonsterStatTable(MonsterKey key) => Services.Monsters.GetMonsterStatTable(key);

    public void UpdateQuest(QuestType type, int progress) => Services.Quests.UpdateProgress(type, progress);

    public void AddLearnedQuest(QuestType quest) => PendingQuests.Add(quest);

    /// <summary>Offers the skill cards of a level-up.</summary>
    public IEnumerator<Wait> OfferSkillCards(int cardCount)
    {
        var choice = new SkillCardChoice(SelectType.Levelup) { CardCount = cardCount, IgnoresLevel = BattleContents != BattleContents.MainStage };
        Choices.Add(choice);
        yield return Wait.Until(() => !Choices.IsWaiting(choice));
    }

    private int ConvertedMainLevel => IsChallengeMode ? ContentLevels.OfChallenge(BattleLevel) : BattleLevel;

    protected override void Wake()
    {
        BattleContext.Current = this;
        _timeHold = World.HoldTime(GetTimeScale);
    }

    protected override void FrameStep()
    {
        if (!IsInit)
            return;
        var seconds = World.DeltaTime;
        if (Panel is { } panel)
            DamageAccumulator.Instance.Tick(seconds, panel);
        if ((_gridUpdateTimer += seconds) >= GridUpdateInterval)
        {
            _gridUpdateTimer = 0;
            EnemyFinder.UpdateGrid(Enemies);
        }
        if ((_dropPickupCheckTimer += seconds) >= DropPickupCheckInterval)
        {
            _dropPickupCheckTimer = 0;
            CheckDroppedItemPickup();
        }
        if (IsBattleStop())
            return;
        BattleElapsedTime += seconds;
        GetCurrentWave()?.ElapsedBattleTime += seconds;
        if (BattleRemainTime > 0)
            BattleRemainTime -= seconds;
        KillStreak.Tick(seconds);
        TickMissions(seconds);
        Choices.OpenNext();
    }

    protected override void Destroyed()
    {
        _timeHold?.Dispose();
        Enemies.Clear();
        EnemyProjectiles.Clear();
        PlayerAllies.Clear();
        Spawner.Clear();
        DropItems.Clear();
        Player = null;
        Panel = null;
    }
}
