using Quorvane.Tests.Skills.Catalogue;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Skills;

public class SkillTextTests
{
    [Fact]
    public void Descriptions_show_the_values_of_the_level()
    {
        using var session = new Session(new World());
        Lang.SetLanguage(LanguageCode.En);
        var growth = SkillDataTests.With(
            new SkillData { SkillKey = SkillName.IncreaseAttack_1, SkillType = SkillType.Passive_StatApplyer },
            (StatType.Hp, 0, 0, 0), (StatType.Attack_Mult, 0.15f, 0.05f, 0), (StatType.Max_SkillStack, 3, 0, 0));
        var augment = new SkillData
        {
            SkillKey = SkillName.Firebolt,
            SkillCategory = SkillCategory.Augment,
            SkillTags = [SkillTag.Projectile, SkillTag.DOT],
        };

        Assert.Contains("Damage 500%", With(SkillName.Firebolt, StatType.Damage, 5));
        Assert.Contains("moves 20% slower", With(SkillName.Swamp, StatType.MoveSpeed_Mult, -0.2f));
        Assert.Contains("+5 HP", With(SkillName.Radiance, StatType.Hp, 5));
        Assert.Contains("+15%", growth.GetSkillDescription(0));
        Assert.Contains("+20%", growth.GetSkillDescription(2));
        Assert.EndsWith(" " + Lang.K.main_skill_stack_count(3), growth.GetSkillDescription(1));
        Assert.StartsWith("[Projectile] [Lasting]\n", augment.GetSkillDescription(1));

        Main.Instance.Register(Trial.Definitions);
        Assert.EndsWith("Damage 80%</color>", Of(SkillName.Sword_1));
        Assert.EndsWith("Damage 300%</color>", Of(SkillName.Fire_Ice));
        Assert.EndsWith("Damage +15%</color>", Of(SkillName.ChainLightning_2));
        Assert.Equal("The orb throws half as much ice again.", Of(SkillName.FrozenOrb_1));
        Assert.Equal("Every 4 heals, one bursts out and hurts everyone around for 15% of your health.", Of(SkillName.BloodBurst));
        Assert.Equal("Five lucky coins, and monsters drop 50% more of them.", Of(SkillName.Alchemist));
        Assert.Equal("+150~300%", SkillDataTests.With(new SkillData(), (StatType.Attack_Mult, 1, 1.5f, 0)).GetEquipStoneRangeStatDescription());

        static string Of(SkillName skill) => Trial.Definitions.GetSkill(skill)!.GetSkillDescription(1);

        static string With(SkillName skill, StatType stat, float value) =>
            SkillDataTests.With(new SkillData { SkillKey = skill, SkillType = SkillType.Passive }, (stat, value, 0, 0)).GetSkillDescription(1);
    }

    [Theory]
    [InlineData(SkillName.Sword, true)]
    [InlineData(SkillName.Arrow, false)]
    public void Only_who_strikes_back_himself_is_promised_harder_counters(SkillName weapon, bool isPromised)
    {
        using var trial = new Trial(weapon, new Dictionary<StatType, BigNumber>(), 1);
        Lang.SetLanguage(LanguageCode.En);
        Assert.Equal(isPromised, Trial.Definitions.GetSkill(SkillName.CounterAttack)!.GetSkillDescription(1, 1, trial.Hero).Contains("Counter damage +50%", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(SkillName.FireCluster, "ui_plus")]
    [InlineData(SkillName.EnhancedFire, "atlas_main_stat_Damage_Mult")]
    [InlineData(SkillName.Meteor_1, "ui_star")]
    public void Skills_with_the_same_picture_are_marked_by_what_they_change(SkillName skill, string mark)
    {
        using var stage = new Stage();
        Assert.Equal(mark, SkillIcons.MarkOf(Trial.Definitions.GetSkill(skill)!));
    }

    [Theory]
    [InlineData("AugmentSkills")]
    [InlineData("Equipment_Skills")]
    [InlineData("MonsterSkills")]
    [InlineData("Skills")]
    public void A_share_of_the_health_stands_in_a_sentence(string table)
    {
        using var session = new Session(new World());
        Main.Instance.Register(Trial.Definitions);
        Lang.SetLanguage(LanguageCode.En);
        foreach (var skill in DataLoader.DataLoad<SkillData>($"Data/{table}").Where(static skill => skill.GetSkillStat(StatType.MaxHp_Ratio) is not null))
            Assert.Contains("% ", skill.GetSkillDescription(1).Split('\n')[0], StringComparison.Ordinal);
    }
}
