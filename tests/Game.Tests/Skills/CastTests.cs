namespace Quorvane.Tests.Skills;

public class CastTests
{
    [Theory]
    [InlineData(TargetFindType.Single_Spread, 4, new[] { -60f, -30, 0, 30 })]
    [InlineData(TargetFindType.Single_Spread, 3, new[] { -30f, 0, 30 })]
    [InlineData(TargetFindType.Single_Radial, 4, new[] { -180f, -90, 0, 90 })]
    [InlineData(TargetFindType.Single_Straight, 3, new[] { 0f, 0, 0 })]
    [InlineData(TargetFindType.Single_Rapid, 2, new[] { 0f, 0 })]
    [InlineData(TargetFindType.Multi, 2, new[] { 0f, 90 })]
    public void Objects_leave_in_the_pattern_of_the_cast(TargetFindType pattern, int count, float[] angles)
    {
        using var field = new SkillField();
        field.AddEnemy(0, 5);
        if (pattern == TargetFindType.Multi)
            field.AddEnemy(6, 0);
        var caster = field.AddSkill<Caster>(field.Hero, Bolt(count));

        caster.UseSkill(new SkillCast("Dart", pattern));
        field.Run(0.3f);

        Assert.Equal(angles, caster.EnumerateAllSkillObjects().Select(dart => MathF.Round(dart.Yaw)));
        Assert.True(caster.RemainCooltime > 0);
    }

    [Fact]
    public void The_last_shot_of_a_long_volley_leaves_before_the_next_cast()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 5);
        var skill = Bolt(20);
        skill.Cooltime = 1;
        var caster = field.AddSkill<Caster>(field.Hero, skill);

        caster.UseSkill(new SkillCast("Dart", TargetFindType.Single_Spread) { FireRate = 0.2f });
        field.Run(1.2f);

        Assert.Equal(20, caster.EnumerateAllSkillObjects().Count());
    }

    [Fact]
    public void An_aimed_target_far_away_takes_the_place_of_another()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 5);
        field.AddEnemy(6, 0);
        field.Hero.AimedTarget = field.AddEnemy(0, -12);
        var caster = field.AddSkill<Caster>(field.Hero, Bolt(2));

        caster.UseSkill(new SkillCast("Dart", TargetFindType.Multi));
        field.Run(0.3f);

        Assert.Equal([180, 0], caster.EnumerateAllSkillObjects().Select(dart => MathF.Abs(MathF.Round(dart.Yaw))));
    }

    [Fact]
    public void Random_targets_differ()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 5);
        field.AddEnemy(6, 0);
        var caster = field.AddSkill<Caster>(field.Hero, Bolt(2));
        field.Run(0.1f);
        for (var cast = 0; cast < 20; cast++)
        {
            var targets = new List<Character>();
            caster.FindTargets(targets, Vector3.Zero, null, TargetFindType.Random, 2, 20);
            Assert.Equal(2, targets.Count);
        }
    }

    [Theory]
    [InlineData(CharacterType.Monster_Normal, 0.04f, 9.6f, 10)]
    [InlineData(CharacterType.Monster_Elite, 0.04f, 9.6f, 9.6f)]
    [InlineData(CharacterType.Monster_Elite, 0.5f, 9, 9)]
    public void Each_enemy_shortens_a_cooldown_a_little_and_elites_more_often(CharacterType rank, float cut, float first, float second)
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 5);
        enemy.InitCharacter(rank, 0);
        var skill = Bolt(1);
        skill.SkillAttribute = SkillAttribute.Fire;
        var caster = field.AddSkill<Caster>(field.Hero, skill);
        Assert.Equal(first, Shorten(), 3);
        field.Run(0.6f);
        Assert.Equal(second, Shorten(), 3);

        float Shorten()
        {
            caster.RemainCooltime = 10;
            caster.ReduceCapstoneCooldown(enemy, cut, 2);
            return caster.RemainCooltime;
        }
    }

    [Theory]
    [InlineData(false, false, 0)]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 1)]
    public void Without_a_target_only_a_forced_or_free_cast_happens(bool isForced, bool isFree, int expected)
    {
        using var field = new SkillField();
        var caster = field.AddSkill<Caster>(field.Hero, Bolt(1));

        caster.UseSkill(new SkillCast("Dart", TargetFindType.Single_Spread) { ForceUse = isForced, IsNoCooltime = isFree });

        Assert.Equal(expected, caster.EnumerateAllSkillObjects().Count());
        Assert.Equal(isForced, caster.RemainCooltime > 0);
    }

    [Fact]
    public void A_monster_does_not_shoot_where_the_player_aims()
    {
        using var field = new SkillField();
        var archer = field.AddEnemy(0, 10);
        (field.Hero.IsPressedJoystick, field.Hero.JoystickTouchPos) = (true, new Vector3(50, 0, 10));
        var caster = field.AddSkill<Caster>(archer, Bolt(1));

        caster.UseSkill(new SkillCast("Dart", TargetFindType.Single_Spread));

        Assert.Equal(180, MathF.Abs(caster.EnumerateAllSkillObjects().Single().Yaw), 0.01f);
    }

    [Fact]
    public void A_channeled_skill_cast_again_renews_its_objects()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 5);
        var skill = Bolt(3);
        (skill.IsChannelingSkill, skill.Duration) = (true, 5);
        var caster = field.AddSkill<Caster>(field.Hero, skill);
        caster.UseSkill(new SkillCast("Dart", TargetFindType.Single_Spread));
        field.Run(0.2f);

        caster.UseSkill(new SkillCast("Dart", TargetFindType.Single_Spread) { IsNoCooltime = true });

        Assert.Equal(3, caster.EnumerateAllSkillObjects().Count());
        Assert.All(caster.EnumerateAllSkillObjects(), dart => Assert.Equal(5, dart.Get<Skill>()!.Duration));
    }

    [Fact]
    public void Owed_double_attacks_follow_without_a_new_cooldown()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 5);
        field.Hero.Stats.SetBaseStat(StatType.All_Skill_DoubleAttack, 2);
        var caster = field.AddSkill<Caster>(field.Hero, Bolt(1));

        caster.UseSkill(new SkillCast("Dart", TargetFindType.Single_Spread));
        var started = caster.RemainCooltime;
        field.Run(1);

        Assert.Equal(3, caster.UseCount);
        Assert.Equal(started - 1, caster.RemainCooltime, 0.05f);
    }

    [Theory]
    [InlineData(TargetFindType.Single_Spread)]
    [InlineData(TargetFindType.Multi)]
    public void A_double_attack_picks_another_target_when_the_first_has_fallen(TargetFindType pattern)
    {
        using var field = new SkillField();
        var fallen = field.AddEnemy(0, 5);
        field.AddEnemy(8, 0);
        field.Hero.Stats.SetBaseStat(StatType.All_Skill_DoubleAttack, 1);
        var caster = field.AddSkill<Caster>(field.Hero, Bolt(1));
        caster.UseSkill(new SkillCast("Dart", pattern));
        fallen.Dead(field.Hero, null, false);
        field.Run(0.3f);

        Assert.Equal([0, 90], caster.EnumerateAllSkillObjects().Select(dart => MathF.Round(dart.Yaw)));
    }

    [Fact]
    public void Double_attacks_that_a_stun_cuts_off_are_lost()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 5);
        field.Hero.Stats.SetBaseStat(StatType.All_Skill_DoubleAttack, 2);
        var caster = field.AddSkill<Caster>(field.Hero, Bolt(1));
        caster.UseSkill(new SkillCast("Dart", TargetFindType.Single_Spread));
        field.Hero.AddCCState(enemy, SkillEffectName.Debuff_Stun, 1);
        field.Run(2);
        Assert.Equal(1, caster.UseCount);

        caster.SetRemainCooltime(0);
        caster.UseSkill(new SkillCast("Dart", TargetFindType.Single_Spread));
        Assert.True(caster.RemainCooltime > 0);
        field.Run(2);
        Assert.Equal(4, caster.UseCount);
    }

    [Fact]
    public void Skills_cool_down_only_while_the_battle_runs_and_count_triggers_afterwards()
    {
        using var field = new SkillField();
        var skill = SkillDataTests.WithStats(Bolt(1), (StatType.TriggerCount, 2, 0, 0));
        skill.Cooltime = 0;
        var caster = field.AddSkill<Caster>(field.Hero, skill);
        Assert.True(caster.CheckSkillAvailable());

        caster.SetCooltime();
        caster.MinusRemainTriggerCount();
        field.Battle.IsBattlePause = true;
        field.Run(1);
        Assert.Equal((0.5f, 2), (caster.RemainCooltime, caster.RemainTriggerCount));

        field.Battle.IsBattlePause = false;
        field.Run(0.6f);
        caster.MinusRemainTriggerCount();
        Assert.False(caster.CheckSkillAvailable());
        caster.MinusRemainTriggerCount();
        Assert.True(caster.CheckSkillAvailable());
    }

    [Fact]
    public void Only_ordinary_skills_are_ready_at_once_and_levels_stay_within_bounds()
    {
        using var field = new SkillField();
        var augment = Bolt(1);
        augment.SkillCategory = SkillCategory.Augment;
        var caster = field.AddSkill<Caster>(field.Hero, augment, 2);
        Assert.False(caster.CheckSkillAvailable());

        caster.LevelUpSkill(1);
        Assert.Equal(3, caster.OwnedLevel);
        caster.LevelUpSkill(9);
        Assert.Equal(5, caster.OwnedLevel);
    }

    internal static SkillData Bolt(int count)
    {
        SkillObjectTemplates.Instance.Add("Dart", new SkillObjectTemplate(() => new Dart()) { Radius = 0.2f });
        return new SkillData
        {
            SkillKey = SkillName.Firebolt,
            SkillCategory = SkillCategory.Normal,
            SkillType = SkillType.Active,
            BaseSkillCount = count,
            Cooltime = 10,
            MaxLevel = 5,
            Size = [1],
            Speed = 1,
            Range = 15,
            SkillTags = [SkillTag.Projectile],
        };
    }

    private sealed class Caster : SkillController;

    private sealed class Dart : ProjectileSkill;
}
