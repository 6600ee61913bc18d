namespace Quorvane.Events;

public enum Harvest2048UpgradeType
{
    AdvancedTile,
    MaxCharge,
    ChargeSpeed,
}

/// <summary>Harvest board settings. The defaults are for the stand-alone board; the festival overrides some.</summary>
public sealed record Harvest2048Config
{
    public const int BoardSize = 6;
    public const int BasicTileValue = 2;
    public const int AdvancedTileValue = 4;
    public const int AdChargeAmount = 10;
    public const int AdChargeDailyLimit = 2;

    private const int StartAreaOffset = 1;
    private const int StartAreaSize = 3;
    private const int ChargeIntervalSeconds = 3600;
    private const float ChargeSpeedMultiplier = 0.85f;
    private const int GemChargePriceStep = 100;
    private const float AdvancedTileChanceMax = 0.6f;

    public static readonly Harvest2048Config StandAlone = new();

    /// <param name="gaugeCurrency">What a full gauge pays.</param>
    public static Harvest2048Config ForFestival(EventCurrencyType gaugeCurrency) => new()
    {
        ChargeCapBase = 20,
        ChargeCapPerLevel = 5,
        GemChargeAmount = 20,
        GemChargeDailyLimit = 3,
        SellsChargesBeforeAds = true,
        UnlockPrice = static unlocked => Math.Min(30, 10 + 5 * unlocked),
        UpgradeBasePrices = [10, 10, 20],
        UpgradeGrowth = 2,
        UpgradeMaxLevel = 5,
        AdvancedTileChancePerLevel = 0.1f,
        GaugeRequirement = static _ => 200,
        GaugeReward = _ => new EventCurrencyItem(gaugeCurrency, 100),
    };

    public int GemChargeAmount { get; private init; } = 15;

    public int GemChargeDailyLimit { get; private init; } = int.MaxValue;

    /// <summary>Gems buy charges even while ad-paid ones are left.</summary>
    public bool SellsChargesBeforeAds { get; private init; }

    public int UpgradeMaxLevel { get; private init; } = int.MaxValue;

    /// <summary>Points needed to fill the gauge after that many fills.</summary>
    public Func<int, long> GaugeRequirement { get; private init; } = static stage => (long)Math.Round(60 * Math.Pow(1.8, stage), MidpointRounding.AwayFromZero);

    /// <summary>The reward for the nth fill, counted from 1.</summary>
    public Func<int, ItemBase> GaugeReward { get; private init; } = static stage => new CurrencyItem(CurrencyType.Gem, 100 * stage);

    private int ChargeCapBase { get; init; } = 15;

    private int ChargeCapPerLevel { get; init; } = 1;

    private Func<long, long> UnlockPrice { get; init; } = static unlocked => 30 + 5 * unlocked * (unlocked + 1);

    private int[] UpgradeBasePrices { get; init; } = [40, 60, 50];

    private double UpgradeGrowth { get; init; } = 2.1;

    private float AdvancedTileChancePerLevel { get; init; } = 0.06f;

    /// <summary>The cells that are open from the start, one bit each.</summary>
    public static long GetStartUnlockedMask()
    {
        var mask = 0L;
        for (var cell = 0; cell < StartAreaSize * StartAreaSize; cell++)
            mask |= 1L << (StartAreaOffset + cell / StartAreaSize) * BoardSize + StartAreaOffset + cell % StartAreaSize;
        return mask;
    }

    public static float GetChargeIntervalSeconds(int level) => ChargeIntervalSeconds * MathF.Pow(ChargeSpeedMultiplier, level);

    public static int GetGemChargePrice(int boughtToday) => GemChargePriceStep * (boughtToday + 1);

    public int GetUnlockPrice(int unlockedCount) => (int)UnlockPrice(unlockedCount);

    public int GetUpgradePrice(Harvest2048UpgradeType type, int level) =>
        (int)Math.Min(int.MaxValue, Math.Round(UpgradeBasePrices[(int)type] * Math.Pow(UpgradeGrowth, level), MidpointRounding.AwayFromZero));

    public float GetAdvancedTileChance(int level) => Math.Min(AdvancedTileChanceMax, AdvancedTileChancePerLevel * level);

    public int GetChargeCap(int level) => ChargeCapBase + ChargeCapPerLevel * level;
}
