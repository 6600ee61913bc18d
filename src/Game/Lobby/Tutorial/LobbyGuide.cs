namespace Quorvane.Lobby;

/// <summary>Shows a beginner what to do next in the lobby.</summary>
public sealed class LobbyGuide(StageManager stages, UpgradeManager upgrades, ItemManager items, IContentLockManager locks)
{
    private const int LastChapter = 4;

    /// <summary>The control to press, with a word on the first times; none when the player knows his way or does something else.</summary>
    public (string? Control, string Text) GetNext()
    {
        if (stages.GetHighestStageChapter() > LastChapter || UIManager.Instance.GetPopupCount() > 0)
            return (null, "");
        var isHome = UIManager.Instance.GetTopPanel() == PanelType.Panel_Main;
        if (stages.OnIsBadgeChapterReward.CurrentValue && !locks.IsLocked(ViewLocale.MainPopupChapterReward))
            return isHome ? ("btnChapterReward", stages.Record!.LatestChapterReward == 0 ? Lang.K.main_tutorial_get_chapter_reward : "") : (null, "");
        var canUpgrade = !locks.IsLocked(ViewLocale.Upgrade) && items.Get(UpgradeManager.RequireCurrencyType) >= upgrades.GetUpgradeCost();
        if (canUpgrade)
            return isHome ? ("btnUpgrade", upgrades.GetTotalStatLevel() == 0 ? Lang.K.main_tutorial_upgrade_tuskel : "") : (null, "");
        return isHome ? ("btnGameStart", stages.Record!.Wave == 0 ? Lang.K.main_tutorial_start_battle : "") : ("btnMain", "");
    }
}
