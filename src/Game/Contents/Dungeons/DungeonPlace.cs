namespace Quorvane.Contents;

/// <summary>A dungeon as the lobby offers it.</summary>
/// <param name="Ticket">What an entry takes; none where it is free.</param>
/// <param name="Dweller">Who is drawn at its door.</param>
public sealed record DungeonPlace(BattleContents Contents, ViewLocale Place, CurrencyType Ticket, MonsterKey Dweller)
{
    public static IReadOnlyList<DungeonPlace> All { get; } =
    [
        new(BattleContents.Catacomb, ViewLocale.DungeonCatacomb, CurrencyType.CatacombTicket, MonsterKey.Monster_SkeletonKing),
        new(BattleContents.GoldTemple, ViewLocale.DungeonGoldTemple, CurrencyType.GoldTempleTicket, MonsterKey.Mimic),
        new(BattleContents.Arsenal, ViewLocale.DungeonArsenal, CurrencyType.ArsenalTicket, MonsterKey.Arsenal_Chest),
        new(BattleContents.TrainingIsland, ViewLocale.DungeonTrainingIsland, CurrencyType.TrainingTicket, MonsterKey.Monster_Scarecrow),
        new(BattleContents.CoOp, ViewLocale.DungeonCoOp, CurrencyType.CoOpTicket, MonsterKey.Monster_Paladin),
        new(BattleContents.Mine, ViewLocale.DungeonMine, CurrencyType.None, MonsterKey.Monster_ZombieKing),
    ];

    public static DungeonPlace Of(BattleContents contents) => All.First(place => place.Contents == contents);
}
