namespace Quorvane.Core;

public static class BattleContentsHelper
{
    /// <summary>The dungeons in the order in which screens show them.</summary>
    public static IReadOnlyList<BattleContents> DungeonContentList { get; } =
    [
        BattleContents.Catacomb, BattleContents.GoldTemple, BattleContents.Arsenal, BattleContents.Mine,
        BattleContents.PVP, BattleContents.Rune, BattleContents.TrainingIsland, BattleContents.CoOp,
    ];
}
