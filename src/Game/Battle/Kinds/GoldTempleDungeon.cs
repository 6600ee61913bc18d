namespace Quorvane.Battle;

/// <summary>The hero defends a chest against more and more mimics. Each touch takes one of its few hit points.</summary>
public sealed class GoldTempleDungeon(BattleServices services) : FailProgressBattleManager(services), IGoldTempleBattle
{
    private const float FieldDiameter = 20;
    private const int NormalsPerElite = 20;

    /// <summary>Keeps him from overlapping the chest.</summary>
    private static readonly Vector3 HeroStartPosition = new(-4, 0, -1);

    private BattleMission? _mission;

    public GoldTempleChest? GoldTempleChest { get; private set; }

    public override float? Progress => 1 - BattleRemainTime / BattleTime;

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        base.InitBattleData(battleContents, hero, difficult);
        LetHeroWalk(FieldDiameter);
        SpawnDistance = FieldDiameter * 0.75f;
        PlaceChest();
        hero.Object.Position = HeroStartPosition;
        _mission = AddBattleMission(BattleMissionType.Goldtemple, BattleMissionRewardType.None, (int)BattleTime, 0, true);
        Notices.Current?.Toast(Lang.K.main_dungeon_goldtemple_goal);
        BattleStart(1);
    }

    protected override void SpawnMonsters() => StartRoutine(KeepSpawning());

    protected override void FrameStep()
    {
        _mission?.UpdateProgress((int)(BattleTime - BattleRemainTime), true);
        base.FrameStep();
        UpdateMonsterLevel();
    }

    private void PlaceChest()
    {
        if (ObjectPoolManager.Instance.GetObject(nameof(GoldTempleChest)) is not { } body)
            return;
        (body.Position, body.Yaw, body.LocalScale) = (Vector3.Zero, 0, Vector3.One);
        GoldTempleChest = body.Get<GoldTempleChest>();
        GoldTempleChest!.InitCharacter(CharacterType.Object, 0);
        StageManager.RecordMonster(nameof(MonsterKey.Chest));
        // Players know treasure chests by then, but this one has to be defended.
        if (StageManager.RecordLesson(nameof(GoldTempleChest)))
            Panel?.ShowMonster(MonsterKey.Chest);
        body.IsActive = true;
    }

    private IEnumerator<Wait> KeepSpawning()
    {
        for (var count = 0; BattleRemainTime > 0; count++)
        {
            var type = count % (NormalsPerElite + 1) == NormalsPerElite ? CharacterType.Monster_Elite : CharacterType.Monster_Normal;
            SpawnAt(GetBattleModeSpawnPosition(Vector3.Zero, type, SpawnDistance, SpawnDistance, false), type);
            yield return Wait.Seconds(Math.Max(0.1f, 1 - BattleWaveLevel * 0.1f));
        }
    }
}
