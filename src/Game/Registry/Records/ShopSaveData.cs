namespace Quorvane.Registry;

/// <summary>The purchases of something for sale.</summary>
public interface IShopSaveData
{
    int Remain { get; set; }

    int Total { get; set; }

    int BuyCount { get; set; }

    long ResetTime { get; set; }

    /// <summary>Records a paid or restored purchase.</summary>
    void Buy(string pid, int amount, bool isAd, bool isRestore);
}

/// <summary>One product of a shop.</summary>
public sealed class ShopSaveData(string? pid, int remain) : IShopSaveData
{
    public string? Pid { get; set; } = pid;
    public long ResetTime { get; set; }

    /// <summary>Purchases left; negative means unlimited.</summary>
    public int Remain { get; set; } = remain;

    /// <summary>Purchases since the limit was last reset.</summary>
    public int BuyCount { get; set; }

    public int Total { get; set; }
    public int Restored { get; set; }

    /// <summary>Ad purchases left.</summary>
    public int AdCount { get; set; }

    public int AdTotal { get; set; }
    public long OpenTime { get; set; }

    /// <summary>Finds or adds the record of a product. Of duplicates, the last one counts.</summary>
    public static ShopSaveData FindOrAdd(List<ShopSaveData> records, string pid, int limit)
    {
        if (records.FindLast(record => record.Pid == pid) is not { } purchases)
            records.Add(purchases = new ShopSaveData(pid, limit));
        return purchases;
    }

    public void Buy(string pid, int amount, bool isAd, bool isRestore)
    {
        if (isAd)
        {
            AdCount -= amount;
            AdTotal += amount;
            return;
        }
        Total += amount;
        BuyCount += amount;
        if (isRestore)
            Restored += amount;
        else
            this.TakeFromLimit(amount);
    }
}

internal static class PurchaseLimit
{
    /// <summary>Lowers a limit that isn't used up; unlimited products stay unlimited.</summary>
    public static void TakeFromLimit(this IShopSaveData record, int amount)
    {
        if (record.Remain > 0)
            record.Remain = Math.Max(record.Remain - amount, 0);
    }
}

public class ShopContentData
{
    public List<ShopSaveData>? ShopData { get; set; }
    public long Daily { get; set; }
    public long Weekly { get; set; }
    public long Monthly { get; set; }
}

/// <summary>The equipment summons: how many are left today, and how many until a good piece is guaranteed.</summary>
public sealed class EquipSummonSaveData : ShopContentData
{
    public int AdvancedFree { get; set; }
    public int AdvancedAd { get; set; }
    public int HeroAd { get; set; }
    public int AdvancedRemain { get; set; }
    public int HeroRemain { get; set; }
    public int LegendRemain { get; set; }
    public int LegendSRemain { get; set; }

    /// <summary>Advanced boxes opened.</summary>
    public int At { get; set; }

    /// <summary>Hero boxes opened.</summary>
    public int Ht { get; set; }

    /// <summary>Legendary boxes opened.</summary>
    public int Lt { get; set; }
}
