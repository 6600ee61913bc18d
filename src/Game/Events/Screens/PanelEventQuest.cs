using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Events;

/// <summary>The festival's daily quests, open ones first, below the one for completing all; gems buy another round.</summary>
internal sealed class PanelEventQuest : Flow
{
    private readonly EventDailyQuestContent _content;
    private readonly ItemManager _items;
    private readonly INavigationManager _navigation;
    private readonly Action _close;
    private List<EventDailyQuestData> _orderedQuests = [];

    public PanelEventQuest(EventDailyQuestContent content, ItemManager items, INavigationManager navigation, Action close) : base(isRow: false)
    {
        (_content, _items, _navigation, _close) = (content, items, navigation, close);
        this.Spaced(20).Across(Align.Stretch).With(
            Label("txtRemainTime", TimeUtils.GetStringUntilNextDay).Colored(Palette.Muted),
            ContentQuest(() => content.AllCompleteQuest, null).High(RowHeight).Named("allComplete"),
            List("grid", () => _orderedQuests, InnerWidth, RowHeight, quest => ContentQuest(quest, () => GoToContent(quest()))).Sharing(),
            Row(Button("btnReset", AskReset,
                Label(() => $"{Lang.K.main_reset} ({content.ResetRemaining}/{content.ResetDailyLimit})").Styled(TextStyles.Button),
                Price("txtPrice", static () => CurrencyType.Gem, () => content.ResetGemPrice))
                .Guarded().EnabledWhile(() => content.CanReset).Padded(36, 0)).Along(Align.Middle))
            .Bound(() => content.GetQuests().Count(static quest => quest.IsGet()), (_, _) => Sort());
    }

    private Flow ContentQuest(Func<IContentQuest> quest, Action? go) => QuestRow(quest, static quest => quest.GetTitle(),
        ItemRow(() => quest().Reward, RewardSize),
        QuestAction(quest, Claim, go));

    private void Sort() => _orderedQuests = _content.Quests.ClaimableFirst(static _ => 0);

    private void Claim() => ShowRewards(_content.ClaimAllCompleted());

    private void GoToContent(EventDailyQuestData quest)
    {
        _close();
        _navigation.NavigateTo(quest.GotoLocale);
    }

    private void AskReset()
    {
        if (_items.CheckAmount(CurrencyType.Gem, _content.ResetGemPrice, showNotice: true))
            UIManager.Instance.Pop<PopupNotice>(notice => notice.SetData(
                Lang.K.main_popup_event_questreset, Lang.K.main_popup_event_questreset_desc(_content.ResetGemPrice),
                ok: Reset, cancelLabel: Lang.K.main_cancel));
    }

    private void Reset() => _content.TryResetWithGem();
}
