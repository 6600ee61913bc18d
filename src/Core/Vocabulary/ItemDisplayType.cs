namespace Quorvane.Core;

/// <summary>Reward list entries that aren't stored.</summary>
public enum ItemDisplayType
{
    None = 0,
    MonthlyPassExp = 1,
}
