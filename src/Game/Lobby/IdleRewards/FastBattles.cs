namespace Quorvane.Lobby;

/// <summary>Grants two hours of rewards from the last cleared chapter at once, for energy or an advertisement.</summary>
public sealed class FastBattles(StageManager stages, ItemManager items, QuestManager quests, FastBattleRewards rewards)
{
    private const int MinBattlesToConfirm = 5;

    public static int Price => StageManager.GetFastClearPrice();

    /// <summary>Battles that energy can still buy today. No limit once advertisements are removed.</summary>
    public int RemainingCount => AdManager.Instance.HasRemoveAd() ? int.MaxValue : stages.GetStageFastClearCount();

    public int AdsLeft => stages.GetStageFastClearAdCount();

    /// <summary>As many as the limit and energy allow.</summary>
    public int MaxCount => (int)BigInteger.Min(RemainingCount, items.Get(CurrencyType.Energy) / Price);

    public bool CanBuy => MaxCount > 0;

    private int Chapter => Math.Max(0, stages.GetChaptersWon() - 1);

    /// <summary>Possible rewards of that many battles.</summary>
    public IReadOnlyList<ItemBase> Preview(int count = 1) => rewards.GetSweepRewardsList(Chapter, true, count);

    /// <summary>Asks how many if there is no limit and enough energy for several.</summary>
    public void Buy()
    {
        if (AdManager.Instance.HasRemoveAd() && items.Get(CurrencyType.Energy) >= MinBattlesToConfirm * Price)
            UIManager.Instance.Pop(PopupType.Popup_SweepQuantity);
        else
            Buy(1);
    }

    public bool Buy(int count)
    {
        if (RemainingCount < count)
        {
            Notices.Current?.Toast(Lang.K.main_sweep_sold_out);
            return false;
        }
        if (count < 1 || !items.CheckAmount(CurrencyType.Energy, count * Price, showNotice: true)
            || !items.Use(CurrencyType.Energy, count * Price, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.StageFastClear))
            return false;
        if (!AdManager.Instance.HasRemoveAd())
            stages.UseStageFastClear(count);
        GrantRewards(count);
        return true;
    }

    public void WatchAd()
    {
        if (stages.UseStageFastClearAd())
            AdManager.Instance.ShowReward(_ => GrantRewards(1), "fastClearAd");
    }

    private void GrantRewards(int count)
    {
        var granted = items.Add(rewards.GetSweepRewardsList(Chapter, false, count),
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.StageFastClear, isMerge: true);
        Notices.Current?.ShowRewards(granted);
        quests.UpdateProgress(QuestType.UseFastBattle, count);
        EventTracker.StageSweep(BattleContents.MainStage, Chapter);
        stages.CheckBadgeStageFastClear();
    }
}
