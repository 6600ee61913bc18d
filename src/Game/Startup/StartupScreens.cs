namespace Quorvane.Startup;

internal sealed class StartupScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Policy, static () => new Popup_Policy());
        screens.Add(PopupType.Popup_EmailLogin, static () => new Popup_EmailLogin());
    }
}
