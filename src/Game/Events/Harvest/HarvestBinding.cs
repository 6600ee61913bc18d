namespace Quorvane.Events;

/// <summary>What a harvest board trades in.</summary>
/// <param name="GaugeReward">What a full basket pays; none where it pays nothing.</param>
public sealed record HarvestBinding(EventCurrencyType Charge, EventCurrencyType Crop, TimerManager.TimerType ChargeTimer, EventCurrencyType? GaugeReward)
{
    public static readonly HarvestBinding Festival = new(
        EventCurrencyType.ChuseokHarvestCharge, EventCurrencyType.ChuseokHarvestCrop, TimerManager.TimerType.ChuseokChargeRecovery, EventCurrencyType.ChuseokSongpyeon);

    public static readonly HarvestBinding StandAlone = new(
        EventCurrencyType.Harvest2048Charge, EventCurrencyType.Harvest2048Crop, TimerManager.TimerType.Harvest2048ChargeRecovery, null);
}
