namespace Quorvane.Core;

public enum ActionLogDetailType
{
    None = 0,
    Acquire = 1,
    Use = 2,
    Purchase = 3,
    Sell = 4,
    Reward = 5,
    CodexMonsterReward = 6,
    UnitTest = 7,
}
