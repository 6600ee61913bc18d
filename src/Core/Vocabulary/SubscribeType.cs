namespace Quorvane.Core;

public enum SubscribeType
{
    RemoveAd = 0,
    GemSubscribe = 1,
    VipMonthly = 2,
    EnergyMonthly = 3,
}
