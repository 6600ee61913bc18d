namespace Quorvane.Lobby;

/// <summary>Gives the rewards of two hours in the chapter last cleared at once, for energy or an advertisement.</summary>
public sealed class FastBattles(StageManager stages, ItemManager items, QuestManager quests)
{
    public static int Price => StageManager.GetFastClearPrice();

    /// <summary>How often energy buys one today; freedom from advertisements also frees from this limit.</summary>
    public int Left => AdManager.Instance.HasRemoveAd() ? int.MaxValue : stages.GetStageFastClearCount();

    public int AdsLeft => stages.GetStageFastClearAdCount();

    public bool CanBuy => Left > 0 && items.Get(CurrencyType.Energy) >= Price;

    private int Chapter => Math.Max(0, stages.GetHighestStageChapter() - 1);

    /// <summary>Everything that one may bring.</summary>
    public IReadOnlyList<ItemBase> Preview() => BattleManager.GetSweepRewardsList(Chapter, true, 1);

    public void Buy()
    {
        if (Left < 1)
            Notices.Current?.Toast(Lang.K.main_sweep_sold_out);
        else if (items.CheckAmount(CurrencyType.Energy, Price, showNotice: true)
            && items.Use(CurrencyType.Energy, Price, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.StageFastClear))
        {
            if (!AdManager.Instance.HasRemoveAd())
                stages.UseStageFastClear();
            Fight();
        }
    }

    public void WatchAd()
    {
        if (stages.UseStageFastClearAd())
            AdManager.Instance.ShowReward(_ => Fight(), "fastClearAd");
    }

    private void Fight()
    {
        Notices.Current?.Rewards(items.Add(BattleManager.GetSweepRewardsList(Chapter, false, 1),
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.StageFastClear, isMerge: true));
        quests.UpdateProgress(QuestType.UseFastBattle, 1);
        EventTracker.StageSweep(BattleContents.MainStage, Chapter);
        stages.CheckBadgeStageFastClear();
    }
}
