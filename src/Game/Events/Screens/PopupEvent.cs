namespace Quorvane.Events;

/// <summary>The running festival: its field, quests, pass and shops, as far as it has them. Parts that are over have no tab.</summary>
public sealed class PopupEvent(EventInstance festival, ItemManager items, INavigationManager navigation) : Popup
{
    private const float TabHeight = 1130;

    private readonly TabButtonGroup _tabs = new();
    private readonly List<EventContent> _contents = [];
    private readonly Dictionary<EventCurrencyType, Node> _counters = festival.Currencies.ToDictionary(
        static currency => currency, static Node (currency) => CurrencyViewer(currency.ToString(), currency).Sharing());

    protected override Node Build()
    {
        Shown += () => RewardFlights.TargetRules.Add(FindCounter);
        Hidden += () => RewardFlights.TargetRules.Remove(FindCounter);
        var panels = Group().Sized(InnerWidth, TabHeight);
        AddTab<Harvest2048Content>(panels, "tabGame", static () => Lang.K.main_popup_event_minigame, static harvest => new Purse(harvest.Charge).Icon,
            static harvest => new Harvest2048BoardView(harvest));
        AddTab<EventDailyQuestContent>(panels, "tabQuest", static () => Lang.K.main_quest_title, static _ => "atlas_main_icon_mainpopupquest",
            quests => new PanelEventQuest(quests, items, navigation, Close));
        AddTab<EventPassContent>(panels, "tabPass", static () => Lang.K.main_pass, static pass => new Purse(pass.Points).Icon,
            static pass => new PanelEventPass(pass));
        AddTab<EventPackageShop>(panels, "tabPackage", static () => Lang.K.main_popup_rushevent_tab_package, static _ => "atlas_main_icon_package",
            static shop => new PanelPackages(() => shop));
        AddTab<EventCurrencyShop>(panels, "tabShop", static () => Lang.K.main_shop, static _ => "atlas_main_icon_shop",
            static shop => new PanelEventShop(shop));
        return Frame(() => festival.GetTitle(),
            Row([.. _counters.Values]).Spaced(12).Wide(InnerWidth),
            _tabs.Sized(InnerWidth, 148),
            panels,
            CloseButton(Close)).EachFrame((_, _) => LeaveEndedTab());
    }

    protected override void OnOpening() => _tabs.Select(_contents.FindIndex(static content => content.IsActive()));

    private Node? FindCounter(ItemBase item) => item is EventCurrencyItem currency ? _counters.GetValueOrDefault(currency.SubType) : null;

    private void AddTab<T>(Node panels, string name, Func<string> text, Func<T, string> icon, Func<T, Node> makePanel) where T : EventContent
    {
        if (festival.GetContent<T>() is not { } content)
            return;
        var index = _contents.Count;
        _contents.Add(content);
        _tabs.Tab(name, text, () => content.OnIsBadge.CurrentValue, new EndedLock(content), icon(content));
        panels.Add(makePanel(content).Filling().ShownWhile(() => _tabs.Selected.Value == index));
    }

    private void LeaveEndedTab()
    {
        if (!IsOpen || _contents[_tabs.Selected.Value].IsActive())
            return;
        festival.CheckActive();
        if (!festival.IsActive())
            UIManager.Instance.PopToastMessage(Lang.K.main_event_over(festival.GetTitle()));
        if (_contents.Exists(static content => content.IsActive()))
            OnOpening();
        else
            Close();
    }

    private sealed class EndedLock(EventContent content) : IButtonLock
    {
        public bool IsVisibleLock() => !content.IsActive();

        public bool IsInteractableLock() => false;

        public string GetLockDescription() => "";
    }
}
