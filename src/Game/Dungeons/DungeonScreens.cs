namespace Quorvane.Dungeons;

internal sealed class DungeonScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Dungeon, static () => new PanelDungeon(
            Get<StageManager>(), Get<ItemManager>(), Get<IContentLockManager>(), Get<MineManager>(),
            Get<PvpManager>(), Get<PvpShop>(), Get<RuneDungeonManager>(), Get<RuneDungeonShop>()));
        screens.Add(PopupType.Popup_MineInfo, static () => new PopupMineInfo(Get<MineManager>()));
        screens.Add(PopupType.Popup_BuyMinePass, static () => new PopupBuyMinePass());
        screens.Add(PopupType.Popup_DungeonInfo, static () => new PopupDungeonInfo(Get<StageManager>(), Get<ItemManager>(), Get<INavigationManager>()));
        screens.Add(PopupType.Popup_DungeonClearInfo, static () => new PopupClearDungeonInfo(Get<StageManager>(), Get<ItemManager>()));
        screens.Add(PopupType.Popup_Pvp_Select, static () => new PopupPvpSelect(Get<PvpManager>()));
        screens.Add(PopupType.Popup_Pvp_Record, static () => new PopupPvpRecord(Get<PvpManager>()));
        screens.Add(PopupType.Popup_Pvp_RewardList, static () => new PopupPvpRewardList());
        screens.Add(PopupType.Popup_Content_Shop, static () => new PopupContentShop(Get<PvpShop>(), Get<RuneDungeonShop>()));
        screens.Add(PopupType.Popup_Content_Ranking, static () => new PopupContentRanking());
    }
}
