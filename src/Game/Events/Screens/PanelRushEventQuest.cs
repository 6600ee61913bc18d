using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Events;

/// <summary>A rush event's quest steps, unclaimed ones first, below the reward for all of them.</summary>
internal sealed class PanelRushEventQuest : Flow
{
    private readonly Func<EventStepQuestHandler> _quest;
    private readonly INavigationManager _navigation;
    private readonly Action _close;
    private List<int> _sortedSteps = [];

    public PanelRushEventQuest(Func<EventStepQuestHandler> quest, INavigationManager navigation, Action close) : base(isRow: false)
    {
        (_quest, _navigation, _close) = (quest, navigation, close);
        this.Spaced(16).Across(Align.Stretch).With(
            CompleteReward(),
            Label("txtPoints", () => RushPoints.Describe(_quest().Type)).Sized(28).Colored(Palette.Muted),
            List("grid", () => _sortedSteps, InnerWidth, RowHeight, ItemRushEventTask).Sharing())
            .WhenShown(_ => Sort());
    }

    private Flow CompleteReward() => Row(
        ItemRow(() => _quest().CompleteReward, RewardSize),
        Gauge("txtCompleteRound", () => ClaimedSteps, () => _quest().Steps.Count).High(40).Sharing(),
        Group(
            Button("btnGet", ClaimComplete, static () => Lang.K.main_receive)
                .As(KeyRole.Gift).Guarded().Filling().Badged(() => _quest().IsCompleteRewardClaimable)
                .Bound(() => _quest().IsCompleteRewardClaimable, static (button, isReady) => button.Kind = isReady ? ButtonKind.Primary : ButtonKind.NotYet)
                .ShownWhile(() => !_quest().IsCompleteRewardClaimed),
            Icon("ui_check", 64).Centered().Named("completeGroup").ShownWhile(() => _quest().IsCompleteRewardClaimed)).Sized(176, 96))
        .Spaced(24).Padded(22, 18).OnWell();

    private int ClaimedSteps => Enumerable.Range(0, _quest().Steps.Count).Count(_quest().IsStepClaimed);

    private Flow ItemRushEventTask(Func<int> step) => Row(
        ItemRow(() => _quest().Steps[step()].Reward, RewardSize),
        Column(
            Label("txtName", static () => Lang.K.minigame_dice_score_title).Sized(28).Left(),
            Gauge("txtProgress", () => BigInteger.Min(_quest().TotalPoint, GoalOf(step)), () => GoalOf(step)).High(40))
            .Spaced(10).Across(Align.Stretch).Sharing(),
        QuestAction(
            Claim, () => _quest().CanClaim(step()),
            GoToContent, () => !_quest().IsStepCompleted(step()),
            () => _quest().IsStepClaimed(step())))
        .Spaced(24).Padded(22, 14).OnCard();

    private BigInteger GoalOf(Func<int> step) => _quest().Steps[step()].Goal;

    private void Sort() => _sortedSteps = [.. Enumerable.Range(0, _quest().Steps.Count).OrderBy(_quest().IsStepClaimed)];

    private void Claim()
    {
        ShowRewards(_quest().ClaimAllCompleted());
        Sort();
    }

    private void ClaimComplete()
    {
        if (_quest().IsCompleteRewardClaimable)
            ShowRewards(_quest().ClaimCompleteReward());
        else
            UIManager.Instance.PopToastMessage(Lang.K.main_rushevent_quest_cannot_get_complete);
    }

    private void GoToContent()
    {
        _close();
        _navigation.NavigateTo(_quest().Type.GetGotoViewLocale());
    }
}
