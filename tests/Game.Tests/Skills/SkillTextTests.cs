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

        static string With(SkillName skill, StatType stat, float value) =>
            SkillDataTests.With(new SkillData { SkillKey = skill, SkillType = SkillType.Passive }, (stat, value, 0, 0)).GetSkillDescription(1);
    }
}
