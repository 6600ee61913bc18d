namespace Quorvane.Core;

/// <summary>The sources of quest progress.</summary>
public enum QuestType
{
    None = -1,
    Login = 0, BuyEnergy, UseEnergy, UseFastBattle, GetFastBattle, DungeonFast, OpenMineTile, GetMineTreasureBox,
    UseMinePortal, SummonEquip,
    BuyCommonShop = 10, ShowAd, ChangeNickname, MakeEquipStone, EquippedEquipStone, DailyQuestClear, HighestStage,
    GetChapterReward, PlayMainGame, UpgradeStatus,
    UpgradeMastery = 20, EquipEquipment, EquipmentLevelUp, CreateStatue, SwordMaster, ArrowMaster, ShieldMaster,
    DaggerMaster, FireMaster, IceMaster,
    LightningMaster = 30, WindMaster, LightMaster, DarkMaster, Fire_Ice_Master, Fire_Lightning_Master, Fire_Wind_Master,
    Fire_Light_Master, Fire_Dark_Master, Ice_Lightning_Master,
    Ice_Wind_Master = 40, Ice_Light_Master, Ice_Dark_Master, Lightning_Wind_Master, Lightning_Light_Master,
    Lightning_Dark_Master, Wind_Light_Master, Wind_Dark_Master, Light_Dark_Master, UseGem,
    OpenHiddenChest = 50, PlayTime, EquipmentUpgrade, ClearChapter, MineLevel, WorkshopLevel, UpgradeLevel, StatueLevel,
    GetSword, GetBow,
    GetShield = 60, GetDagger, GetArmor, GetHelmet, GetGlove, GetRing, GetAmulet, GetSSword, GetSBow, GetSShield,
    GetSDagger = 70, GetSArmor, GetSHelmet, GetSGlove, GetSRing, GetSAmulet, UsePickAxe, EquippedEquipTotalUpgrade,
    ReachCombatLevel, ChallengeModeGetStar,
    CatacombLevel = 80, GoldTempleLevel, ArsenalLevel, RushSummonEquip, RushCreateSpriteStone, RushMine, RushEnergy,
    PlayPvp, ReachPvpTier, PlayRuneDungeon,
    ReachRuneDungeonStage = 90, SummonRune, MinigameSpawnTile, MinigameMerge,
}
