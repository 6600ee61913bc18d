namespace Quorvane.Tests.Skills;

public class HookTests
{
    [Fact]
    public void Skills_strengthen_an_attack_one_after_another()
    {
        using var field = new SkillField();
        var attack = field.AddSkill<Hundred>(field.Hero, Named(SkillName.Burn));
        field.AddSkill<Tenth>(field.Hero, Named(SkillName.Chill));
        field.AddSkill<DerivedTenth>(field.Hero, Named(SkillName.Meteor));

        Assert.Equal(121, attack.FinalizeDamage().ToFloat(), 0.01f);
    }

    [Fact]
    public void A_skill_gained_during_an_event_hears_only_the_next_one()
    {
        using var field = new SkillField();
        var teacher = field.AddSkill<Teacher>(field.Hero, Named(SkillName.Burn));
        teacher.Teach = () => field.AddSkill<Teacher>(field.Hero, Named(SkillName.Chill));

        field.Hero.ActivateWaveUpEffects();
        var pupil = (Teacher)field.Hero.GetSkillController(SkillName.Chill)!;
        Assert.Equal((1, 0), (teacher.Waves, pupil.Waves));

        field.Hero.ActivateWaveUpEffects();
        Assert.Equal((2, 1), (teacher.Waves, pupil.Waves));
    }

    [Fact]
    public void A_sub_skill_adds_its_values_to_its_parent_at_every_level_up()
    {
        using var field = new SkillField(Named(SkillName.Firebolt));
        var parent = field.AddSkill<Plain>(field.Hero, SkillDataTests.WithStats(Named(SkillName.Firebolt), (StatType.Damage, 1, 0, 0)));
        var part = SkillDataTests.WithStats(Named(SkillName.FireCluster), (StatType.Damage, 0.5f, 0, 0));
        part.ParentSkill = SkillName.Firebolt;

        var sub = field.AddSkill<Part>(field.Hero, part);
        Assert.Equal(1.5f, parent.GetSkillStat(StatType.Damage));
        sub.LevelUpSkill(1);
        Assert.Equal(2, parent.GetSkillStat(StatType.Damage));
    }

    [Theory]
    [InlineData(3, false, 2, 5, 3)]
    [InlineData(3, true, 3, 1, 1)]
    [InlineData(-1, false, 50, 5, 55)]
    [InlineData(0, false, 0, 5, 0)]
    public void Stacks_keep_to_their_limit(int limit, bool loops, int present, int added, int expected)
    {
        var effect = new EffectSkill(null!, SkillName.Burn, SkillEffectType.Debuff, SkillEffectName.Debuff_Burn, 1, limit, true)
        {
            Count = present,
            IsLoopCount = loops,
        };
        effect.AddCount(added);
        Assert.Equal(expected, effect.Count);
    }

    [Fact]
    public void An_effect_is_renewed_not_doubled_and_resisted()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 3);
        enemy.Stats.SetBaseStat(StatType.ResistCC, 0.25f);
        var skill = field.AddSkill<Plain>(field.Hero, Named(SkillName.Chill));

        skill.SetEffectSkillFixedDuration(SkillEffectType.Debuff, SkillEffectName.Debuff_Chill, enemy, 10);
        var other = new EffectSkill(field.Hero, SkillName.Chill, SkillEffectType.Debuff, SkillEffectName.Debuff_Chill, 4, 0, false);
        field.Skills.AddSkillEffect(other, enemy, 4, "", 0);
        Assert.Equal(7.5f, Assert.Single(enemy.DebuffList).Duration);

        skill.SetEffectSkillFixedDuration(SkillEffectType.Debuff, SkillEffectName.Debuff_Chill, enemy, 2);
        Assert.Equal(7.5f, Assert.Single(enemy.DebuffList).Duration);
        skill.RemoveEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Chill, enemy);
        Assert.Empty(enemy.DebuffList);
    }

    [Theory]
    [InlineData(3, -5, false, -5)]
    [InlineData(3, 2, false, 3)]
    [InlineData(3, 2, true, 2)]
    public void A_skills_bonus_to_a_stat_only_grows_unless_forced(float present, float given, bool force, float expected)
    {
        using var field = new SkillField();
        field.Skills.AddStat(SkillName.Burn, field.Hero, StatType.Defence, present, false);
        field.Skills.AddStat(SkillName.Burn, field.Hero, StatType.Defence, given, force);
        Assert.Equal(expected, field.Hero.Stats.GetStat(StatType.Defence).ToFloat());
    }

    private static SkillData Named(SkillName name) => new() { SkillKey = name, SkillCategory = SkillCategory.Normal, MaxLevel = 5 };

    private sealed class Plain : SkillController;

    private sealed class Hundred : SkillController
    {
        public override BigNumber GetAttackDamage() => 100;
    }

    private sealed class Part : PassiveSubSkill;

    private class Tenth : SkillController, IStrengthensAttack
    {
        public BigNumber Strengthen(BigNumber damage, SkillData attack) => damage * 1.1f;
    }

    private sealed class DerivedTenth : Tenth;

    private sealed class Teacher : SkillController, IWaveCleared
    {
        public Action? Teach { get; set; }
        public int Waves { get; private set; }

        public void WaveCleared()
        {
            Waves++;
            Teach?.Invoke();
            Teach = null;
        }
    }
}
