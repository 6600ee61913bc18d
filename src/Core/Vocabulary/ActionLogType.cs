namespace Quorvane.Core;

/// <summary>The action behind an item change.</summary>
public enum ActionLogType
{
    None = 0,
    Purchase = 1,
    Action = 2,
    Upgrade = 3,
    Reward = 4,
    Craft = 5,
    Reset = 6,
    Sell = 7,
    Migration = 8,
    Cheat = 9,
    UnitTest = 10,
    Codex = 11,
    Save = 12,
    Focus = 13,
    Auth = 14,
}
