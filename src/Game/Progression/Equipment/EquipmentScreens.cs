namespace Quorvane.Progression;

internal sealed class EquipmentScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_EquipmentInfo, static () => new PopupEquipmentInfo(Get<EquipmentManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_EquipmentReset, static () => new PopupEquipmentReset(Get<EquipmentManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_EquipmentUpgrade, static () => new PopupEquipmentUpgrade(Get<EquipmentManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_ArtifactInfo, static () => new PopupArtifactInfo(Get<ArtifactManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_ArtifactSet, static () => new PopupArtifactSet());
        screens.Add(PopupType.Popup_Codex, static () => new PopupCodex(Get<CodexManager>(), Get<EquipmentManager>(), Get<SkillManager>()));
    }
}
