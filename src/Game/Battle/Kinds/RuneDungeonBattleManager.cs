namespace Quorvane.Battle;

/// <summary>The weekly battle against a guardian that comes back stronger. Only leaving loses it.</summary>
public sealed class RuneDungeonBattleManager(BattleServices services, RuneDungeonManager runeDungeon) : FailProgressBattleManager(services), IRuneBattle
{
    private const float FieldDiameter = 48;
    private const int MaxExtraSeconds = 60;

    /// <summary>Near enough for every weapon.</summary>
    private const float FightingDistance = 5;

    private const float MinDropDistance = 6;
    private const float MaxDropDistance = 12;

    public int RemainMaxLevel { get; set; }

    float IRuneBattle.BattleTime
    {
        get => BattleTime;
        set => BattleTime = value;
    }

    protected override BigNumber SubScore => Player!.SkillDamageMeter.TotalDamage;

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        base.InitBattleData(battleContents, hero, difficult);
        LetHeroWalk(FieldDiameter);
        SetBottomLocated(true);
        RemainMaxLevel = MaxExtraSeconds;
        hero.Object.Position += new Vector3(0, 0, -10);
        Spawn(nameof(MonsterKey.Monster_RuneDungeonBoss_0), CharacterType.Monster_Boss, 0, Vector3.Zero, 2, false);
        StartRoutine(GetReady(hero));
    }

    public override void EndGame(bool isClear, bool isForceEnd, float waitTime)
    {
        // The battle's end also ends the last half minute.
        CountHalfMinutes();
        base.EndGame(isClear || !isForceEnd, isForceEnd, waitTime);
    }

    protected override void OnSettled(bool isClear, bool isForceEnd)
    {
        if (!isForceEnd)
            runeDungeon.ReportBattleResult(Player!.SkillDamageMeter.TotalDamage, BattleLevel + 1);
    }

    /// <summary>The guardian never dies.</summary>
    protected override void BattleClear()
    {
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        CountHalfMinutes();
    }

    /// <summary>Frame times don't add up exactly, so a half minute may come out too short.</summary>
    private void CountHalfMinutes() =>
        BattleWaveLevel = Math.Min((int)((BattleElapsedTime + 0.1f) / RuneDungeonQuestTable.SecondsPerReward), RuneDungeonQuestTable.TimerRewards.Count);

    private IEnumerator<Wait> GetReady(Player hero)
    {
        yield return Wait.Seconds(0.3f);
        yield return Wait.Through(RunUp(hero, new Vector3(0, 0, -FightingDistance)));
        hero.PlayerState.Level = 2;
        Choices.Add(new SkillCardChoice(SelectType.Free));
        BattleStart(1);
        StartRoutine(KeepDropping(DropItemType.EXP_small, 0.5f));
        StartRoutine(KeepDropping(DropItemType.Augment, 30));
    }

    private IEnumerator<Wait> KeepDropping(DropItemType item, float interval)
    {
        for (var elapsed = 0f; ; elapsed += IsBattleStop() ? 0 : World.DeltaTime)
        {
            if (elapsed >= interval)
            {
                elapsed -= interval;
                DropItem(item, GetRandomPointInDonut(Vector3.Zero, MinDropDistance, MaxDropDistance), 1, false, false);
            }
            yield return Wait.Frame;
        }
    }
}
