namespace Quorvane.Battle;

/// <summary>The endless fight behind the lobby: the hero can't be hurt, and nothing is won.</summary>
public sealed class IdleBattleManager(BattleServices services) : BattleManager(services)
{
    private const int MaxMonsters = 4;
    private const float FieldDiameter = 48;
    private const float SpawnInterval = 0.5f;
    private const float SpawnDelay = 0.6f;
    private const float HeroWidth = 2.2f;

    /// <summary>Monsters stay beside and behind the hero: elsewhere they would stand under the lobby's menus.</summary>
    private static readonly (Vector3 Min, Vector3 Max) SpawnArea = (new(-3.4f, 0, 0.3f), new(3.4f, 0, 3.2f));

    private IDisposable? _statsSubscription;
    private HeroLoadout _loadout = new();

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        BattleContents = battleContents;
        BattleLevel = difficult;
        MoveMode = false;
        // Reset the view that the last battle left.
        CameraManager.Instance?.ResetCamPos();
        SetMoveLimit(FieldDiameter);
        Scene?.SetBackground(battleContents, StageManager.GetMainArea(difficult));
        ResetAll();
        InitPlayer(hero);
        _loadout = HeroLoadouts.OfPlayer();
        _statsSubscription = Services.Stats.OnUpdated.Subscribe(_ => Rearm(hero));
        SpawnMonsters();
    }

    public override IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key) => type == CharacterType.Player
        ? base.GetBaseStats(type, key)
        : BattleStageDataManager.Strengths.Scale(base.GetBaseStats(type, key), BattleLevel);

    protected override void SpawnMonsters()
    {
        IsBattleStart = true;
        StartRoutine(KeepSpawning());
    }

    protected override void BattleClear() => throw new InvalidOperationException("The idle battle has no end.");

    protected override bool PausesWhenCovered => false;

    public override Vector3 ClampToBattleArea(Vector3 position) => Vector3.Clamp(position, SpawnArea.Min, SpawnArea.Max);

    protected override void FrameStep()
    {
        base.FrameStep();
        // In a crowd they push each other out.
        foreach (var enemy in Enemies)
            enemy.Object.Position = ClampToBattleArea(enemy.Position);
    }

    protected override void Destroyed()
    {
        _statsSubscription?.Dispose();
        ResetAll();
        base.Destroyed();
    }

    /// <summary>Restarts the hero when his loadout has changed. Higher stats alone make no difference here.</summary>
    private void Rearm(Player hero)
    {
        var loadout = HeroLoadouts.OfPlayer();
        if (loadout.IsEquivalentTo(_loadout))
            return;
        _loadout = loadout;
        PlayerAllies.Clear();
        hero.ResetState();
        InitPlayer(hero);
    }

    private IEnumerator<Wait> KeepSpawning()
    {
        while (StageManager.Record is { } record)
        {
            if (GetAliveEnemyCount() < MaxMonsters)
            {
                var chapter = Math.Min(StageManager.GetContentsLevel(BattleContents.MainStage), BattleStageDataManager.MainStageData.Count - 1);
                var x = World.Random.Range(HeroWidth, SpawnArea.Max.X) * (World.Random.NextFloat() < 0.5f ? -1 : 1);
                var position = new Vector3(x, 0, World.Random.Range(SpawnArea.Min.Z, SpawnArea.Max.Z));
                SpawnLogic(chapter, record.Wave, position, CharacterType.Monster_Normal, SpawnDelay);
            }
            yield return Wait.Seconds(SpawnInterval);
        }
    }
}
