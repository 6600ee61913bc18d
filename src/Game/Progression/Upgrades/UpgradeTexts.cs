namespace Quorvane.Progression;

internal static class UpgradeTexts
{
    /// <summary>Small shares grow in hundredths of a percent.</summary>
    public static string Value(StatType stat, BigNumber value) =>
        (value * stat.GetStatTypePowerValue()).GetUnitString(stat is StatType.Attack or StatType.Hp ? 0 : 2) + stat.GetFormat();
}
