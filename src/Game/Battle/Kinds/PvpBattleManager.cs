namespace Quorvane.Battle;

/// <summary>
/// An arena match: the hero against another player's, in up to three short rounds. Both learn the same skills before each
/// one. It never pauses.
/// </summary>
public sealed partial class PvpBattleManager(BattleServices services, PvpManager arena) : BattleManager(services), IPvpBattle
{
    private const int WinsNeeded = 2;
    private const float RoundTime = 30;
    private const float FieldDiameter = 48;
    private const float SpawnOffset = 10;
    private const float ViewRange = 7;
    private const float PowerPerHp = 0.2f;

    private Dictionary<StatType, BigNumber> _opponentStats = [];
    private PvpDamageScaler? _myScaler;
    private PvpDamageScaler? _enemyScaler;
    private Character? _loser;
    private IReadOnlyList<ItemBase> _rewards = [];

    public PvpStep Step { get; private set; }

    public int CurrentRound { get; private set; }

    public int PlayerWinCount { get; private set; }

    public int EnemyWinCount { get; private set; }

    public bool IsRoundWon { get; private set; }

    private bool IsMatchWon => PlayerWinCount >= WinsNeeded;

    private bool IsDecided => IsMatchWon || EnemyWinCount >= WinsNeeded;

    public Player? EnemyPlayer { get; private set; }

    /// <summary>Who the opponent is.</summary>
    public RankData OpponentRank { get; private set; } = new();

    /// <summary>The player as he was before the match.</summary>
    public RankData OwnRank { get; private set; } = new();

    public override List<Character> GetOpponents(Character attacker) => attacker.Type == CharacterType.Player_Enemy ? PlayerAllies : Enemies;

    public override IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key) =>
        type == CharacterType.Player_Enemy ? _opponentStats : base.GetBaseStats(type, key);

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        BattleContents = battleContents;
        ResetAll();
        if (arena is not { Opponent: { } build, OpponentRankData: { } rank })
        {
            Log.Error("[PvP] No opponent is set.");
            Notices.Current?.Toast(Lang.K.main_popup_pvp_select_toast_fail_load_user);
            GoHome();
            return;
        }
        (OpponentRank, OwnRank) = (rank, arena.GetMyRank());
        MoveMode = true;
        SetMoveLimit(FieldDiameter);
        MagneticField.Instance?.ShowEdge(FieldDiameter);
        BattleTime = BattleRemainTime = RoundTime;
        Scene?.SetBackground(battleContents, 0);
        InitPlayer(hero);
        AddOpponent(hero, build);
        Panel = Scene?.OpenPanel(this);
        PrepareMatch(hero, EnemyPlayer!);
        IsInit = true;
        StartRoutine(PlayMatch());
        StartRoutine(TeachWalking());
    }

    /// <summary>The first to fall in a round has lost it.</summary>
    public void EndRound(Character loser)
    {
        if (Step == PvpStep.Fight)
            _loser ??= loser;
    }

    /// <summary>Leaving counts as a loss unless the match is decided.</summary>
    public override void EndGame(bool isClear, bool isForceEnd, float waitTime)
    {
        if (!IsDecided)
            _rewards = arena.AddMatchRecord(false);
        EndMatch();
    }

    public BigNumber ApplyDamageScaling(Character victim, BigNumber damage)
    {
        var scaler = victim == Player ? _myScaler : victim == EnemyPlayer ? _enemyScaler : null;
        var maxHp = victim.Stats.GetStat(StatType.Hp);
        if (scaler is not { BypassScaling: false } || maxHp <= 0)
            return damage;
        if (scaler.IncomingGapMult < 1)
            damage = BigNumber.Max(1, damage * scaler.IncomingGapMult);
        var rawShare = (damage / maxHp).ToFloat();
        var scaledShare = scaler.Scale(rawShare, World.Time);
        return rawShare > scaledShare ? BigNumber.Max(1, damage * (float)(scaledShare / rawShare)) : damage;
    }

    protected override bool PausesWhenCovered => false;

    protected override void SpawnMonsters()
    {
    }

    protected override void BattleClear()
    {
    }

    protected override void Destroyed()
    {
        CameraManager.Instance?.SetTarget(Player);
        if (EnemyPlayer.Exists())
            EnemyPlayer.Object.Destroy();
        EnemyPlayer = null;
        base.Destroyed();
    }

    /// <summary>Adds the opposing hero as an enemy, looking like a knight if he is one.</summary>
    private void AddOpponent(Player hero, UserStatSourceData build)
    {
        build.Normalize();
        var isKnight = Knights.IsKnight(OpponentRank.numberId);
        _opponentStats = isKnight ? StatsFor(arena.PowerOf(OpponentRank)) : StatCalculator.Calc(build);
        var body = ObjectPoolManager.Instance.Templates.Create(World, HeroTemplate.Name)!;
        (body.Tag, body.Layer) = (BattleLayers.EnemyTag, BattleLayers.Enemy);
        body.IsActive = true;
        EnemyPlayer = body.Get<Player>()!;
        EnemyPlayer.InitCharacter(CharacterType.Player_Enemy, 0);
        EnemyPlayer.SetLoadout(HeroLoadouts.Of(build));
        if (isKnight)
            EnemyPlayer.Animator.FigureName = Knights.FigureOf(OpponentRank.numberId);
        Enemies.Add(EnemyPlayer);
        body.Add(new PvpPlayerAI(EnemyPlayer, hero));
        var enemyPower = PowerOf(EnemyPlayer);
        var powerRatio = enemyPower > 0 ? (PowerOf(hero) / enemyPower).ToFloat() : 1;
        (_myScaler, _enemyScaler) = (
            new PvpDamageScaler(1 / powerRatio, EnemyPlayer.PlayerState.EquipWeaponType),
            new PvpDamageScaler(powerRatio, hero.PlayerState.EquipWeaponType));
    }

    /// <summary>The player's stats scaled to a power, so that half the power is half as strong, whatever the build.</summary>
    private Dictionary<StatType, BigNumber> StatsFor(BigNumber power)
    {
        var stats = new Dictionary<StatType, BigNumber>(GetBaseStats(CharacterType.Player, 0));
        var factor = power / StatCalculator.CalcBattlePower(stats);
        (stats[StatType.Attack], stats[StatType.Hp]) = (stats[StatType.Attack] * factor, stats[StatType.Hp] * factor);
        return stats;
    }

    private static BigNumber PowerOf(Player hero) => hero.Stats.GetStat(StatType.Attack) + hero.Stats.GetStat(StatType.Hp) * PowerPerHp;

    private void PrepareMatch(Player hero, Player opponent)
    {
        PrepareCards(hero, opponent);
        PlaceHero(hero, -SpawnOffset);
        PlaceHero(opponent, SpawnOffset);
        if (CameraManager.Instance is not { } camera)
            return;
        camera.SetMidpointTargets(hero, opponent);
        camera.SetCameraZoom(CameraManager.ConvertRangeToFov(ViewRange), true);
    }
}

/// <summary>The current phase of a match.</summary>
public enum PvpStep
{
    MatchIntro,
    RoundIntro,
    Countdown,
    Fight,
    RoundResult,

    /// <summary>The heroes go back to their positions.</summary>
    Change,
    MatchResult,
}
