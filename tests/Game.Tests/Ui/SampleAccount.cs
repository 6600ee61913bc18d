namespace Quorvane.Tests.Ui;

/// <summary>What the gallery's player owns. Areas add their records here, so that their screens have something to show.</summary>
internal static class SampleAccount
{
    public static SaveData Create()
    {
        var save = new SaveData();
        save.CurrencyData = new CurrencyData { Currency = [] };
        foreach (var type in Enum.GetValues<CurrencyType>())
            save.CurrencyData.Currency[type.ToString()] = new CurrencyItem(type, AmountOf(type));
        save.PlayData = new PlayData
        {
            Version = new VersionData
            {
                MigrationVersion = Constants.DataVersion.MigrationVersion,
                AfterMigrationVersion = Constants.DataVersion.AfterMigrationVersion
            },
            Upgrade = new UpgradeSaveData { TierInfo = new UpgradeTierInfo(UpgradeTierType.Silver, 3), Levels = [60, 58, 52, 51] },
            Stage = new StageSaveData { Chapter = 17, Wave = 14, TotalDamage = 48_200_000_000, LatestChapterReward = 29 },
        };
        SubscribeData.UserInfo.Value = new UserInfo { deviceId = DeviceIdentity.Id, subUsers = { [0] = new SubUserInfo { nickname = "Bramblefoot" } } };
        save.PlayDataExt = new PlayDataExt
        {
            FirstPurchase = new FirstPurchaseSaveData { IsPoped = true },
            Tutorial = new TutorialSaveData { Progress = (int)TutorialLesson.Done },
            UnlockGuide = [.. Enum.GetValues<ViewLocale>()],
        };
        Progression.SampleGrowth.AddTo(save);
        Progression.SampleEquipment.AddTo(save);
        save.ItemData!.ShopData.EquipSummon = new EquipSummonSaveData
        {
            At = 140,
            AdvancedFree = EquipmentShopManager.MaxAdvancedFree,
            AdvancedAd = EquipmentShopManager.MaxAdvancedAd,
            HeroAd = EquipmentShopManager.MaxHeroAd,
            AdvancedRemain = EquipmentShopManager.MaxAdvancedGuaranteed,
            HeroRemain = EquipmentShopManager.MaxHeroGuaranteed,
            LegendRemain = EquipmentShopManager.MaxLegendaryGuaranteed,
            LegendSRemain = EquipmentShopManager.MaxLegendarySGuaranteed,
        };
        return save;
    }

    private static BigInteger AmountOf(CurrencyType type) => type switch
    {
        CurrencyType.None => 0,
        CurrencyType.Energy => 38,
        CurrencyType.Gold => 12_430_000,
        CurrencyType.Gem => 3260,
        CurrencyType.EquipStone or CurrencyType.UpgradeStone => 48_600,
        _ => 1 + (int)type * 7 % 23,
    };
}
