using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

public sealed class TheLobby : IScreenExhibit
{
    public void Open(UIManager screens) => screens.GoPanel(PanelType.Panel_Main);
}
