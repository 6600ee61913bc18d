namespace Quorvane.Battle;

/// <summary>Three chests around the hero call guards until he has broken them.</summary>
public sealed class ArsenalDungeon(BattleServices services) : ObjectiveBattleManager(services), IArsenalBattle
{
    private const int ChestCount = 3;
    private const float ChestDistance = 15;
    private const float GuardDistance = 5;
    private const float FieldDiameter = 80;

    public override float? Progress => 1 - Chests.Sum(static chest => chest.IsDead ? 0 : chest.Stats.HealthShare) / ChestCount;

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        base.InitBattleData(battleContents, hero, difficult);
        LetHeroWalk(FieldDiameter);
        SetBottomLocated(true);
        InitObjectGoalCount(ChestCount);
        for (var i = 0; i < ChestCount; i++)
            PlaceChest(hero.Position + Flat.Direction(i * 360f / ChestCount) * ChestDistance);
        AddBattleMission(BattleMissionType.Arsenal, BattleMissionRewardType.None, ChestCount, 0, true);
        Notices.Current?.Toast(Lang.K.main_dungeon_defenceraid_goal);
        BattleStart(1);
    }

    public override void MinusObjectCount(int count)
    {
        GetBattleMission(BattleMissionType.Arsenal)?.UpdateProgress(count, false);
        base.MinusObjectCount(count);
    }

    public void SpawnChestProtector(Vector3 spawnPos, int count)
    {
        for (; count > 0; count--)
            SpawnAt(GetBattleModeSpawnPosition(spawnPos, CharacterType.Monster_Normal, GuardDistance, GuardDistance, true),
                CharacterType.Monster_Normal, delay: 1);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        UpdateMonsterLevel();
    }

    private void PlaceChest(Vector3 position)
    {
        if (Spawn(nameof(MonsterKey.Arsenal_Chest), CharacterType.Monster_Elite, 0, position, 2, false) is not ArsenalChest chest)
            return;
        Chests.Add(chest);
        chest.StartMonsterSpawn();
    }
}
