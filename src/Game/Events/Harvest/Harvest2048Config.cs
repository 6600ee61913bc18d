namespace Quorvane.Events;

public enum Harvest2048UpgradeType
{
    AdvancedTile,
    MaxCharge,
    ChargeSpeed,
}

/// <summary>All numbers of the harvest board.</summary>
public static class Harvest2048Config
{
    public const int BoardSize = 6;
    public const int BasicTileValue = 2;
    public const int AdvancedTileValue = 4;

    /// <summary>Merged values that fill the gauge once, and the rice cakes it then pays.</summary>
    public const int GaugeRequirement = 200;
    public const int GaugeReward = 100;

    public const int AdChargeAmount = 10;
    public const int AdChargeDailyLimit = 2;
    public const int GemChargeAmount = 20;
    public const int GemChargeDailyLimit = 3;
    public const int UpgradeMaxLevel = 5;

    private const int StartAreaOffset = 1;
    private const int StartAreaSize = 3;

    /// <summary>The cells that are open from the start, one bit each.</summary>
    public static long GetStartUnlockedMask()
    {
        var mask = 0L;
        for (var cell = 0; cell < StartAreaSize * StartAreaSize; cell++)
            mask |= 1L << (StartAreaOffset + cell / StartAreaSize) * BoardSize + StartAreaOffset + cell % StartAreaSize;
        return mask;
    }

    public static int GetUnlockPrice(int unlockedCount) => Math.Min(30, 10 + 5 * unlockedCount);

    public static int GetUpgradePrice(Harvest2048UpgradeType type, int level) =>
        (type == Harvest2048UpgradeType.ChargeSpeed ? 20 : 10) << level;

    public static float GetAdvancedTileChance(int level) => 0.1f * level;

    public static int GetChargeCap(int level) => 20 + 5 * level;

    public static float GetChargeIntervalSeconds(int level) => 3600 * MathF.Pow(0.85f, level);

    public static int GetGemChargePrice(int boughtToday) => 100 * (boughtToday + 1);
}
