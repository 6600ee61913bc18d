namespace Quorvane.Core;

public static class CurrencyTypeExtensions
{
    public static string GetName(this CurrencyType currency) => Lang.GetStringFromKey($"currency_{currency}");

    public static Sprite? GetImage(this CurrencyType currency) => currency switch
    {
        CurrencyType.None => null,
        CurrencyType.Event7DayQuestPoint => ImageUtil.GetSpriteFromAtlas(AtlasType.main, "ItemIcon_Clover_Green"),
        _ => ImageUtil.GetSpriteFromAtlas(AtlasType.main, "atlas_main_icon_" + IconName(currency)),
    };

    public static Tier GetTier(this CurrencyType currency) => currency switch
    {
        CurrencyType.None => Tier.None,

        CurrencyType.Energy or CurrencyType.RuneEssence
            or CurrencyType.RuneMasterPiece_D or CurrencyType.RuneSelectBox_D or CurrencyType.RuneRandomBox_D => Tier.D,

        >= CurrencyType.Gold and <= CurrencyType.Gold_24Hour
            or >= CurrencyType.EquipStone and <= CurrencyType.EquipStone_24Hour
            or CurrencyType.EquipCommonKey or CurrencyType.Event7DayQuestPoint
            or CurrencyType.RuneMasterPiece_C or CurrencyType.RuneSelectBox_C or CurrencyType.RuneRandomBox_C => Tier.C,

        CurrencyType.MinePickaxe or >= CurrencyType.UpgradeStone and <= CurrencyType.ExpPotion
            or CurrencyType.StatueStone or CurrencyType.ArtifactUpgradeStone
            or CurrencyType.RuneMasterPiece_B or CurrencyType.RuneSelectBox_B or CurrencyType.RuneRandomBox_B => Tier.B,

        CurrencyType.EquipGoldenKey or >= CurrencyType.CatacombTicket and <= CurrencyType.RuneDungeonTicket
            or CurrencyType.MasteryPotion or CurrencyType.WeaponSelectionTicketA or CurrencyType.EquipSelectionTicketA
            or CurrencyType.EquipSummonTicketA or CurrencyType.RandomRewardBox
            or >= CurrencyType.SwordSummonTicketA and <= CurrencyType.PvpCoin or CurrencyType.RelicStone
            or CurrencyType.RuneMasterPiece_A or CurrencyType.RuneSelectBox_A or CurrencyType.RuneRandomBox_A => Tier.A,

        CurrencyType.Gem or CurrencyType.TierUpPotion or CurrencyType.EquipLegendaryKey or CurrencyType.StatueRuneStone
            or CurrencyType.EquipSelectionTicketS or CurrencyType.EquipSummonTicketS or CurrencyType.RushEventCoin
            or CurrencyType.RunePickaxe or CurrencyType.RuneShopCoin
            or CurrencyType.RuneMasterPiece_S or CurrencyType.RuneSelectBox_S or CurrencyType.RuneRandomBox_S => Tier.S,

        CurrencyType.InAppPoint or CurrencyType.EquipmentResetHammer or CurrencyType.RareRelicStone
            or CurrencyType.Artifact_SelectBoxSS or CurrencyType.Artifact_RandomBoxSS
            or CurrencyType.RuneMasterPiece_SS or CurrencyType.RuneSelectBox_SS or CurrencyType.RuneRandomBox_SS => Tier.SS,

        _ => throw new ArgumentOutOfRangeException(nameof(currency), currency, null),
    };

    public static bool IsRuneBox(this CurrencyType currency) =>
        currency is >= CurrencyType.RuneSelectBox_D and <= CurrencyType.RuneRandomBox_SS;

    public static bool IsArtifactBox(this CurrencyType currency) =>
        currency is CurrencyType.Artifact_SelectBoxSS or CurrencyType.Artifact_RandomBoxSS;

    public static bool IsRandomBox(this CurrencyType currency) =>
        currency is >= CurrencyType.RuneRandomBox_D and <= CurrencyType.RuneRandomBox_SS or CurrencyType.Artifact_RandomBoxSS;

    public static bool IsSelectionTicket(this CurrencyType currency) =>
        currency is >= CurrencyType.WeaponSelectionTicketA and <= CurrencyType.EquipSelectionTicketS
        || (currency.IsRuneBox() || currency.IsArtifactBox()) && !currency.IsRandomBox();

    public static bool IsEquipmentSummonTicket(this CurrencyType currency) =>
        currency is CurrencyType.EquipSummonTicketA or CurrencyType.EquipSummonTicketS
        || currency.GetSummonEquipmentType() is not EquipmentType.None;

    public static bool IsSuperiorSummonTicket(this CurrencyType currency) =>
        currency is CurrencyType.EquipSummonTicketS
            or >= CurrencyType.SwordSuperiorSummonTicketA and <= CurrencyType.AmuletSuperiorSummonTicketA;

    /// <summary>Both ticket ranges follow the order of the equipment types.</summary>
    public static EquipmentType GetSummonEquipmentType(this CurrencyType currency) => currency switch
    {
        >= CurrencyType.SwordSummonTicketA and <= CurrencyType.AmuletSummonTicketA =>
            EquipmentType.Sword + (uint)(currency - CurrencyType.SwordSummonTicketA),
        >= CurrencyType.SwordSuperiorSummonTicketA and <= CurrencyType.AmuletSuperiorSummonTicketA =>
            EquipmentType.Sword + (uint)(currency - CurrencyType.SwordSuperiorSummonTicketA),
        _ => EquipmentType.None,
    };

    private static string IconName(CurrencyType currency) => currency switch
    {
        CurrencyType.Gold_2Hour or CurrencyType.Gold_8Hour or CurrencyType.Gold_24Hour => "gold",
        CurrencyType.EquipStone_2Hour or CurrencyType.EquipStone_8Hour or CurrencyType.EquipStone_24Hour => "equipstone",
        CurrencyType.UpgradeStone_2Hour or CurrencyType.UpgradeStone_8Hour or CurrencyType.UpgradeStone_24Hour => "upgradestone",
        CurrencyType.WeaponSelectionTicketA => "weaponselectionticket",
        CurrencyType.EquipSelectionTicketA => "equipselectionticket",
        >= CurrencyType.RuneSelectBox_D and <= CurrencyType.RuneSelectBox_SS => "runeselectbox",
        >= CurrencyType.RuneRandomBox_D and <= CurrencyType.RuneRandomBox_SS => "runerandombox",
        CurrencyType.Artifact_SelectBoxSS => "artifact_selectbox",
        CurrencyType.Artifact_RandomBoxSS => "artifact_randombox",
        _ => currency.ToString().ToLowerInvariant(),
    };
}
