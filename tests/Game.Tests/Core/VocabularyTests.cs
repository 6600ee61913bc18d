namespace Quorvane.Tests.Core;

public class VocabularyTests
{
    [Fact]
    public void Stored_values_stay_where_they_are()
    {
        Assert.Equal(
            [85, 145, 93, 219, 560, 69, 110, 499, 71],
            [
                (int)CurrencyType.RareRelicStone, (int)ItemTrace.MinigameDicePackageShop, (int)QuestType.MinigameMerge,
                (int)StatType.ObjectDamage, (int)SkillName.BatteringRam, (int)SkillEffectName.Debuff_Hourglass,
                (int)PopupType.Popup_Relic, (int)ViewLocale.DungeonTrainingIsland, (int)RuneKey.SkillAggregation,
            ]);
        Assert.False(Enum.IsDefined((EventCurrencyType)1));
    }

    /// <summary>Their keys are built at run time, so the compiler can't find a missing one.</summary>
    [Fact]
    public void Everything_held_or_fought_with_has_a_name()
    {
        using var session = new Session(new World());
        Lang.SetLanguage(LanguageCode.En);
        string[] names =
        [
            // No rune raises total defense or penetration.
            .. Enum.GetValues<StatType>().Except([StatType.None, StatType.Rune_Defence_Mult, StatType.Rune_Penetration_Mult])
                .Select(static stat => stat.GetStatName()),
            .. Enum.GetValues<CurrencyType>().Except([CurrencyType.None]).Select(static currency => currency.GetName()),
            .. Enum.GetValues<AbilityType>().Select(static ability => ability.GetAbilityName()),
            .. Enum.GetValues<MonsterKey>().Except([MonsterKey.None]).Select(static monster => monster.GetMonsterName()),
        ];
        Assert.DoesNotContain(names, static name => name.StartsWith("###"));
    }

    [Fact]
    public void Every_currency_has_a_tier()
    {
        Assert.All(Enum.GetValues<CurrencyType>(), currency => Assert.Equal(currency is CurrencyType.None, currency.GetTier() is Tier.None));
        Assert.Throws<ArgumentOutOfRangeException>(() => ((CurrencyType)999).GetTier());
    }

    [Fact]
    public void Tickets_and_boxes_are_told_apart()
    {
        Assert.True(CurrencyType.EquipSelectionTicketS.IsSelectionTicket());
        Assert.True(CurrencyType.RuneSelectBox_SS.IsSelectionTicket());
        Assert.False(CurrencyType.RuneRandomBox_D.IsSelectionTicket());
        Assert.False(CurrencyType.Artifact_RandomBoxSS.IsSelectionTicket());
        Assert.Equal(EquipmentType.Amulet, CurrencyType.AmuletSummonTicketA.GetSummonEquipmentType());
        Assert.Equal(EquipmentType.Helmet, CurrencyType.HelmetSuperiorSummonTicketA.GetSummonEquipmentType());
        Assert.Equal(EquipmentType.None, CurrencyType.PvpCoin.GetSummonEquipmentType());
    }

    [Theory]
    [InlineData(StatType.Attack, StatType.Attack_Mult, StatType.Attack)]
    [InlineData(StatType.Attack_Mult, StatType.Attack_Mult, StatType.Attack)]
    [InlineData(StatType.CritChance, StatType.None, StatType.CritChance)]
    [InlineData(StatType.Shield_Damage_Mult, StatType.Shield_Damage_Mult, StatType.Shield_Damage)]
    [InlineData(StatType.Sword_Damage_Mult, StatType.Sword_Damage_Mult, StatType.Sword_Damage_Mult)]
    [InlineData(StatType.Skill_MultistrikeChance, StatType.None, StatType.Skill_MultistrikeChance)]
    public void Stats_and_their_multipliers_find_each_other(StatType stat, StatType mult, StatType basic) =>
        Assert.Equal((mult, basic), (stat.ConvertBaseEnumToMult(), stat.ConvertMultEnumToBase()));

    [Fact]
    public void Equipment_keys_tell_their_kind()
    {
        const EquipmentKey twoSlots = EquipmentKey.WeaponSlot | EquipmentKey.ArmorSlot | (EquipmentKey)1;

        Assert.Equal((EquipmentSlotType.None, EquipmentType.None, true), (twoSlots.GetSlotType(), twoSlots.GetEquipmentType(), twoSlots.IsEquipment()));
        Assert.Equal((false, true), (EquipmentKey.WeaponPromotion.IsEquipment(), EquipmentKey.WeaponPromotion.IsPromotion()));
        Assert.Equal(EquipmentKey.RingPromotion, EquipmentKey.Ring_Superior_2.GetPromotionInEquipmentKey());
        Assert.Equal(
            [EquipmentType.Sword, EquipmentType.Bow, EquipmentType.Shield, EquipmentType.Dagger],
            EquipmentKeyHelper.GetEquipTypes(EquipmentKey.WeaponSlot, isSuperior: true).Select(key => key.GetEquipmentType()).Distinct());
    }

    [Fact]
    public void Places_lead_to_their_screens()
    {
        Assert.Equal(PopupType.Popup_Event, ViewLocale.MainEventChuseok2026.GetPopupType());
        Assert.Equal(PopupType.None, ViewLocale.None.GetPopupType());
        Assert.Throws<ArgumentOutOfRangeException>(() => ViewLocale.DungeonRune.GetPopupType());
    }

    [Theory]
    [InlineData("#FF7500", 0xFFFF7500)]
    [InlineData("#FF750080", 0x80FF7500)]
    [InlineData("orange", 0xFFFFFFFF)]
    public void Colors_are_read_or_white(string html, uint argb) => Assert.Equal(argb, (uint)TierExtensions.ParseColor(html));
}
