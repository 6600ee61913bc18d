namespace Quorvane.Core;

/// <summary>The ranking boards.</summary>
public enum RankType
{
    Stage = 0,
    Catacomb = 1,
    GoldTemple = 2,
    Arsenal = 3,
    Mine = 4,
    RuneDungeon = 5,
    Challenge = 6,
    PvP = 7,
    RushSummonEquip = 8,
    RushSpiritStone = 9,
    RushEnergy = 10,
    RushMine = 11,
    Harvest2048 = 12,
}
