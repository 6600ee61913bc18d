namespace Quorvane.Registry;

public static class QuestTypeExtension
{
    /// <summary>What the quest asks for, including its subtype.</summary>
    public static string GetQuestName(this QuestType type, int subType, params object?[] values) =>
        Lang.GetStringFromKey(subType < 0 ? $"quest_{type}" : $"quest_{type}_{subType}", values);

    /// <summary>Where the quest's button leads.</summary>
    public static ViewLocale GetGotoViewLocale(this QuestType type) => type switch
    {
        QuestType.ChangeNickname => ViewLocale.MainPopupSetting,
        QuestType.BuyEnergy => ViewLocale.MainPopupBuyEnergy,
        QuestType.DailyQuestClear => ViewLocale.MainPopupQuest,
        QuestType.MinigameSpawnTile or QuestType.MinigameMerge => ViewLocale.MainEventChuseok2026,
        QuestType.UseEnergy or QuestType.HighestStage or QuestType.PlayMainGame
            or QuestType.ClearChapter or QuestType.ReachCombatLevel => ViewLocale.MainBattle,
        QuestType.UseFastBattle or QuestType.GetFastBattle => ViewLocale.MainPopupFastClear,
        QuestType.GetChapterReward => ViewLocale.MainPopupChapterReward,
        QuestType.ChallengeModeGetStar => ViewLocale.MainPopupChallenge,
        QuestType.MakeEquipStone or QuestType.EquippedEquipStone or QuestType.WorkshopLevel => ViewLocale.CharacterWorkshop,
        QuestType.SummonEquip or QuestType.UseGem or >= QuestType.GetSword and <= QuestType.GetSAmulet
            or QuestType.RushSummonEquip => ViewLocale.Shop,
        QuestType.BuyCommonShop => ViewLocale.ShopCommon,
        QuestType.EquipEquipment or QuestType.EquipmentLevelUp or QuestType.EquipmentUpgrade
            or QuestType.EquippedEquipTotalUpgrade => ViewLocale.Character,
        QuestType.SummonRune => ViewLocale.CharacterRune,
        QuestType.UpgradeStatus or QuestType.UpgradeLevel => ViewLocale.Upgrade,
        QuestType.UpgradeMastery => ViewLocale.UpgradeCharacteristic,
        QuestType.CreateStatue or QuestType.StatueLevel => ViewLocale.UpgradeStatue,
        QuestType.DungeonFast => ViewLocale.Dungeon,
        QuestType.OpenMineTile or QuestType.GetMineTreasureBox
            or QuestType.UsePickAxe or QuestType.RushMine => ViewLocale.DungeonMine,
        QuestType.PlayPvp or QuestType.ReachPvpTier => ViewLocale.DungeonPVP,
        QuestType.PlayRuneDungeon or QuestType.ReachRuneDungeonStage => ViewLocale.DungeonRune,
        _ => Dungeon.Find(type)?.Locale ?? ViewLocale.Main,
    };
}
