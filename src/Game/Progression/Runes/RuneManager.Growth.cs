namespace Quorvane.Progression;

public sealed partial class RuneManager
{
    public static int GetLevelUpCost(RuneItem rune) => rune.SaveData is null ? 0 : RuneBalance.GetLevelUpCost(rune.Tier, rune.Level);

    /// <summary>Whether spare copies, plus master pieces if allowed, pay for the next level.</summary>
    public bool CheckAvailableLevelUp(RuneItem rune, bool useMasterPiece, bool showNotice)
    {
        if (!rune.IsOwned || rune.IsMaxLevel)
            return false;
        var available = rune.Amount + (useMasterPiece ? itemManager.Get(RuneBalance.GetMasterPiece(rune.Tier)) : 0);
        if (available >= GetLevelUpCost(rune))
            return true;
        if (showNotice)
            Notices.Current?.Toast(Lang.K.main_not_enough_currency);
        return false;
    }

    public bool LevelUp(RuneItem rune, bool useMasterPiece)
    {
        if (!BuyLevel(rune, useMasterPiece))
            return false;
        statManager.ScheduleUpdate();
        CheckBadge();
        return true;
    }

    /// <summary>As far as spare copies go; returns the levels gained.</summary>
    public int LevelUpAll()
    {
        var levels = 0;
        foreach (var rune in _runes.Values)
        {
            while (BuyLevel(rune, useMasterPiece: false))
                levels++;
        }
        if (levels > 0)
        {
            statManager.ScheduleUpdate();
            CheckBadge();
        }
        return levels;
    }

    /// <summary>Only spare copies of a maxed rune.</summary>
    public static bool CanDissolve(RuneItem rune, int count) => rune.IsMaxLevel && count > 0 && rune.Amount >= count;

    public bool Dissolve(RuneItem rune, int count)
    {
        if (!CanDissolve(rune, count))
            return false;
        Dissolve([(rune, count)]);
        return true;
    }

    /// <summary>Returns the essence gained.</summary>
    public BigInteger DissolveAll() => Dissolve([.. _runes.Values.Where(rune => rune.IsMaxLevel && rune.Amount > 0).Select(rune => (rune, rune.Amount))]);

    public bool CraftMasterPiece(Tier tier, int count)
    {
        var price = RuneBalance.GetCraftEssenceCost(tier) * (BigInteger)count;
        if (count <= 0 || !itemManager.CheckAmount(CurrencyType.RuneEssence, price))
            return false;
        itemManager.Use(CurrencyType.RuneEssence, price, ActionLogType.Craft, ActionLogDetailType.Use, ItemTrace.RuneCraft);
        itemManager.Add(RuneBalance.GetMasterPiece(tier), count, ActionLogType.Craft, ActionLogDetailType.Acquire, ItemTrace.RuneCraft);
        CheckBadge();
        return true;
    }

    /// <summary>Spare copies go first.</summary>
    private bool BuyLevel(RuneItem rune, bool useMasterPiece)
    {
        if (!CheckAvailableLevelUp(rune, useMasterPiece, showNotice: false))
            return false;
        var (record, cost) = (rune.SaveData!, GetLevelUpCost(rune));
        var spares = (int)BigInteger.Min(record.Amount, cost);
        if (spares < cost)
            itemManager.Use(RuneBalance.GetMasterPiece(rune.Tier), cost - spares, ActionLogType.Upgrade, ActionLogDetailType.Use, ItemTrace.RuneLevelUp);
        record.Amount -= spares;
        record.use += spares;
        record.mpUse += cost - spares;
        record.Level++;
        return true;
    }

    private BigInteger Dissolve(IReadOnlyCollection<(RuneItem Rune, BigInteger Count)> spares)
    {
        var essence = BigInteger.Zero;
        foreach (var (rune, count) in spares)
        {
            rune.Amount -= count;
            essence += count * RuneBalance.GetDissolveEssence(rune.Tier);
        }
        if (essence > 0)
            itemManager.Add(CurrencyType.RuneEssence, essence, ActionLogType.Sell, ActionLogDetailType.Acquire, ItemTrace.RuneDissolve);
        CheckBadge();
        return essence;
    }
}
