namespace Quorvane.Quests;

/// <summary>The daily quests, and those that last as long as the account.</summary>
public sealed class PopupQuest(DailyQuestManager daily, RepeatQuestManager repeat, IContentLockManager locks, INavigationManager navigation) : Popup
{
    private const float TabHeight = 1290;

    private readonly TabButtonGroup _tabs = new();

    protected override Node Build()
    {
        _tabs.Tab("tabDaily", static () => Lang.K.main_popup_quest_daily, () => daily.OnIsBadge.CurrentValue)
            .Tab("tabRepeat", static () => Lang.K.main_popup_quest_repeat, () => repeat.OnIsBadge.CurrentValue);
        return Frame(static () => Lang.K.main_quest_title,
            _tabs.Sized(InnerWidth, 112),
            Group(
                new PanelDailyQuest(daily, locks, navigation).Filling().ShownWhile(() => _tabs.Selected.Value == 0),
                new PanelRepeatQuest(repeat).Filling().ShownWhile(() => _tabs.Selected.Value == 1)).Sized(InnerWidth, TabHeight),
            CloseButton(Close));
    }

    protected override void OnOpening() => _tabs.SelectBadged();
}
