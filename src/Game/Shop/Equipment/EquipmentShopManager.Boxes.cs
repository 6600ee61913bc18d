namespace Quorvane.Shop;

/// <summary>The contents of the boxes. A long streak of bad luck ends in a guaranteed good piece.</summary>
public sealed partial class EquipmentShopManager
{
    public const int MaxAdvancedGuaranteed = 10;
    public const int MaxHeroGuaranteed = 10;
    public const int MaxLegendaryGuaranteed = 10;
    public const int MaxLegendarySGuaranteed = 60;

    public static readonly IReadOnlyList<SummonTableData> AdvancedBoxTable =
    [
        new SummonCurrencyData(CurrencyType.UpgradeStone, 2, 0.1f),
        new SummonCurrencyData(CurrencyType.UpgradeStone, 5, 0.06f),
        new SummonCurrencyData(CurrencyType.UpgradeStone, 10, 0.034f),
        new SummonCurrencyData(CurrencyType.UpgradeStone, 20, 0.004f),
        new SummonCurrencyData(CurrencyType.EquipmentRecipe, 1, 0.0015f),
        new SummonCurrencyData(CurrencyType.EquipGoldenKey, 1, 0.0005f),
        new SummonEquipmentData(Tier.D, 0.7f),
        new SummonEquipmentData(Tier.C, 0.1f),
    ];

    public static readonly IReadOnlyList<SummonTableData> HeroBoxTable =
    [
        new SummonCurrencyData(CurrencyType.UpgradeStone, 5, 0.044f),
        new SummonCurrencyData(CurrencyType.UpgradeStone, 10, 0.06f),
        new SummonCurrencyData(CurrencyType.UpgradeStone, 20, 0.06f),
        new SummonCurrencyData(CurrencyType.UpgradeStone, 40, 0.004f),
        new SummonCurrencyData(CurrencyType.EquipmentRecipe, 2, 0.024f),
        new SummonCurrencyData(CurrencyType.EquipmentRecipe, 5, 0.007f),
        new SummonCurrencyData(CurrencyType.EquipLegendaryKey, 1, 0.001f),
        new SummonEquipmentData(Tier.D, 0.4f),
        new SummonEquipmentData(Tier.C, 0.31f),
        new SummonEquipmentData(Tier.B, 0.06f),
        new SummonEquipmentData(Tier.A, 0.03f),
    ];

    public static readonly IReadOnlyList<SummonTableData> LegendaryBoxTable =
    [
        new SummonEquipmentData(Tier.D, 0.6235f),
        new SummonEquipmentData(Tier.C, 0.25f),
        new SummonEquipmentData(Tier.B, 0.09f),
        new SummonEquipmentData(Tier.A, 0.03f),
        new SummonEquipmentData(Tier.A, 0.0065f, IsSuperior: true),
    ];

    public static IReadOnlyList<SummonTableData> GetTable(BoxType box) => box switch
    {
        BoxType.Common => AdvancedBoxTable,
        BoxType.Hero => HeroBoxTable,
        _ => LegendaryBoxTable,
    };

    /// <summary>The very first hero or legendary box always holds a tier A weapon, which stays useful for a while.</summary>
    private bool IsFirstGoodBox => SummonSaveData is { Ht: 0, Lt: 0 };

    private ItemBase DrawFrom(BoxType box) => box switch
    {
        BoxType.Common => DrawFromAdvancedBox(),
        BoxType.Hero => DrawFromHeroBox(),
        _ => DrawFromLegendaryBox(),
    };

    private ItemBase DrawFromAdvancedBox()
    {
        var record = SummonSaveData;
        var isFirst = record.At++ == 0;
        if (!isFirst)
            record.AdvancedRemain--;
        var item = isFirst ? CreateEquipment(EquipmentKey.Sword_Normal_1, Tier.C)
            : record.AdvancedRemain < 1 ? DrawEquipment(Tier.C)
            : Draw(AdvancedBoxTable);
        if (item is EquipmentItem { Tier: Tier.C })
            record.AdvancedRemain = MaxAdvancedGuaranteed;
        return item;
    }

    private ItemBase DrawFromHeroBox()
    {
        var record = SummonSaveData;
        record.HeroRemain--;
        var item = IsFirstGoodBox ? DrawFirstWeapon()
            : record.HeroRemain < 1 ? DrawEquipment(Tier.B)
            : Draw(HeroBoxTable);
        if (item is EquipmentItem { Tier: Tier.B })
            record.HeroRemain = MaxHeroGuaranteed;
        record.Ht++;
        return item;
    }

    private ItemBase DrawFromLegendaryBox()
    {
        var record = SummonSaveData;
        record.LegendRemain--;
        record.LegendSRemain--;
        var item = IsFirstGoodBox ? DrawFirstWeapon()
            : record.LegendSRemain < 1 ? DrawEquipment(Tier.A, isSuperior: true)
            : record.LegendRemain < 1 ? DrawEquipment(Tier.A)
            : Draw(LegendaryBoxTable);
        if (item is EquipmentItem { Tier: Tier.A } piece)
        {
            record.LegendRemain = MaxLegendaryGuaranteed;
            if (piece.IsSuperior)
                record.LegendSRemain = MaxLegendarySGuaranteed;
        }
        record.Lt++;
        return item;
    }

    private ItemBase Draw(IReadOnlyList<SummonTableData> table) => Gambler.Gamble(table) switch
    {
        SummonCurrencyData currencyDrop => new CurrencyItem(currencyDrop.Type, currencyDrop.Amount),
        SummonEquipmentData equipmentDrop => DrawEquipment(equipmentDrop.Tier, equipmentDrop.IsSuperior),
        var unknown => throw new InvalidOperationException($"Unknown box content: {unknown}."),
    };

    private ItemBase DrawFirstWeapon()
    {
        var weapons = EquipmentKeyHelper.GetEquipTypes(EquipmentKey.WeaponSlot, isSuperior: false).ToList();
        return CreateEquipment(weapons[Gambler.Gamble(weapons.Count)], Tier.A);
    }

    private ItemBase DrawEquipment(Tier tier, bool isSuperior = false) =>
        equipment.SummonRandomEquipment(EquipmentType.None, tier, 1, isSuperior)[0];

    private EquipmentItem CreateEquipment(EquipmentKey key, Tier tier) =>
        equipment.GenerateEquipment(key, tier, 0) ?? throw new InvalidOperationException($"{key} has no equipment data.");
}
