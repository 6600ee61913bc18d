namespace Quorvane.Progression;

internal sealed class GrowthScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Character, static () => new PanelCharacter());
        screens.Add(PanelType.Panel_Upgrade, static () => new Panel_Upgrade());
        screens.Add(PopupType.Popup_PreviewUpgrade, static () => new Popup_PreviewUpgrade(Main.Instance.Get<UpgradeManager>()!));
        screens.Add(PopupType.Popup_TierUpResult, static () => new Popup_TierUpResult(Main.Instance.Get<UpgradeManager>()!));
        screens.Add(PopupType.Popup_GetAbility, static () => new Popup_GetAbility(Main.Instance.Get<AbilityManager>()!));
        screens.Add(PopupType.Popup_StatueInfo, static () => new Popup_StatueInfo());
        screens.Add(PopupType.Popup_StatueResult, static () => new Popup_StatueResult());
        screens.Add(PopupType.Popup_EquipStoneInfo, static () => new PopupStoneInfo());
        screens.Add(PopupType.Popup_CreateEquipstone, static () => new Popup_CreateEquipstone());
    }
}
