namespace Quorvane.Progression;

internal sealed class EquipmentScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_EquipmentInfo, static () => new PopupEquipmentInfo());
        screens.Add(PopupType.Popup_EquipmentReset, static () => new PopupEquipmentReset());
        screens.Add(PopupType.Popup_EquipmentUpgrade, static () => new PopupEquipmentUpgrade());
        screens.Add(PopupType.Popup_ArtifactInfo, static () => new PopupArtifactInfo());
        screens.Add(PopupType.Popup_ArtifactSet, static () => new PopupArtifactSet());
        screens.Add(PopupType.Popup_Codex, static () => new PopupCodex());
    }
}
