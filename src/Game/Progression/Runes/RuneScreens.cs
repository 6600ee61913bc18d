namespace Quorvane.Progression;

internal sealed class RuneScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Relic, static () => new PopupRelic(Get<RelicManager>(), Get<ItemManager>(), Get<SkillManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_RuneInfo, static () => new PopupRuneInfo(Get<RuneManager>(), Get<SkillManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_RuneStatus, static () => new PopupRuneStatus(Get<RuneManager>()));
        screens.Add(PopupType.Popup_RuneChanceInfo, static () => new PopupRuneChanceInfo(Get<RuneManager>(), Get<RuneExcavationManager>()));
    }
}
