using static Quorvane.Economy.QuestWidgets;

namespace Quorvane.Events;

/// <summary>The festival's quests of the day, those to do first, and another round of them for gems.</summary>
internal sealed class PanelEventQuest : Flow
{
    private readonly EventDailyQuestContent _content;
    private readonly Action _close;
    private List<IContentQuest> _ordered = [];

    public PanelEventQuest(EventDailyQuestContent content, Action close) : base(isRow: false)
    {
        (_content, _close) = (content, close);
        this.Spaced(20).Across(Side.Stretch).With(
            Label("txtRemainTime", TimeUtils.GetStringUntilNextDay).Coloured(Palette.Muted),
            List("grid", () => _ordered, Inner, RowHeight, ContentQuest).Sharing().WhenShown(static list => list.Progress = 0),
            Row(Button("btnReset", AskReset,
                Label(() => $"{Lang.K.main_reset} ({content.ResetRemaining}/{content.ResetDailyLimit})").Styled(TextStyles.Button),
                Price("txtPrice", static () => CurrencyType.Gem, () => content.ResetGemPrice)).Guarded().EnabledWhile(() => content.CanReset).Padded(36, 0)).Along(Side.Middle))
            .WhenShown(_ => Sort());
    }

    private Flow ContentQuest(Func<IContentQuest> quest) => QuestRow(quest, static quest => quest.GetTitle(),
        EventWidgets.Rewards(() => quest().Reward, RewardSize),
        QuestAction(quest, () => Claim(quest()), () => Go(quest())));

    private void Sort() => _ordered = [.. _content.Quests.Append<IContentQuest>(_content.AllCompleteQuest).OrderBy(static quest => quest.IsGet())];

    private void Claim(IContentQuest quest)
    {
        ShowRewards(_content.Claim(quest));
        Sort();
    }

    private void Go(IContentQuest quest)
    {
        if (quest is not EventDailyQuestData { GotoLocale: var place })
            return;
        _close();
        GoTo(place);
    }

    private void AskReset()
    {
        if (Main.Instance.Get<ItemManager>()!.CheckAmount(CurrencyType.Gem, _content.ResetGemPrice, showNotice: true))
            UIManager.Instance.Pop<PopupNotice>(notice => notice.SetData(
                Lang.K.main_popup_event_questreset, Lang.K.main_popup_event_questreset_desc(_content.ResetGemPrice), ok: Reset, cancelLabel: Lang.K.main_cancle));
    }

    private void Reset()
    {
        _content.TryResetWithGem();
        Sort();
    }
}
