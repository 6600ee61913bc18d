namespace Quorvane.Contents;

internal sealed class DungeonScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Dungeon, static () => new Panel_Dungeon(
            Get<StageManager>(), Get<ItemManager>(), Get<IContentLockManager>(), Get<PvpManager>(), Get<PvpShop>()));
        screens.Add(PopupType.Popup_DungeonInfo, static () => new Popup_DungeonInfo(Get<StageManager>(), Get<ItemManager>()));
        screens.Add(PopupType.Popup_DungeonClearInfo, static () => new Popup_ClearDungeonInfo(Get<StageManager>(), Get<ItemManager>()));
    }

    private static T Get<T>() where T : class, IManager => Main.Instance.Get<T>()!;
}
