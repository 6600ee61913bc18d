using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Quests;

public sealed class PopupContentQuest : Popup
{
    private ViewLocale _content;
    private IContentQuestHandler? _handler;
    private IReadOnlyList<IContentQuest> _quests = [];
    private IDisposable? _subscription;

    public void InitQuest(ViewLocale content, IContentQuestHandler handler) => (_content, _handler) = (content, handler);

    protected override Node Build() => Frame(() => _content.GetName(),
        Label("txtTimer", () => (long)(_handler?.GetResetRemainTime().TotalSeconds ?? 0),
            static seconds => seconds > 0 ? Lang.K.main_end_remain_time(TimeUtils.ConvertTimeString(seconds: seconds)) : "").Colored(Palette.Muted),
        List("grid", () => _quests, InnerWidth, RowHeight, ContentQuest).UpTo(1060).Wide(InnerWidth),
        CloseButton(Close));

    protected override void OnOpening()
    {
        _subscription?.Dispose();
        _subscription = _handler?.OnRefresh.Subscribe(_ => Refresh());
        Refresh();
    }

    protected override void OnClosed() => _subscription?.Dispose();

    private void Refresh() => _quests = _handler?.GetSortedQuests() ?? [];

    private Flow ContentQuest(Func<IContentQuest> quest) => QuestRow(quest, static quest => quest.GetTitle(),
        ItemRow(() => quest().Reward, RewardSize),
        QuestAction(quest, () => ShowRewards(_handler!.ClaimAllCompleted()), Close));
}
