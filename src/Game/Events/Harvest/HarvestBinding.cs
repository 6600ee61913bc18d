namespace Quorvane.Events;

/// <summary>A board's currencies and timer.</summary>
public sealed record HarvestBinding(EventCurrencyType Charge, EventCurrencyType Crop, TimerManager.TimerType ChargeTimer)
{
    public static readonly HarvestBinding StandAlone = new(
        EventCurrencyType.Harvest2048Charge, EventCurrencyType.Harvest2048Crop, TimerManager.TimerType.Harvest2048ChargeRecovery);
}
