/*
 * Registers the dungeon panel and its popups with the screen map. The factories ask for their
 * managers through Get when they run, not when AddTo does, so registration can come before the
 * managers exist.
 */
namespace Quorvane.Contents;

internal sealed class DungeonScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Dungeon, static () => new Panel_Dungeon(
            Get<StageManager>(), Get<ItemManager>(), Get<IContentLockManager>(), Get<MineManager>(), Get<PvpManager>(), Get<PvpShop>(), Get<RuneDungeonManager>(), Get<RuneDungeonShop>()));
        screens.Add(PopupType.Popup_MineInfo, static () => new Popup_MineInfo(Get<MineManager>()));
        screens.Add(PopupType.Popup_BuyMinePass, static () => new Popup_BuyMinePass());
        screens.Add(PopupType.Popup_DungeonInfo, static () => new Popup_DungeonInfo(Get<StageManager>(), Get<ItemManager>()));
        screens.Add(PopupType.Popup_DungeonClearInfo, static () => new Popup_ClearDungeonInfo(Get<StageManager>(), Get<ItemManager>()));
    }

    /// <summary>
    /// The mark only quiets the null check; a manager must be registered before its screen is made.
    /// </summary>
    private static T Get<T>() where T : class, IManager => Main.Instance.Get<T>()!;
}
