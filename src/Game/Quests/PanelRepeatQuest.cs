using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Quests;

/// <summary>Quests that restart with a higher goal when done, as long as there is one. Claiming one reward claims all.</summary>
internal sealed class PanelRepeatQuest : Node
{
    private readonly RepeatQuestManager _quests;
    private List<BasicQuestData> _sortedQuests = [];

    public PanelRepeatQuest(RepeatQuestManager quests)
    {
        _quests = quests;
        this.With(List("grid", () => _sortedQuests, InnerWidth, RowHeight, ItemRepeatQuest).Filling())
            .RefreshedBy(quests.OnRefresh, () => _sortedQuests = quests.QuestDataTable
                .Where(static quest => !quest.IsGet() && !quest.IsOutOfReach()).ClaimableFirst(static quest => quest.Order));
    }

    private Flow ItemRepeatQuest(Func<BasicQuestData> quest)
    {
        RewardData? reward = null;
        return QuestRow(quest, TitleOf,
            RewardCell(() => reward, RewardSize).Bound(() => (quest(), quest().GetRemainClearCount(), quest().TotalGet),
                (_, state) => reward = RepeatQuestManager.GetRewards(state.Item1).FirstOrDefault()),
            QuestAction(quest, () => ShowRewards(_quests.ClaimAllCompleted()), goTo: null), Rounds(quest));
    }

    /// <summary>For several completed rounds, shows how many can be claimed.</summary>
    private static Node Rounds(Func<BasicQuestData> quest) => Group(
        Progress(quest).Filling().ShownWhile(() => quest().GetRemainClearCount() < 2),
        Label("txtRounds", () => quest().GetRemainClearCount(), static rounds => Lang.K.main_quest_rounds(rounds))
            .Sized(26).Colored(Palette.Good).Left().Filling().ShownWhile(() => quest().GetRemainClearCount() > 1));

    private static string TitleOf(BasicQuestData quest) => quest.MaxCompleteCount > 0
        ? $"{quest.GetTitle()} ({quest.TotalGet}/{quest.MaxCompleteCount})"
        : quest.GetTitle();
}
