namespace Quorvane.Lobby;

/// <summary>The lobby's lessons in order. Saves store the number of the running one, and the quests by these names.</summary>
public enum TutorialLesson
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
    Done,
}
