namespace Quorvane.Battle;

/// <summary>Killing a hundred undead miners calls their king; killing him wins.</summary>
public sealed class MineDungeon(BattleServices services) : ObjectiveBattleManager(services)
{
    private const float FieldDiameter = 100;
    private const int MinerCount = 100;
    private const int NormalsPerElite = 9;
    private const float SpawnRadius = 20;
    private const float BossDistance = 25;
    private const int BossLevel = 10;

    private bool _hasCalledBoss;

    /// <summary>Half for the miners, half for their king.</summary>
    public override float? Progress =>
        (_hasCalledBoss ? 1 + GetBossProgress(BattleMissionType.Mine) : (float)GetCurrentWave()!.TotalKillPoint / MinerCount) / 2;

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        base.InitBattleData(battleContents, hero, difficult);
        LetHeroWalk(FieldDiameter);
        BattleWaveLevel = 1;
        InitObjectGoalCount(MinerCount);
        AddBattleMission(BattleMissionType.Mine, BattleMissionRewardType.None, 1, 0, true);
        BattleStart(1);
        StartRoutine(KeepSpawning(hero));
    }

    public override void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer)
    {
        if (IsBattleEnd || GetCurrentWave() is not { } wave)
            return;
        if (_hasCalledBoss && type == CharacterType.Monster_Boss)
        {
            GetBattleMission(BattleMissionType.Mine)?.UpdateProgress(1, true);
            BattleClear();
            return;
        }
        wave.AddKillPoint(count);
        if (wave.IsClear && !_hasCalledBoss)
            CallBoss();
    }

    private void CallBoss()
    {
        _hasCalledBoss = true;
        BattleWaveLevel = BossLevel;
        AnnounceBoss();
        SpawnAt(Flat.OnGround(Player!.Position) + new Vector3(0, 0, BossDistance), CharacterType.Monster_Boss);
    }

    private IEnumerator<Wait> KeepSpawning(Player hero)
    {
        yield return Wait.Seconds(4);
        for (int remaining = MinerCount, normals = 0; remaining > 0;)
        {
            SpawnNearHero(CharacterType.Monster_Normal);
            remaining--;
            if (++normals % NormalsPerElite == 0)
            {
                SpawnNearHero(CharacterType.Monster_Elite);
                remaining--;
                BattleWaveLevel++;
            }
            yield return Wait.Seconds(0.3f);
        }
        while (!_hasCalledBoss)
            yield return Wait.Frame;
        while (!IsBattleEnd)
        {
            SpawnNearHero(CharacterType.Monster_Normal);
            yield return Wait.Seconds(0.5f);
        }

        void SpawnNearHero(CharacterType type) => SpawnAt(GetBattleModeSpawnPosition(hero.Position, type, 0, SpawnRadius, true), type, delay: 1);
    }
}
