namespace Quorvane.Events;

/// <summary>The running rush event, those to come, and the coin shop.</summary>
public sealed class PopupRushEventList(RushEventManager rush, RushEventShop shop) : Popup
{
    private IReadOnlyList<EventInstance> _events = [];

    protected override Node Build() => Frame(static () => Lang.K.main_popup_rusheventlist_title,
        Column().Spaced(20).Each(() => _events, ItemRushEventBanner),
        Row(
            CurrencyViewer("coins", CurrencyType.RushEventCoin),
            Button("btnShop", static () => UIManager.Instance.Pop(PopupType.Popup_RushShop), static () => Lang.K.main_popup_rusheventlist_shop)
                .WithIcon("atlas_main_icon_shop").Badged(() => shop.OnIsBadge.CurrentValue).Wide(360)).Spaced(40),
        CloseButton(Close)).EachFrame((_, _) => UpdateEvents());

    protected override void OnOpening() => UpdateEvents();

    /// <summary>One event may end and the next begin while this is open.</summary>
    private void UpdateEvents() => _events = rush.GetBannerEvents();

    private static UIButton ItemRushEventBanner(Func<EventInstance> instance) => Touchable("btn" + instance().Type, () => Enter(instance()),
        EventWidgets.Banner(instance, Label("txtName", () => instance().GetTitle()).Styled(TextStyles.Title).Sized(46)))
        .Guarded().Badged(() => instance().OnIsBadge.CurrentValue);

    private static void Enter(EventInstance instance)
    {
        if (instance.IsActive())
            UIManager.Instance.Pop<PopupRushEvent>(popup => popup.SetEventData(instance));
        else if (instance.IsUpcoming)
            UIManager.Instance.PopToastMessage(instance.Period.IsWaitingToOpen
                ? Lang.K.main_item_rushevent_banner_open_after(EventWidgets.GetLockText(instance))
                : EventWidgets.GetLockText(instance));
    }
}
