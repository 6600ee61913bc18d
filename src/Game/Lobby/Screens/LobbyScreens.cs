using Quorvane.Startup;

namespace Quorvane.Lobby;

internal sealed class LobbyScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Main, static () => new Panel_Main(static chapter => GameManager.Instance!.SetGame(BattleContents.MainStage, chapter)));
        screens.Add(PopupType.Popup_Status, static () => new Popup_Status());
    }
}
