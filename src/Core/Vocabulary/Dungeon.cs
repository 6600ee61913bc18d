namespace Quorvane.Core;

/// <summary>A dungeon's static data, for all code that needs it. A new one begins with its row here.</summary>
/// <param name="Ticket">What an entry costs; None if free. These tickets are refilled daily.</param>
/// <param name="UnlockChapter">The chapter that unlocks it, counted from 0.</param>
/// <param name="MainMonster">The monster on its banner.</param>
/// <param name="Growth">Null if all levels are equally hard, because the battle itself sets everyone's strength.</param>
/// <param name="Experience">Dropped by its monsters.</param>
public sealed record Dungeon(
    BattleContents Contents, ViewLocale Locale, CurrencyType Ticket, int UnlockChapter,
    MonsterKey MainMonster, DungeonGrowth? Growth, (int Normal, int Elite) Experience)
{
    /// <summary>Roughly the level heroes reach by the end of the main stage. Levels get harder faster than chapters do.</summary>
    public const int LevelAfterMainStage = 45;

    public static IReadOnlyList<Dungeon> All { get; } =
    [
        new(BattleContents.Catacomb, ViewLocale.DungeonCatacomb, CurrencyType.CatacombTicket, UnlockChapter: 3,
            MonsterKey.Monster_SkeletonKing, DungeonGrowth.Rising, (1, 0))
            { UnlockWave = 1, HasBoss = true,
                Board = RankType.Catacomb, Honor = HonorContentType.Catacomb, LevelQuest = QuestType.CatacombLevel, IsClearable = true },
        new(BattleContents.GoldTemple, ViewLocale.DungeonGoldTemple, CurrencyType.GoldTempleTicket, UnlockChapter: 5,
            MonsterKey.Mimic, DungeonGrowth.Rising, (1, 10))
            { Board = RankType.GoldTemple, Honor = HonorContentType.GoldTemple, LevelQuest = QuestType.GoldTempleLevel, IsClearable = true },
        new(BattleContents.Arsenal, ViewLocale.DungeonArsenal, CurrencyType.ArsenalTicket, UnlockChapter: 7,
            MonsterKey.Arsenal_Chest, DungeonGrowth.Rising, (1, 10))
            { Board = RankType.Arsenal, Honor = HonorContentType.Arsenal, LevelQuest = QuestType.ArsenalLevel, IsClearable = true },
        new(BattleContents.TrainingIsland, ViewLocale.DungeonTrainingIsland, CurrencyType.TrainingTicket, UnlockChapter: 9,
            MonsterKey.Monster_Scarecrow, Growth: null, (0, 0))
            { HasBoss = true, IsScored = true },
        new(BattleContents.CoOp, ViewLocale.DungeonCoOp, CurrencyType.CoOpTicket, UnlockChapter: 15,
            MonsterKey.Monster_Paladin, new(static _ => 0) { WaveFactors = (1.08f, 1.13f) }, (0, 0))
            { IsScored = true, HasWaves = true },
        new(BattleContents.Mine, ViewLocale.DungeonMine, CurrencyType.None, UnlockChapter: 10,
            MonsterKey.Monster_ZombieKing, DungeonGrowth.Rising, (1, 5))
            { HasBoss = true, Board = RankType.Mine, Honor = HonorContentType.Mine, LevelQuest = QuestType.MineLevel },
        new(BattleContents.PVP, ViewLocale.DungeonPVP, CurrencyType.None, UnlockChapter: 12,
            MonsterKey.Monster_HeavyKnight, Growth: null, (0, 0))
            { IsContest = true },
        new(BattleContents.Rune, ViewLocale.DungeonRune, CurrencyType.RuneDungeonTicket, UnlockChapter: 20,
            MonsterKey.Monster_RuneDungeonBoss_0, new(static level => 2 * level - 3) { FixedWave = 10 }, (0, 0))
            { HasBoss = true, IsContest = true, IsScored = true },
    ];

    public static IEnumerable<RankType> Boards => All.Select(static dungeon => dungeon.Board).OfType<RankType>();

    private static readonly Dictionary<BattleContents, Dungeon> ByContents = All.ToDictionary(static dungeon => dungeon.Contents);

    /// <summary>The wave of <see cref="UnlockChapter"/> that unlocks it.</summary>
    public int UnlockWave { get; init; }

    /// <summary>Whether its main monster is also the boss of its levels.</summary>
    public bool HasBoss { get; init; }

    /// <summary>The ranking board for its levels.</summary>
    public RankType? Board { get; init; }

    /// <summary>The honors for being first to win some of its levels.</summary>
    public HonorContentType Honor { get; init; }

    /// <summary>The quests for which its levels count.</summary>
    public QuestType? LevelQuest { get; init; }

    /// <summary>
    /// One of the ordinary dungeons, with a last level. Winning it sets a flag; elsewhere, the stored level goes one beyond the
    /// last. Only the tickets of these dungeons count for <see cref="QuestType.DungeonFast"/>, and their level quests pay more each time.
    /// </summary>
    public bool IsClearable { get; init; }

    /// <summary>Each visit starts at the bottom and is scored by how far it gets.</summary>
    public bool IsScored { get; init; }

    /// <summary>There is no level to win: each wave survived counts, and pays.</summary>
    public bool HasWaves { get; init; }

    /// <summary>Players compete there weekly; it has its own screen, shop and badge.</summary>
    public bool IsContest { get; init; }

    public bool NeedsTicket => Ticket is not CurrencyType.None;

    /// <summary>Throws if it isn't a dungeon.</summary>
    public static Dungeon Of(BattleContents contents) =>
        Find(contents) ?? throw new ArgumentOutOfRangeException(nameof(contents), contents, "This isn't a dungeon.");

    /// <summary>Null if it isn't a dungeon, such as the main stage.</summary>
    public static Dungeon? Find(BattleContents contents) => ByContents.GetValueOrDefault(contents);

    public static Dungeon? Find(RankType board) => All.FirstOrDefault(dungeon => dungeon.Board == board);

    public static Dungeon? Find(QuestType levelQuest) => All.FirstOrDefault(dungeon => dungeon.LevelQuest == levelQuest);
}
