namespace Quorvane.Lobby;

/// <summary>The lessons of the lobby in their order. A save keeps the number of the running one, and their quests under these names.</summary>
public enum TutorialStep
{
    GetChapterReward,
    UpgradeStatus,
    UpgradeMastery,
    SummonEquip,
    EquipmentLevelUp,
    EquippedEquipStone,
    OpenCatacomb,
    GetFastBattle,
    ChangeNickname,
    OpenMineTile,
    CreateStatue,

    /// <summary>The player knows his way.</summary>
    Done,
}
