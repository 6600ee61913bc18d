namespace Quorvane.Tests.Economy;

public class HeroLoadoutTests
{
    [Fact]
    public void A_hero_takes_the_worn_weapon_and_the_strongest_stone_of_each_skill()
    {
        using var game = new EconomySession();
        Main.Instance.Register(new Runes());
        game.Begin();
        var bow = EquipmentKeyHelper.GetEquipKeysByEquipmentType(EquipmentType.Bow).First();
        var ring = EquipmentKeyHelper.GetEquipKeysByEquipmentType(EquipmentType.Ring).First();
        var source = new UserStatSourceData
        {
            EquippedEquipments = [new EquipmentSave { Key = ring }, new EquipmentSave { Key = bow, Tier = Tier.A }],
            EquippedSpiritStones = [Stone(SkillName.Meteor, Tier.A, 100), Stone(SkillName.Meteor, Tier.SSS, 150), Stone(SkillName.Firebolt, Tier.SS, 100)],
        };

        var loadout = HeroLoadouts.Of(source);

        Assert.Equal((bow, SkillName.Arrow, Tier.A), (loadout.WeaponKey, loadout.Weapon, loadout.WeaponTier));
        Assert.Equal([(SkillName.Meteor, 2), (SkillName.Firebolt, 1)], loadout.StoneSkills.Select(stone => (stone.Skill, stone.Level)));
        Assert.Equal(3, Assert.Single(loadout.Modifiers).GetStat(StatType.Damage_Mult));
        Assert.Equal(SkillName.Sword, HeroLoadouts.OfPlayer().Weapon);
    }

    private static SpiritStoneSave Stone(SkillName skill, Tier tier, int value) =>
        new() { Tier = tier, UniqueStat = new SpiritStoneUniqueStatSave { Skill = skill, Value = value } };

    private sealed class Runes : IStatHandler
    {
        public void CalcStat(UserStatSourceData source, ContentStat contentStat)
        {
            contentStat.RuneSkillModifier.Add(new SkillModifier(SkillName.Meteor, [new(StatType.Damage_Mult, 1)]));
            contentStat.MasterySkillModifier.Add(new SkillModifier(SkillName.Meteor, [new(StatType.Damage_Mult, 2)]));
        }
    }
}
