using System.Text.RegularExpressions;
using Quorvane.Tests.Skills.Catalogue;

namespace Quorvane.Tests.Skills;

public partial class SkillTextTests
{
    [Fact]
    public void Descriptions_show_the_values_of_the_level()
    {
        using var session = new Session(new World());
        Main.Instance.Register(Trial.GameSkills);
        Lang.SetLanguage(LanguageCode.En);
        var growth = SkillDataTests.WithStats(
            new SkillData { SkillKey = SkillName.IncreaseAttack_1, SkillType = SkillType.Passive_StatApplyer },
            (StatType.Hp, 0, 0, 0), (StatType.Attack_Mult, 0.15f, 0.05f, 0));

        Assert.Equal("Attack +15%", growth.GetSkillDescription(0));
        Assert.Equal("Attack +20%", growth.GetSkillDescription(2));
        Assert.StartsWith("[Area]\n", Of(SkillName.GiantPower));
        Assert.EndsWith("500% damage every 3s", Of(SkillName.Firebolt));
        Assert.EndsWith("4× 1200% damage every 11.7s", Of(SkillName.Meteor));
        Assert.EndsWith("300% damage a second for 4s, every 6s", Of(SkillName.BurningGround));
        Assert.Contains("moves 20% slower", Of(SkillName.Swamp));

        static string Of(SkillName skill) => StripMarkup(Trial.GameSkills.GetSkill(skill)!.GetSkillDescription(1));
    }

    /// <summary>A text without its markup.</summary>
    internal static string StripMarkup(string text) => Markup().Replace(text, "");

    [GeneratedRegex("<[^>]+>")]
    private static partial Regex Markup();

    [Theory]
    [InlineData(SkillName.Sword, true)]
    [InlineData(SkillName.Arrow, false)]
    public void Only_weapons_that_counter_are_promised_stronger_counters(SkillName weapon, bool isPromised)
    {
        using var trial = new Trial(weapon, new Dictionary<StatType, BigNumber>(), 1);
        Lang.SetLanguage(LanguageCode.En);
        Assert.Equal(isPromised, Trial.GameSkills.GetSkill(SkillName.CounterAttack)!.GetSkillDescription(1, reader: trial.Hero)
            .Contains("Counter damage +50%", StringComparison.Ordinal));
    }

    [Fact]
    public void A_card_already_learned_shows_what_one_more_adds()
    {
        using var fight = new CardFight(SkillName.IncreaseAttack_2);
        fight.LearnCard();
        Assert.Equal("Attack +15%", fight.Row.GetSkillDescription(1, reader: fight.Hero));
        Assert.Equal("Attack +15%", fight.Row.GetSkillDescription(2, reader: fight.Hero));
        Assert.Equal("Attack +30%", fight.Row.GetSkillDescription(2));
    }

    /// <summary>Two of them do, beside a skill that takes a third of all objects away.</summary>
    [Fact]
    public void An_upgrade_that_adds_no_object_yet_says_so()
    {
        using var fight = new SkillFight();
        Main.Instance.Register(fight.Battle.SkillManager);
        fight.Learn(SkillName.Firebolt);
        fight.Learn(SkillName.SkillAggregation);
        var card = fight.Battle.SkillManager.GetSkill(SkillName.MOD_AddProj_0)!;
        card.ParentSkill = SkillName.Firebolt;
        Assert.Contains("(1 > 1)", card.GetSkillDescription(1, reader: fight.Hero), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(SkillName.FireCluster, "ui_plus")]
    [InlineData(SkillName.EnhancedFire, "atlas_main_stat_Damage_Mult")]
    [InlineData(SkillName.Meteor_1, "ui_star")]
    public void Skills_with_the_same_picture_are_marked_by_what_they_change(SkillName skill, string mark)
    {
        using var stage = new Stage();
        Assert.Equal(mark, SkillIcons.MarkOf(Trial.GameSkills.GetSkill(skill)!));
    }

    [Theory]
    [InlineData("AugmentSkills")]
    [InlineData("Equipment_Skills")]
    [InlineData("MonsterSkills")]
    [InlineData("Skills")]
    public void A_share_of_health_is_explained_in_words(string table)
    {
        using var session = new Session(new World());
        Main.Instance.Register(Trial.GameSkills);
        Lang.SetLanguage(LanguageCode.En);
        foreach (var skill in DataLoader.DataLoad<SkillData>($"Data/{table}").Where(static skill => skill.GetSkillStat(StatType.MaxHp_Ratio) is not null))
            Assert.Contains("% ", StripMarkup(skill.GetSkillDescription(1)).Split('\n')[0], StringComparison.Ordinal);
    }
}
