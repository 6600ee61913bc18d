namespace Quorvane.Progression;

/// <summary>The levels of a dungeon: its monsters, their weaknesses and the price of an entry.</summary>
/// <param name="Mode">Normal waves or a boss fight.</param>
internal sealed record DungeonStages(BattleContents Contents, float Time, BattleMode Mode)
{
    /// <summary>How much more the elements hurt that its monsters are weak to.</summary>
    private const float Weakness = 0.3f;

    /// <summary>More than anyone can clear in one visit.</summary>
    private const int EndlessLevels = 300;

    public static IReadOnlyList<DungeonStages> All { get; } =
    [
        new(BattleContents.Mine, 300, BattleMode.Normal)
        {
            Monsters = level => [Monster(MonsterKey.Monster_MinerZombie), Monster(MonsterKey.Monster_Spector, level < 4 ? 0 : 0.1f)],
            Weaknesses = [SkillName.Monster_FireResist, SkillName.Monster_LightResist],
        },
        new(BattleContents.Catacomb, 120, BattleMode.Boss)
        {
            Monsters = _ => [Monster(MonsterKey.Monster_Skeleton), Monster(MonsterKey.Monster_SkeletonArcher, 0.1f, 10)],
            Weaknesses = [SkillName.Monster_LightningResist, SkillName.Monster_LightResist],
        },
        new(BattleContents.GoldTemple, 90, BattleMode.Normal)
        {
            Monsters = _ => [Monster(MonsterKey.Mimic)],
            Weaknesses = [SkillName.Monster_IceResist, SkillName.Monster_WindResist],
        },
        new(BattleContents.Arsenal, 180, BattleMode.Normal)
        {
            Monsters = _ =>
            [
                Monster(MonsterKey.Monster_Shieldbearer), Monster(MonsterKey.Monster_Footman, 10),
                Monster(MonsterKey.Monster_HeavyInfantry, 2), Monster(MonsterKey.Monster_Archer, 2),
            ],
            Weaknesses = [SkillName.Monster_DarkResist, SkillName.Monster_LightningResist],
        },
        new(BattleContents.TrainingIsland, 120, BattleMode.Boss) { LevelCount = EndlessLevels },
        new(BattleContents.Rune, 120, BattleMode.Boss)
        {
            LevelCount = 1, WaveType = BattleWaveType.BossWave,
        },
        new(BattleContents.CoOp, 20, BattleMode.Boss)
        {
            LevelCount = CoopWaves.Count,
            Monsters = _ => Array.ConvertAll(CoopWaves.NormalMonsters, static key => Monster(key)),
        },
        new(BattleContents.TrainingRoom, -1, BattleMode.Boss) { LevelCount = 1 },
    ];

    public CurrencyType Currency => Dungeon.Find(Contents)?.Ticket ?? CurrencyType.None;

    public int Price => Currency is CurrencyType.None ? 0 : 1;

    private MonsterKey Boss => Dungeon.Find(Contents) is { HasBoss: true } dungeon ? dungeon.MainMonster : MonsterKey.None;

    private Func<int, StageMonsterData[]>? Monsters { get; init; }

    /// <summary>The resistances that its monsters have as negative values.</summary>
    private SkillName[] Weaknesses { get; init; } = [];

    /// <summary>Null to derive the count from the main stage's chapters.</summary>
    private int? LevelCount { get; init; }

    private BattleWaveType WaveType { get; init; }

    public List<BattleStageData> Build(int defaultLevelCount) => [.. Enumerable.Range(0, LevelCount ?? defaultLevelCount).Select(level => new BattleStageData
    {
        BattleWaveType = WaveType,
        BossKey = Boss,
        StageMonsterData = Monsters?.Invoke(level),
        BossSkills = [],
        ChapterSkills = [.. Weaknesses.Select(skill => new MonsterSkillData { SkillName = skill, Value = -Weakness })],
    })];

    private static StageMonsterData Monster(MonsterKey key, float weight = 1, int appearLevel = 0) =>
        new() { MonsterName = key, MonsterAppearLevel = appearLevel, MonsterAppearWeight = weight };
}
