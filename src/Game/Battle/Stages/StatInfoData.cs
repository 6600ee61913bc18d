namespace Quorvane.Battle;

/// <summary>One stat and its value; <see cref="Stat"/> is a <see cref="StatType"/>.</summary>
public class StatInfoData(int stat, float value)
{
    public int Stat { get; set; } = stat;
    public BigNumber Value { get; set; } = value;
}
