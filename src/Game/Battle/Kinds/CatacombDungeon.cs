namespace Quorvane.Battle;

/// <summary>The hero gets a strong start and has little time to beat the skeleton king.</summary>
public sealed class CatacombDungeon(BattleServices services) : ObjectiveBattleManager(services)
{
    private const float FieldDiameter = 16;
    private const float BossDistance = 20;
    private const int BossLevel = 10;
    private const int StartLevel = 11;
    private const int FirstMonsterCount = 10;
    private const float SpawnInterval = 2;

    public override float? Progress => GetBossProgress(BattleMissionType.Catacomb);

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        base.InitBattleData(battleContents, hero, difficult);
        LetHeroWalk(FieldDiameter);
        SetBottomLocated(true);
        InitObjectGoalCount(1);
        BattleWaveLevel = BossLevel;
        Spawn(nameof(MonsterKey.Monster_SkeletonKing), CharacterType.Monster_Boss, BossLevel, hero.Position + new Vector3(0, 0, BossDistance), 2, false);
        AddBattleMission(BattleMissionType.Catacomb, BattleMissionRewardType.None, 1, 0, true);
        StartRoutine(GetReady(hero));
    }

    public override void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer)
    {
        if (type != CharacterType.Monster_Boss)
            return;
        GetBattleMission(BattleMissionType.Catacomb)?.UpdateProgress(1, true);
        MinusObjectCount(count);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        UpdateMonsterLevel();
    }

    private IEnumerator<Wait> GetReady(Player hero)
    {
        yield return Wait.Seconds(0.3f);
        hero.PlayerState.Level = StartLevel;
        Choices.Add(SkillCardChoice.HeadStart());
        BattleStart(1);
        StartRoutine(KeepSpawning(hero.Position));
    }

    private IEnumerator<Wait> KeepSpawning(Vector3 center)
    {
        var distance = SpawnDistance * 1.5f;
        for (var i = 0; i < FirstMonsterCount; i++)
            SpawnAt(GetBattleModeRadialSpawnPosition(center, distance, FirstMonsterCount, i), CharacterType.Monster_Normal, BattleWaveLevel);
        while (BattleRemainTime > 0)
        {
            while (IsBattleStop())
                yield return Wait.Frame;
            SpawnAt(GetBattleModeSpawnPosition(Vector3.Zero, CharacterType.Monster_Normal, distance, distance, false),
                CharacterType.Monster_Normal, BattleWaveLevel);
            yield return Wait.Seconds(SpawnInterval);
        }
    }
}
