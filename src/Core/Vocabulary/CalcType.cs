namespace Quorvane.Core;

/// <summary>How the price of a mastery node grows.</summary>
public enum CalcType
{
    Fixed = 0,
    Multiplier = 1,
}
