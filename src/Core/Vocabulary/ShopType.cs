namespace Quorvane.Core;

public enum ShopType
{
    None = -1,
    Common = 0,
    Package = 1,
    SpecialPackage = 2,
    StepUp = 3,
    TimeLimit = 4,
    Subscription = 5,
    Gem = 6,
    Beginner = 7,
    Currency = 8,
    Summon = 9,
    Equipment = 10,
    Pass = 11,
    Event = 12,
    FirstPurchase = 13,
    Pvp = 14,
    RuneDungeon = 15,
}
