namespace Quorvane.Core;

/// <summary>Entries of reward lists that are no holdings.</summary>
public enum ItemDisplayType
{
    None = 0,
    MonthlyPassExp = 1,
}
