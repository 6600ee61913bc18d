namespace Quorvane.Core;

/// <summary>Balances that last as long as their event.</summary>
public enum EventCurrencyType
{
    None = -1,
    DiceBlackjackTicket = 0,
    Harvest2048Charge = 2,
    Harvest2048Crop = 3,
    ChuseokSongpyeon = 4,
    ChuseokHarvestCharge = 5,
    ChuseokHarvestCrop = 6,
    ChuseokPassPoint = 7,
}
