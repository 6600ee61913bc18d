namespace Quorvane.Progression;

internal sealed class ProgressionScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_StageInfo, static () => new PopupStageInfo(Get<StageManager>().Definitions, Get<SkillManager>()));
        screens.Add(PanelType.Panel_Character, static () => new PanelCharacter());
        screens.Add(PanelType.Panel_Upgrade, static () => new PanelUpgrade());
        screens.Add(PopupType.Popup_PreviewUpgrade, static () => new PopupPreviewUpgrade(Get<UpgradeManager>()));
        screens.Add(PopupType.Popup_TierUpResult, static () => new PopupTierUpResult(Get<UpgradeManager>(), Get<CharacterManager>(), Get<EquipmentManager>()));
        screens.Add(PopupType.Popup_GetAbility, static () => new PopupGetAbility(Get<AbilityManager>(), Get<UpgradeManager>(), Get<RepeatQuestManager>()));
        screens.Add(PopupType.Popup_StatueInfo, static () => new PopupStatueInfo());
        screens.Add(PopupType.Popup_StatueResult, static () => new PopupStatueResult());
        screens.Add(PopupType.Popup_EquipStoneInfo, static () => new PopupStoneInfo(Get<SpiritStoneManager>(), Get<SkillManager>()));
        screens.Add(PopupType.Popup_CreateEquipstone, static () => new PopupCreateEquipStone());
        screens.Add(PopupType.Popup_EquipmentInfo, static () => new PopupEquipmentInfo(Get<EquipmentManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_EquipmentReset, static () => new PopupEquipmentReset(Get<EquipmentManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_EquipmentUpgrade, static () => new PopupEquipmentUpgrade(Get<EquipmentManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_ArtifactInfo, static () => new PopupArtifactInfo(Get<ArtifactManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_ArtifactSet, static () => new PopupArtifactSet());
        screens.Add(PopupType.Popup_Codex, static () => new PopupCodex(Get<CodexManager>(), Get<EquipmentManager>(), Get<SkillManager>()));
        screens.Add(PopupType.Popup_Relic, static () => new PopupRelic(Get<RelicManager>(), Get<ItemManager>(), Get<SkillManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_RuneInfo, static () => new PopupRuneInfo(Get<RuneManager>(), Get<SkillManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_RuneStatus, static () => new PopupRuneStatus(Get<RuneManager>()));
        screens.Add(PopupType.Popup_RuneChanceInfo, static () => new PopupRuneChanceInfo(Get<RuneManager>(), Get<RuneExcavationManager>()));
    }
}
