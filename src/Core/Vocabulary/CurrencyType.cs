namespace Quorvane.Core;

/// <summary>Stackable items and balances.</summary>
public enum CurrencyType
{
    None = -1,
    Energy = 0, Gold, Gold_2Hour, Gold_8Hour, Gold_24Hour, Gem, InAppPoint,

    /// <summary>Spirit shards. The workshop makes spirit stones of them: <see cref="ItemType.EquipStone"/>.</summary>
    EquipStone,

    EquipStone_2Hour, EquipStone_8Hour,
    EquipStone_24Hour = 10, MinePickaxe, UpgradeStone, UpgradeStone_2Hour, UpgradeStone_8Hour, UpgradeStone_24Hour,
    EquipmentRecipe, ExpPotion, TierUpPotion, EquipCommonKey,
    EquipGoldenKey = 20, EquipLegendaryKey, CatacombTicket, CoOpTicket, TrainingTicket, GoldTempleTicket, ArsenalTicket,
    PvpTicket, RuneDungeonTicket, StatueStone,
    StatueRuneStone = 30, MasteryPotion, ArtifactUpgradeStone, Event7DayQuestPoint, WeaponSelectionTicketA,
    EquipSelectionTicketA, EquipSelectionTicketS, EquipSummonTicketA, EquipSummonTicketS, RandomRewardBox,
    RushEventCoin = 40, SwordSummonTicketA, BowSummonTicketA, ShieldSummonTicketA, DaggerSummonTicketA,
    HelmetSummonTicketA, ArmorSummonTicketA, GlovesSummonTicketA, RingSummonTicketA, AmuletSummonTicketA,
    SwordSuperiorSummonTicketA = 50, BowSuperiorSummonTicketA, ShieldSuperiorSummonTicketA, DaggerSuperiorSummonTicketA,
    HelmetSuperiorSummonTicketA, ArmorSuperiorSummonTicketA, GlovesSuperiorSummonTicketA, RingSuperiorSummonTicketA,
    AmuletSuperiorSummonTicketA, PvpCoin,
    EquipmentResetHammer = 60, RuneEssence, RuneMasterPiece_D, RuneMasterPiece_C, RuneMasterPiece_B, RuneMasterPiece_A,
    RuneMasterPiece_S, RuneMasterPiece_SS, RuneSelectBox_D, RuneSelectBox_C,
    RuneSelectBox_B = 70, RuneSelectBox_A, RuneSelectBox_S, RuneSelectBox_SS, RuneRandomBox_D, RuneRandomBox_C,
    RuneRandomBox_B, RuneRandomBox_A, RuneRandomBox_S, RuneRandomBox_SS,
    RunePickaxe = 80, RuneShopCoin, Artifact_SelectBoxSS, Artifact_RandomBoxSS, RelicStone, RareRelicStone,
}
