namespace Quorvane.Startup;

/// <summary>Makes the rush shop count what is left, not what was bought.</summary>
internal sealed class AfterMigration004() : ISaveDataMigration(4, 5)
{
    public override void Migration(SaveData saveData)
    {
        foreach (var product in Main.Instance.Get<RushEventShop>().Shelf)
        {
            if (product is not
                {
                    Model: ShopModel { BuyMax: > 0, ResetCycle: ResetCycle.Daily or ResetCycle.Weekly or ResetCycle.Monthly } model,
                    SaveData: ShopSaveData record
                })
                continue;
            (record.Remain, record.BuyCount) = (Math.Max(0, model.BuyMax - record.BuyCount), 0);
        }
    }
}

/// <summary>Mails earlier buyers of superior-piece packages what those packages have gained since.</summary>
internal sealed class AfterMigration008() : ISaveDataMigration(8, 9)
{
    private const int PromotionCount = 4;

    public override void Migration(SaveData saveData)
    {
        if (saveData.ItemData.ShopData.SaveData?.GetValueOrDefault(ShopType.TimeLimit)?.ShopData is not { } purchases)
            return;
        var equipment = Main.Instance.Get<EquipmentManager>();
        var boughtPids = purchases.Where(static purchase => purchase.BuyCount > 0).Select(static purchase => purchase.Pid).ToHashSet();
        List<ItemBase> rewards =
        [
            .. EquipmentKeyHelper.CachedAllTypes.Where(key => key.IsSuperior() && boughtPids.Contains(TimeLimitedPackageManager.PidOf(key, isHalf: false)))
                .SelectMany(key => new ItemBase[]
                {
                    equipment.GenerateEquipment(key, Tier.A, 0)!, EquipmentManager.GeneratePromotion(key.GetPromotionInEquipmentKey(), Tier.A, PromotionCount),
                }),
        ];
        if (rewards.Count > 0)
        {
            _ = Main.Instance.Get<MailManager>().SendRewards("AfterMigration008_SuperiorPackage", "Local", MailSource.Local,
                LocalizedText.Of(nameof(Lang.K.main_aftermigration008_mail_title)), LocalizedText.Of(nameof(Lang.K.main_aftermigration008_mail_desc)), rewards);
        }
    }
}
