namespace Quorvane.Registry;

/// <summary>Gives purchase records the product id that their position in the list stood for.</summary>
internal sealed class Migration005() : ISaveDataMigration(4, 5)
{
    private const string UnknownPidPrefix = "migration_unknown_";

    private static readonly (ShopType Shop, string[] Pids)[] LegacyShopPids =
    [
        (ShopType.Common,
        [
            "zv_common_shop_gold_ad", "zv_common_shop_equipmentrecipe", "zv_common_shop_gold_0", "zv_common_shop_gold_1",
            "zv_common_shop_upgradestone_0", "zv_common_shop_equipstone_0", "zv_common_shop_minepickaxe",
            "zv_common_shop_equipcommonkey", "zv_common_shop_equiplegendarykey",
        ]),
        (ShopType.Package,
        [
            "zv_daily_equipstone", "zv_daily_dungeon", "zv_daily_energy", "zv_daily_legendkey", "zv_weekly_equipstone",
            "zv_weekly_dungeon", "zv_weekly_pickaxe", "zv_monthly_equipstone", "zv_monthly_dungeon",
        ]),
        (ShopType.SpecialPackage,
        [
            "zv_beginner_product_1", "zv_gembomb_0", "zv_gembomb_1", "zv_gembomb_2", "zv_gembomb_3", "zv_gembomb_4",
        ]),
        (ShopType.TimeLimit,
        [
            "zv_time_equip_slot_weapon", "zv_time_equip_slot_armor", "zv_time_equip_slot_helmet", "zv_time_equip_slot_gloves",
            "zv_time_equip_slot_ring", "zv_time_equip_slot_amulet", "zv_time_superior_sword1", "zv_time_superior_sword2",
            "zv_time_superior_bow1", "zv_time_superior_bow2", "zv_time_superior_shield1", "zv_time_superior_shield2",
            "zv_time_superior_dagger1", "zv_time_superior_dagger2", "zv_time_superior_armor1", "zv_time_superior_armor2",
            "zv_time_superior_helmet1", "zv_time_superior_helmet2", "zv_time_superior_glove1", "zv_time_superior_glove2",
            "zv_time_superior_ring1", "zv_time_superior_ring2", "zv_time_superior_ring3", "zv_time_superior_amulet1",
            "zv_time_superior_amulet2", "zv_time_superior_amulet3", "zv_equipmentup_0", "zv_equipmentup_1", "zv_equipmentup_2",
        ]),
        (ShopType.Gem, ["zv_gem_0", "zv_gem_1", "zv_gem_2", "zv_gem_3", "zv_gem_4", "zv_gem_5", "zv_gem_6"]),
        (ShopType.Currency, []),
        (ShopType.FirstPurchase, ["zv_first_purchase_0"]),
    ];

    private static readonly string[] LegacyEquipmentPids = [.. Enumerable.Range(0, 11).Select(number => $"zv_chapter_package_{number}")];

    public override void Migration(SaveData saveData)
    {
        var shops = saveData.ItemData.ShopData;
        var contents = shops.SaveData ?? [];
        var usedPids = LegacyShopPids.SelectMany(legacy => legacy.Pids).Concat(LegacyEquipmentPids)
            .Concat(contents.Values.Append(shops.EquipSummon).SelectMany(PidsOf))
            .ToHashSet(StringComparer.Ordinal);
        foreach (var (shop, pids) in LegacyShopPids)
            FillMissingPids(contents.GetValueOrDefault(shop), pids, usedPids);
        FillMissingPids(shops.EquipSummon, LegacyEquipmentPids, usedPids);
    }

    private static IEnumerable<string> PidsOf(ShopContentData? content) =>
        (content?.ShopData ?? []).Select(record => record.Pid).OfType<string>().Where(pid => pid.Length > 0);

    private static void FillMissingPids(ShopContentData? content, string[] pids, HashSet<string> usedPids)
    {
        var records = content?.ShopData ?? [];
        for (var i = 0; i < records.Count; i++)
        {
            if (string.IsNullOrEmpty(records[i].Pid))
                records[i].Pid = i < pids.Length ? pids[i] : CreateUnknownPid(usedPids);
        }
    }

    private static string CreateUnknownPid(HashSet<string> usedPids)
    {
        string pid;
        do
            pid = $"{UnknownPidPrefix}{Guid.NewGuid():N}";
        while (!usedPids.Add(pid));
        return pid;
    }
}
