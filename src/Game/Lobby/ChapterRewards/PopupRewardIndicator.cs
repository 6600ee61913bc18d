namespace Quorvane.Lobby;

/// <summary>Shows in the lobby which chapter reward is waiting, and leads to it.</summary>
public sealed class PopupRewardIndicator : Flow
{
    /// <summary>With more, there is no room for the title.</summary>
    private const int MaxRewardsWithTitle = 2;

    private readonly StageManager _stages;
    private IReadOnlyList<RewardData> _rewards = [];

    public PopupRewardIndicator(StageManager stages) : base(isRow: true)
    {
        _stages = stages;
        this.Bound(() => NextIndex, (_, index) => _rewards = stages.Definitions.GetChapterRewardData(index)?.Rewards ?? [])
            .ShownWhile(CheckClear).With(
                Touchable("btnGoTo", GoTo,
                    Icon("atlas_main_icon_mainpopupchapterreward", 92),
                    Label("txtTitle", () => Lang.K.main_panel_main_getchapterreward).Left().Sharing()
                        .ShownWhile(() => _rewards.Count <= MaxRewardsWithTitle),
                    Row().Spaced(14).Each(() => _rewards, reward => RewardCell(reward, 100, _ => GoTo())))
                    .OnCard().Padded(24, 6).Sharing());
    }

    private int NextIndex => _stages.Record?.LatestChapterReward ?? 0;

    /// <summary>Whether the next reward can be taken.</summary>
    public bool CheckClear() => _stages.CheckChapterReward(NextIndex);

    private void GoTo()
    {
        if (CheckClear())
            UIManager.Instance.Pop(PopupType.Popup_ChapterReward);
    }
}
