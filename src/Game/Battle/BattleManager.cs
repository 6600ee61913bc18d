namespace Quorvane.Battle;

/// <summary>
/// Runs one battle; each content has a class of its own. Between battles the idle battle is the running one. A battle
/// talks to its panel and to the game around it if there are any, and plays to its end without them.
/// </summary>
public abstract partial class BattleManager : Component, IBattle
{
    /// <summary>Not used by the game, whose <see cref="World"/> knows itself how long its steps are.</summary>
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
    }

    /// <summary>The running battle; none before the first.</summary>
    public static BattleManager? Instance => BattleContext.Current as BattleManager;

    public BattleServices Services { get; }
    public SkillManager SkillManager => Services.Skills;
    public StageManager StageManager => Services.Stages;
    public BattleStageDataManager BattleStageDataManager => Services.Stages.Definitions;

    /// <summary>Never <see cref="BattleContents.ChallengeMainStage"/>: a challenge is a main stage with <see cref="IsChallengeMode"/>.</summary>
    public BattleContents BattleContents { get; protected set; }

    /// <summary>Not used by the game, whose battles know themselves what ends them.</summary>
    public virtual BattleType BattleType => BattleType.AutoWaveBattle;

    /// <summary>None in the idle battle and in the arena.</summary>
    public BattleStageData? StageData { get; private set; }

    public BattleWave[] BattleWaves { get; protected set; } = [];

    /// <summary>The chapter or the dungeon's level, from 0.</summary>
    public int BattleLevel { get; set; }

    /// <summary>The wave, from 0.</summary>
    public int BattleWaveLevel { get; set; }

    public bool IsChallengeMode { get; set; }

    /// <summary>Whose skills are marked on the cards; none in dungeons.</summary>
    public ClearLogData? TrackedClearLogData
    {
        get => IsMainBattleMode ? Services.Followed.Log : null;
        set => Services.Followed.Log = value;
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

    /// <summary>The time limit; below 0 there is none.</summary>
    public float BattleTime { get; protected set; }

    public float BattleRemainTime { get; set; }

    /// <summary>How much of a dungeon's victory is done; none where waves or a score tell it.</summary>
    public virtual float? Progress => null;

    /// <summary>Lines of a boss's hit-point bar.</summary>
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

    /// <summary>None where nobody watches.</summary>
    public IBattlePanel? Panel { get; protected set; }

    /// <summary>None without a window.</summary>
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

    /// <summary>The level of the main stage that this battle is as hard as; for a challenge it lies some chapters on.</summary>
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

    public void NoteLearnt(QuestType quest) => Learnt.Add(quest);

    /// <summary>A level-up: the hero learns something.</summary>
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
        _pace = World.HoldTime(Pace);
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
        if (GetCurrentWave() is { } wave)
            wave.ElapsedBattleTime += seconds;
        if (BattleRemainTime > 0)
            BattleRemainTime -= seconds;
        KillStreak.Tick(seconds);
        TickMissions(seconds);
        Choices.OpenNext();
    }

    protected override void Destroyed()
    {
        _pace?.Dispose();
        Enemies.Clear();
        EnemyProjectiles.Clear();
        PlayerAllies.Clear();
        Spawner.Clear();
        DropItems.Clear();
        Player = null;
        Panel = null;
    }
}
