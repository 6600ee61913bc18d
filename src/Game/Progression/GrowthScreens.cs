namespace Quorvane.Progression;

internal sealed class GrowthScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_StageInfo, static () => new PopupStageInfo(Get<StageManager>().Stages, Get<SkillManager>()));
        screens.Add(PanelType.Panel_Character, static () => new PanelCharacter());
        screens.Add(PanelType.Panel_Upgrade, static () => new PanelUpgrade());
        screens.Add(PopupType.Popup_PreviewUpgrade, static () => new PopupPreviewUpgrade(Get<UpgradeManager>()));
        screens.Add(PopupType.Popup_TierUpResult, static () => new PopupTierUpResult(Get<UpgradeManager>(), Get<CharacterManager>(), Get<EquipmentManager>()));
        screens.Add(PopupType.Popup_GetAbility, static () => new PopupGetAbility(Get<AbilityManager>()));
        screens.Add(PopupType.Popup_StatueInfo, static () => new PopupStatueInfo());
        screens.Add(PopupType.Popup_StatueResult, static () => new PopupStatueResult());
        screens.Add(PopupType.Popup_EquipStoneInfo, static () => new PopupStoneInfo(Get<SpiritStoneManager>(), Get<SkillManager>()));
        screens.Add(PopupType.Popup_CreateEquipstone, static () => new PopupCreateEquipStone());
    }
}
