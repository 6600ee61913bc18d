namespace Quorvane.Tests.Skills;

public class SkillDataTests
{
    [Theory]
    [InlineData(0, 1, 3f)]
    [InlineData(1, 1, 3f)]
    [InlineData(2, 1, 2f)]
    [InlineData(2, 2, 3f)]
    public void Stats_grow_in_whole_steps(int perLevel, int level, float expected)
    {
        var skill = WithStats(new SkillData(), (StatType.Damage, 2, 1, perLevel));

        Assert.Equal(expected, skill.GetTotalStat(StatType.Damage, level, null));
    }

    [Theory]
    [InlineData(SkillName.Meteor, SkillCategory.Normal, 1, BattleContents.MainStage, 0f, 13f)]
    [InlineData(SkillName.Meteor, SkillCategory.Normal, 0, BattleContents.MainStage, 0f, 10f)]
    [InlineData(SkillName.Meteor, SkillCategory.Normal, 1, BattleContents.PVP, 0f, 8f)]
    [InlineData(SkillName.Sword, SkillCategory.Weapon, 0, BattleContents.MainStage, 0f, 13f)]
    [InlineData(SkillName.Sword, SkillCategory.Weapon, 0, BattleContents.PVP, 0f, 6f)]
    [InlineData(SkillName.Meteor, SkillCategory.Normal, 0, BattleContents.MainStage, 9f, 2.5f)]
    [InlineData(SkillName.Meteor, SkillCategory.Normal, 0, BattleContents.MainStage, -5f, 200f)]
    [InlineData(SkillName.Meteor, SkillCategory.Augment, 1, BattleContents.MainStage, 9f, 10f)]
    public void Cooldown_depends_on_kind_battle_and_speed(
        SkillName name, SkillCategory category, int tier, BattleContents contents, float speed, float expected)
    {
        using var field = new SkillField();
        field.Battle.BattleContents = contents;
        var skill = WithStats(new SkillData { SkillKey = name, SkillCategory = category, Tier = tier, Cooltime = 10 }, (StatType.All_AttackSpeed, speed, 0, 0));

        Assert.Equal(expected, skill.GetSkillCooltime(0, field.Hero), 0.01f);
    }

    [Fact]
    public void Rage_and_size_take_their_own_bonuses()
    {
        using var field = new SkillField();
        field.Hero.Stats.SetBaseStat(StatType.Rage_ReduceRequire, 0.25f);
        field.Hero.Stats.SetBaseStat(StatType.AllSkillSize, 0.5f);
        field.Hero.Stats.SetBaseStat(StatType.SkillSize, 0.25f);
        var ultimate = new SkillData { SkillKey = SkillName.Ult_Tuskel, SkillCategory = SkillCategory.Ultimate, Cooltime = 40 };
        Assert.Equal((30, 3.5f), (ultimate.GetSkillCooltime(1, field.Hero), ultimate.GetSkillSize(2, 1, field.Hero).X));
    }

    [Fact]
    public void Damage_takes_attack_element_penetration_and_lasting_growth()
    {
        using var field = new SkillField();
        var skill = WithStats(
            new SkillData { SkillKey = SkillName.Burn, SkillAttribute = SkillAttribute.Fire, SkillTags = [SkillTag.DOT] },
            (StatType.Damage, 2, 0, 0), (StatType.Fire_AttributeDamage, 0.5f, 0, 0), (StatType.Penetration, 1, 0, 0));
        field.Hero.Stats.SetBaseStat(StatType.Sustained_DurationDamage_Mult, 0.1f);

        Assert.Equal(600, skill.GetSkillDamage(field.Hero, 0, 0).ToFloat(), 0.1f);
        Assert.Equal(1200, skill.GetSkillDamage(field.Hero, 0, 25).ToFloat(), 0.1f);
        Assert.Equal(1, new SkillData().GetSkillDamage(field.Hero, 0, 0));
    }

    [Fact]
    public void Objects_of_a_cast_count_element_and_projectile_bonuses()
    {
        using var field = new SkillField();
        field.Hero.Stats.SetBaseStat(StatType.Ice_SkillCount, 1);
        field.Hero.Stats.SetBaseStat(StatType.Projectile_SkillCount_Flat, 2);
        var shot = new SkillData { SkillAttribute = SkillAttribute.Ice, SkillTags = [SkillTag.Projectile], BaseSkillCount = 1 };
        var nova = new SkillData { SkillAttribute = SkillAttribute.Ice };

        Assert.Equal(4, shot.GetSkillCount(0, field.Hero));
        Assert.Equal(1, nova.GetSkillCount(0, field.Hero));
    }

    [Fact]
    public void Only_modular_skills_carry_their_parents_name()
    {
        var modular = new SkillData { SkillKey = SkillName.MOD_Spd_0, SkillType = SkillType.Modular };
        Assert.Equal("MOD_Spd_0", modular.GetSkillKey());
        modular.ParentSkill = SkillName.Sword;
        Assert.Equal("Sword_MOD_Spd_0", modular.GetSkillKey());
        Assert.Equal("Sword_3", new SkillData { SkillKey = SkillName.Sword_3, ParentSkill = SkillName.Sword }.GetSkillKey());
    }

    internal static SkillData WithStats(SkillData skill, params (StatType Stat, float Base, float Increase, int PerLevel)[] lines)
    {
        skill.Stats = Array.ConvertAll(lines, line => new SkillData.SkillDataStats
        {
            StatType = line.Stat,
            BaseStat = line.Base,
            StatIncrease = line.Increase,
            IncreasePerLevel = line.PerLevel,
        });
        return skill;
    }
}
