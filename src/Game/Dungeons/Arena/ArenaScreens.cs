namespace Quorvane.Dungeons;

internal sealed class ArenaScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Pvp_Select, static () => new PopupPvpSelect(Get<PvpManager>()));
        screens.Add(PopupType.Popup_Pvp_Record, static () => new PopupPvpRecord(Get<PvpManager>()));
        screens.Add(PopupType.Popup_Pvp_RewardList, static () => new PopupPvpRewardList());
        screens.Add(PopupType.Popup_Content_Shop, static () => new PopupContentShop(Get<PvpShop>(), Get<RuneDungeonShop>()));
    }
}
