namespace Quorvane.Progression;

internal sealed class GrowthScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_StatueInfo, static () => new Popup_StatueInfo());
        screens.Add(PopupType.Popup_StatueResult, static () => new Popup_StatueResult());
    }
}
