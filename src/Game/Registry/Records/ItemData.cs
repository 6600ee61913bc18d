namespace Quorvane.Registry;

/// <summary>Equipment, spirit stones and the state of the shops.</summary>
public sealed class ItemData
{
    public CheckPointData? CheckPoint { get; set; }
    public EquipmentInventorySave? Equip { get; set; }

    /// <summary>The old workshop; only a migration reads it.</summary>
    public EquipStoneWorkshopSave? EquipStonShop { get; set; }

    public SpiritStoneWorkshopSave? SpiritStone { get; set; }
    public ShopData ShopData { get; set; } = new();
}

/// <summary>What was bought, and what still can be.</summary>
public sealed class ShopData
{
    public Dictionary<ShopType, ShopContentData>? SaveData { get; set; }
    public Dictionary<PassType, PassSaveData>? PassData { get; set; }
    public Dictionary<SubscribeType, SubscribeSaveData>? SubscribeData { get; set; }
    public EquipSummonSaveData? EquipSummon { get; set; }

    /// <summary>Purchases by product id.</summary>
    public Dictionary<string, InAppBuyData> BuyData { get; set; } = [];

    /// <summary>Purchases with credit.</summary>
    public int buyCount { get; set; }
    public TimeLimitedPackageSaveData? TimeLimitedPackage { get; set; }
    public StoreCreditSaveData? Credit { get; set; }
}

/// <summary>Credit that players spend instead of real money.</summary>
public sealed class StoreCreditSaveData
{
    public long Left { get; set; }

    /// <summary>The last month that granted credit.</summary>
    public long Monthly { get; set; }
}

/// <summary>Purchases of one product.</summary>
public sealed class InAppBuyData
{
    public int Count { get; set; }

    /// <summary>How many of them came from a restore.</summary>
    public int Restored { get; set; }
}
