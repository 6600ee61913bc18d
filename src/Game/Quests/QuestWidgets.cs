namespace Quorvane.Quests;

/// <summary>What all lists of quests have in common.</summary>
internal static class QuestWidgets
{
    public const float RowHeight = 156;
    public const float RewardSize = 104;

    /// <summary>A quest with how far it is, between what it gives and what can be done about it.</summary>
    public static Flow QuestRow<T>(Func<T> quest, Func<T, string> title, Node reward, Node action, Node? progress = null) where T : IQuestData => Row(
        reward,
        Column(
            // A title may count the rounds that are done; each of them has raised the goal.
            Label("txtTitle", () => (quest(), quest().IsGet(), quest().GetCurrentGoal()), now => title(now.Item1)).Sized(28).Left(),
            (progress ?? Progress(() => quest())).High(40))
            .Spaced(10).Across(Side.Stretch).Sharing(),
        action).Spaced(24).Padded(22, 14).OnCard();

    public static Node Progress(Func<IQuestData> quest) => Gauge("txtProgress", () => quest().GetProgress(), () => quest().GetCurrentGoal());

    /// <summary>Days pass anywhere, so nothing leads to them.</summary>
    public static Node QuestAction(Func<IQuestData> quest, Action claim, Action? goTo) => QuestAction(
        claim, () => quest().IsCompleted() && !quest().IsGet(),
        goTo, () => !quest().IsCompleted() && !quest().IsGet() && quest().Type is not QuestType.Login,
        () => quest().IsGet());

    /// <summary>Takes the reward of what is done, or leads to where it can be done, or says that the reward was taken.</summary>
    public static Node QuestAction(Action claim, Func<bool> canClaim, Action? goTo, Func<bool> canGo, Func<bool> isTaken)
    {
        var get = Button("btnGet", claim, static () => Lang.K.main_receive).Primary().As(KeyRole.Gift).Guarded().Filling().ShownWhile(canClaim);
        return Group(
            get,
            goTo is null ? null : Button("btnGoto", goTo, static () => Lang.K.main_goto).Neutral().Guarded().Filling().ShownWhile(canGo).InsteadOf(get, canGo),
            Icon("ui_check", 64).Centred().Named("completeGroup").ShownWhile(isTaken)).Sized(176, 96);
    }

    /// <summary>Lets the cell of a reward claim it as soon as that is possible; before and after, it tells about the reward.</summary>
    public static UIButton Claiming(this UIButton cell, Func<bool> canClaim, Action claim)
    {
        var tell = cell.Clicked;
        cell.Clicked = () => (canClaim() ? claim : tell)?.Invoke();
        return cell;
    }

    public static void ShowRewards(IReadOnlyList<ItemBase> rewards)
    {
        if (rewards.Count > 0)
            UIManager.Instance.PopGetReward(rewards);
    }

    /// <summary>What waits first, what is done last.</summary>
    public static List<T> InOrder<T>(this IEnumerable<T> quests, Func<T, int> order) where T : IQuestData =>
        [.. quests.OrderBy(static quest => quest.IsGet()).ThenByDescending(static quest => quest.IsCompleted()).ThenBy(order)];
}
