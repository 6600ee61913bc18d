namespace Quorvane.Progression;

internal static class UpgradeTexts
{
    /// <summary>Percentages grow by hundredths of a percent, so they need two decimals.</summary>
    public static string Value(StatType stat, BigNumber value) => Format(stat, value, stat is StatType.Attack or StatType.Hp ? 0 : 2);

    /// <summary>A level may also add half a point.</summary>
    public static string Gain(StatType stat, BigNumber gain) => "+" + Format(stat, gain, 2);

    private static string Format(StatType stat, BigNumber value, int decimalPlaces) =>
        (value * stat.GetStatTypePowerValue()).GetUnitString(decimalPlaces) + stat.GetFormat();
}
