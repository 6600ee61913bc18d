namespace Quorvane.Lobby;

/// <summary>Sells energy a few times a day: for an advertisement, or for gems at a rising price.</summary>
public sealed class EnergyShop(EnergyManager energy, ItemManager items, QuestManager quests)
{
    public const int EnergyPerAd = 10;
    public const int EnergyPerPurchase = 15;

    private const int PriceStep = 100;

    public int AdsLeft => energy.GetRemainBuyAd();

    public int GemBuysLeft => energy.GetRemainBuyGem();

    public BigInteger GemPrice => (EnergyManager.MaxBuyGem - GemBuysLeft + 1) * PriceStep;

    public void WatchAd()
    {
        if (AdsLeft < 1)
            return;
        energy.UseRemainAd();
        AdManager.Instance.ShowReward(_ => Grant(EnergyPerAd, ItemTrace.BuyEnergyAd), "get_energy_ad");
    }

    public void BuyWithGems()
    {
        if (GemBuysLeft < 1
            || !items.CheckAmount(CurrencyType.Gem, GemPrice, showNotice: true)
            || !items.Use(CurrencyType.Gem, GemPrice, ActionLogType.Purchase, ActionLogDetailType.Purchase, ItemTrace.BuyEnergy))
            return;
        energy.UseRemainGem();
        Grant(EnergyPerPurchase, ItemTrace.BuyEnergy);
    }

    private void Grant(int amount, ItemTrace trace)
    {
        var granted = items.Add(new CurrencyItem(CurrencyType.Energy, amount), ActionLogType.Purchase, ActionLogDetailType.Acquire, trace, isMerge: true);
        if (granted.Count > 0)
            Notices.Current?.ShowRewards(granted);
        quests.UpdateProgress(QuestType.BuyEnergy, 1);
    }
}
