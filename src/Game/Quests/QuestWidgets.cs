namespace Quorvane.Quests;

internal static class QuestWidgets
{
    public const float RowHeight = 156;
    public const float RewardSize = 104;

    /// <summary>A quest's title and progress, between its reward and its button.</summary>
    public static Flow QuestRow<T>(Func<T> quest, Func<T, string> title, Node reward, Node action, Node? progress = null) where T : IQuestData => Row(
        reward,
        Column(
            // The goal is watched because titles may count rounds, and each raises it.
            Label("txtTitle", () => (quest(), quest().IsGet(), quest().GetCurrentGoal()), state => title(state.Item1)).Sized(28).Left(),
            (progress ?? Progress(() => quest())).High(40))
            .Spaced(10).Across(Align.Stretch).Sharing(),
        action).Spaced(24).Padded(22, 14).OnCard();

    public static Node Progress(Func<IQuestData> quest) => Gauge("txtProgress", () => quest().GetProgress(), () => quest().GetCurrentGoal());

    /// <summary>Login quests have no place to go to.</summary>
    public static Node QuestAction(Func<IQuestData> quest, Action claim, Action? goTo) => QuestAction(
        claim, () => quest().IsCompleted() && !quest().IsGet(),
        goTo, () => !quest().IsCompleted() && !quest().IsGet() && quest().Type is not QuestType.Login,
        () => quest().IsGet());

    /// <summary>Claims the reward, leads to where the quest can be done, or shows that the reward was claimed.</summary>
    public static Node QuestAction(Action claim, Func<bool> canClaim, Action? goTo, Func<bool> canGo, Func<bool> isTaken)
    {
        var claimButton = Button("btnGet", claim, static () => Lang.K.main_receive).Primary().As(KeyRole.Gift).Guarded().Filling().ShownWhile(canClaim);
        return Group(
            claimButton,
            goTo is null
                ? null
                : Button("btnGoto", goTo, static () => Lang.K.main_goto).Neutral().Guarded().Filling().ShownWhile(canGo).InsteadOf(claimButton, canGo),
            Icon("ui_check", 64).Centered().Named("completeGroup").ShownWhile(isTaken)).Sized(176, 96);
    }

    /// <summary>Makes a reward's cell claim it while possible; otherwise pressing it explains the reward.</summary>
    public static UIButton Claiming(this UIButton cell, Func<bool> canClaim, Action claim)
    {
        var showInfo = cell.Clicked;
        cell.Clicked = () => (canClaim() ? claim : showInfo)?.Invoke();
        return cell;
    }

    public static void ShowRewards(IReadOnlyList<ItemBase> rewards)
    {
        if (rewards.Count > 0)
            UIManager.Instance.PopGetReward(rewards);
    }

    /// <summary>Claimable first, claimed last.</summary>
    public static List<T> ClaimableFirst<T>(this IEnumerable<T> quests, Func<T, int> order) where T : IQuestData =>
        [.. quests.OrderBy(static quest => quest.IsGet()).ThenByDescending(static quest => quest.IsCompleted()).ThenBy(order)];
}
