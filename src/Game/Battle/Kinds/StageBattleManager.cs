namespace Quorvane.Battle;

/// <summary>
/// A chapter of the main stage, or a challenge: waves that follow each other without a break, with a boss, a rush or
/// elites now and then. It is won with the last wave, and lost when the hero falls or the time is up.
/// </summary>
public sealed partial class StageBattleManager(BattleServices services, ChallengeModeManager challenges) : BattleManager(services), IStageBattle
{
    private const float FieldDiameter = 60;
    private const float SecondsPerWave = 45;
    private const float EliteWaveTime = 60;
    private const float BossWaveTime = 300;

    private BattleWave? _completedEventWave;
    private BattleMission? _eventWaveMission;

    /// <summary>Targets of the current rush or elite wave, in total.</summary>
    public int EventWaveGoal { get; private set; }

    public int EventWaveRemainCount { get; private set; }
    public List<Character> ObeliskList { get; } = [];
    public int WaveCount => BattleWaves.Length;
    public bool IsBossWaveStage => WaveType == BattleWaveType.BossWave;
    public bool IsRushWave => GetCurrentWave()?.WaveData.Mode == BattleMode.Rush;

    /// <summary>It ends when its targets are dead.</summary>
    public bool IsRushOrEliteWave => GetCurrentWave()?.WaveData.Mode is BattleMode.Rush or BattleMode.Elite;

    private BattleWaveType WaveType => StageData!.BattleWaveType;

    private bool IsLastWave => BattleWaveLevel >= BattleWaves.Length - 1;

    /// <summary>A wave counts as soon as it is won, even while a merchant delays the next one.</summary>
    protected override int WavesWon => BattleWaveLevel + (!IsLastWave && GetCurrentWave() == _completedEventWave ? 1 : 0);

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        Services.FollowedRun.Begin(difficult, IsChallengeMode);
        base.InitBattleData(battleContents, hero, difficult);
        MoveMode = false;
        BattleTime = BattleRemainTime = WaveType switch
        {
            BattleWaveType.EliteWave => EliteWaveTime,
            BattleWaveType.BossWave => BossWaveTime,
            _ => SecondsPerWave * BattleWaves.Length,
        };
        SetMoveLimit(FieldDiameter);
        var plan = WavePlan.Create(StageData!, BattleLevel, 1 + hero.Stats.GetStat(StatType.MonsterSpawn_Mult).ToFloat());
        for (var wave = 0; wave < plan.Length; wave++)
            BattleWaves[wave].WaveData = plan[wave];
        IsInit = false;
        CameraManager.Instance?.SetTarget(hero);
        CharacterStartAnimation();
        StartRoutine(SpawnAdChest());
        if (StageManager.GetHighestStageChapter() == 0)
            EventTracker.TutorialChapterWave(0);
    }

    public override void NextWave(float waitTime)
    {
        base.NextWave(waitTime);
        if (IsFirstChapter && BattleWaveLevel == 3 && !Player!.HasAimed)
            Player.PlayerTalking(PlayerTalkingType.Aim);
    }

    public override IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key)
    {
        var stats = base.GetBaseStats(type, key);
        if (type == CharacterType.Player || StageData is not { } stage)
            return stats;
        var (isBoss, scaledStats) = (type == CharacterType.Monster_Boss, StageManager.Definitions.Strengths.Scale(stats, GetConvertBattleLevel()));
        var multipliers = IsChallengeMode && stage.Challenge is { } challenge ? challenge : stage;
        scaledStats[StatType.Attack] *= multipliers.Strength * (isBoss ? multipliers.BossAttackFactor : 1);
        scaledStats[StatType.Hp] *= multipliers.Strength * (isBoss ? multipliers.BossHpFactor : 1);
        return scaledStats;
    }

    public override void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer)
    {
        if (point < 1 || IsBattleEnd || GetCurrentWave() is not { } wave)
            return;
        KillStreak.Add(count);
        CountForMission(BattleMissionType.KillMonster, count);
        if (type == CharacterType.Monster_Elite)
            CountForMission(BattleMissionType.KillElite, count);
        if (type == CharacterType.Monster_Boss)
            CountForMission(BattleMissionType.KillBoss, count);
        if (CountsForWave(wave, type, monsterLevel))
            wave.AddKillPoint(1);
        HandleKill(wave, type);
    }

    /// <summary>A wave counts only its own kinds, and only those it spawned; in chapters of elite waves, any elite.</summary>
    private bool CountsForWave(BattleWave wave, CharacterType type, int monsterLevel)
    {
        var isElite = type is CharacterType.Monster_Elite or CharacterType.Monster_SuperElite;
        if (WaveType == BattleWaveType.EliteWave)
            return isElite;
        return monsterLevel == wave.WaveData.Level && wave.WaveData.Mode switch
        {
            BattleMode.Boss => type == CharacterType.Monster_Boss,
            BattleMode.Rush => type == CharacterType.Monster_Normal,
            BattleMode.Elite => isElite,
            _ => false,
        };
    }

    private void HandleKill(BattleWave wave, CharacterType type)
    {
        switch (wave.WaveData.Mode)
        {
            case BattleMode.Normal:
                RefillEmptyField();
                break;
            case BattleMode.Boss when type == CharacterType.Monster_Boss:
                FinishBossWave(wave);
                break;
            case BattleMode.Rush or BattleMode.Elite when IsTarget(wave, type):
                EventWaveRemainCount = Math.Max(0, EventWaveRemainCount - 1);
                break;
        }
    }

    protected override void FrameStep()
    {
        if (!IsInit)
            return;
        base.FrameStep();
        // Also while a choice is open: otherwise, closing the game would replace a chapter's first cards for free.
        if (IsBattleStart)
            MarkRunning();
        if (IsBattleStop())
            return;
        WatchCrowd();
        if (!TryCompleteEventWave() && BattleRemainTime <= 0)
            EndGame(false, true, 1);
    }

    protected override void BattleClear()
    {
        if (!IsBattleStart)
            return;
        _completedEventWave = GetCurrentWave();
        GetBattleMission(BattleMissionType.MainBattle)?.UpdateProgress(BattleWaves.Length, true);
        StopSpawning();
        KillAllMonster(false);
        ClearObelisk();
        Win();
    }

    /// <summary>Lost battles cost their energy, too.</summary>
    protected override bool IsEntryDue(bool isClear) => true;

    protected override void OnSettled(bool isClear, bool isForceEnd)
    {
        if (isClear && IsChallengeMode)
            challenges.SetStar(BattleLevel, ChallengeRules.EarnedStars(BattleLevel, Player!));
    }

    private void CountForMission(BattleMissionType type, int count)
    {
        var mission = _eventWaveMission is { } running && running.Type == type && Missions.Contains(running) ? running : GetBattleMission(type);
        mission?.UpdateProgress(count, false);
    }

    private void FinishBossWave(BattleWave wave)
    {
        if (!wave.IsFinishSpawn || !wave.IsClear)
            return;
        if (IsLastWave)
        {
            BattleClear();
        }
        else if (wave != _completedEventWave)
        {
            _completedEventWave = wave;
            StartRoutine(EndEventWave());
        }
    }
}
