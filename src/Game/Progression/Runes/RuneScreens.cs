namespace Quorvane.Progression;

internal sealed class RuneScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Relic, static () => new PopupRelic());
        screens.Add(PopupType.Popup_RuneInfo, static () => new PopupRuneInfo());
        screens.Add(PopupType.Popup_RuneStatus, static () => new PopupRuneStatus());
        screens.Add(PopupType.Popup_RuneChanceInfo, static () => new PopupRuneChanceInfo());
    }
}
