namespace Quorvane.Core;

/// <summary>The seasonal and rush events.</summary>
public enum MainEventType
{
    RushSummonEquip = 0,
    RushMine = 1,
    RushEnergy = 2,
    RushSpiritStone = 3,
    MinigameDiceBlackjack = 4,
    MinigameHarvest2048 = 5,
    Chuseok2026 = 6,
}
