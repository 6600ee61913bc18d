namespace Quorvane.Events;

internal sealed class EventScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        foreach (var festival in MainEvent.All.OfType<Festival>())
            screens.AddSharedClass(festival.Popup,
                () => new PopupEvent(Get<EventManager>().GetEventData(festival.Type)!, Get<ItemManager>(), Get<INavigationManager>()));
        screens.Add(PopupType.Popup_EventRanking, static () => new PopupEventRanking());
        screens.Add(PopupType.Popup_Blackjack, static () =>
            new PopupBlackjack(Get<EventManager>().GetEventData(MainEventType.MinigameDiceBlackjack)!, Get<ItemManager>(), Get<CharacterManager>()));
        screens.Add(PopupType.Popup_BlackjackRewardInfo, static () => new PopupBlackjackRewardInfo());
        screens.Add(PopupType.Popup_RushEventList, static () => new PopupRushEventList(Get<RushEventManager>(), Get<RushEventShop>()));
        screens.Add(PopupType.Popup_RushEvent, static () => new PopupRushEvent(Get<INavigationManager>()));
        screens.Add(PopupType.Popup_RushShop, static () => new PopupRushShop(Get<RushEventShop>()));
    }
}
