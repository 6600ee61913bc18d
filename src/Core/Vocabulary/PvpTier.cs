namespace Quorvane.Core;

public enum PvpTier
{
    Unrank = 0,
    Bronze = 1,
    Silver = 2,
    Gold = 3,
    Platinum = 4,
    Diamond = 5,
    Master = 6,
    GrandMaster = 7,
}
