using Quorvane.Tests.Skills.Objects;

namespace Quorvane.Tests.Skills;

public class SkillObjectTests
{
    [Fact]
    public void A_projectile_spends_its_ricochets_then_its_pierces_then_ends()
    {
        using var field = new SkillField();
        Character[] enemies = [field.AddEnemy(0, 4), field.AddEnemy(6, 4), field.AddEnemy(-6, 4), field.AddEnemy(0, 12)];
        var dart = Launch<Dart>(field, (StatType.Projectile_RicochetCount, 2), (StatType.Projectile_PierceCount, 1));

        var left = new List<(int, int, bool)>();
        foreach (var enemy in enemies)
        {
            Assert.True(dart.HitTarget(enemy));
            Assert.False(dart.HitTarget(enemy));
            left.Add((dart.RicochetCount, dart.PierceCount, dart.Object.IsActive));
        }

        Assert.Equal([(1, 1, true), (0, 1, true), (0, 0, true), (0, 0, false)], left);
    }

    [Fact]
    public void A_ricochet_flies_as_far_again()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 8);
        var dart = Launch<Dart>(field, (StatType.Projectile_RicochetCount, 1));
        dart.Range = 2;
        field.Run(2);
        Assert.True(dart.Object.IsActive);
        field.Run(0.5f);
        Assert.False(dart.Object.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_blocked_projectile_ends_despite_ricochets_and_pierces(bool isGuided)
    {
        using var field = new SkillField();
        var blocker = field.AddEnemy(0, 4);
        field.AddEnemy(6, 4);
        field.AddIdleSkill<Monster_BlockProjectile>(blocker, SkillName.None, (StatType.TriggerChance, 1));
        var dart = Launch<Dart>(field, (StatType.Projectile_RicochetCount, 2), (StatType.Projectile_PierceCount, 1));
        if (isGuided)
            dart.SetGuidedProjectile();
        field.Run(0.12f);
        dart.HitTarget(blocker);
        Assert.False(dart.Object.IsActive);
    }

    [Fact]
    public void A_projectile_flies_hits_and_is_reused()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 4);
        var dart = Launch<Dart>(field);
        field.Run(1);
        Assert.False(dart.Object.IsActive);
        Assert.Equal(1000000 - 100, enemy.Stats.CurrentHp.ToFloat());

        dart.GetSkillController()!.UseSkill(new SkillCast("Thing", TargetFindType.Single_Spread) { IsNoCooltime = true });
        Assert.True(dart.Object.IsActive);
        Assert.Single(dart.GetSkillController()!.EnumerateAllSkillObjects());
    }

    [Fact]
    public void A_guided_projectile_comes_back_until_its_hits_are_spent()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(3, 0);
        var dart = Launch<Dart>(field, (StatType.Projectile_RicochetCount, 1), (StatType.Projectile_PierceCount, 1));
        dart.SetGuidedProjectile();
        field.Run(4);
        Assert.False(dart.Object.IsActive);
        Assert.Equal(3, HitsOf(dart, enemy));
    }

    [Fact]
    public void A_guided_projectile_has_one_effect_per_hit()
    {
        using var field = new SkillField();
        field.AddEnemy(3, 0);
        var dart = Launch<MarkingDart>(field, (StatType.Projectile_PierceCount, 1));
        dart.SetGuidedProjectile();
        field.Run(4);
        Assert.Equal(2, dart.Marks);
    }

    [Fact]
    public void A_guided_projectile_gains_damage_with_each_enemy_it_passes_through()
    {
        using var field = new SkillField();
        field.AddEnemy(3, 0);
        field.AddIdleSkill<EQ_PierceFixedDamage>(field.Hero);
        var dart = Launch<Dart>(field, (StatType.Projectile_PierceCount, 2));
        dart.SetGuidedProjectile();
        field.Run(4);
        Assert.Equal(120, dart.Damage.Damage.ToFloat(), 0.1f);
    }

    [Fact]
    public void A_piercing_guided_projectile_circles_its_last_enemy_for_a_while()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(8, 0);
        var dart = Launch<PiercingDart>(field);
        dart.Speed = 20;
        dart.SetGuidedProjectile();
        field.Run(4);
        Assert.False(dart.Object.IsActive);
        Assert.InRange(HitsOf(dart, enemy), 2, 4);
    }

    [Fact]
    public void A_circling_projectile_flies_on_to_the_next_enemy()
    {
        using var field = new SkillField();
        field.AddEnemy(8, 0);
        var dart = Launch<PiercingDart>(field);
        dart.Speed = 20;
        dart.SetGuidedProjectile();
        field.Run(0.6f);
        var newcomer = field.AddEnemy(8, 6);
        for (var step = 0; step < 60; step++)
        {
            var from = dart.Object.Position;
            field.Run(0.02f);
            Assert.InRange(Flat.Distance(from, dart.Object.Position), 0, 0.6f);
        }
        Assert.True(HitsOf(dart, newcomer) > 0);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_explosion_strikes_everyone_in_reach_once(bool isHeroes)
    {
        using var field = new SkillField();
        var bomber = isHeroes ? field.Hero : field.AddEnemy(0, 1.5f);
        var (near, far) = isHeroes ? (field.AddEnemy(1, 1), field.AddEnemy(9, 9)) : (field.Hero, null);
        var blast = Launch<Blast>(field, bomber);
        field.Run(0.5f);
        Assert.Equal(1, HitsOf(blast, near));
        if (far is not null)
            far.Object.Position = near.Position;
        field.Run(0.15f);
        Assert.True(blast.Object.IsActive);
        Assert.Equal(0, HitsOf(blast, far));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_burning_area_hurts_everyone_inside_at_its_interval(bool isHeroes)
    {
        using var field = new SkillField();
        var burner = isHeroes ? field.Hero : field.AddEnemy(0, 1.5f);
        var victim = isHeroes ? field.AddEnemy(1, 1) : field.Hero;
        var area = Launch<Embers>(field, burner, (StatType.DamageInterval, 0.5f));
        field.Run(1.9f);
        Assert.Equal(4, HitsOf(area, victim));

        victim.Object.Position = new Vector3(50, 0, 50);
        field.Run(1);
        Assert.Equal(4, HitsOf(area, victim));
        Assert.Empty(area.Enemies);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(50)]
    [InlineData(60)]
    [InlineData(144)]
    public void A_burning_area_hurts_as_often_at_any_frame_rate(int frames)
    {
        using var field = new SkillField();
        var victim = field.AddEnemy(1, 1);
        var area = Launch<Embers>(field, field.Hero, (StatType.DamageInterval, 0.3f));
        field.Run(6, 1f / frames);
        Assert.InRange(HitsOf(area, victim), 19, 21);
    }

    [Fact]
    public void A_burning_area_can_grow_hotter()
    {
        using var field = new SkillField();
        var victim = field.AddEnemy(1, 1);
        var area = Launch<Embers>(field, field.Hero, (StatType.DamageInterval, 1));
        area.SkillData.SkillTags.Add(SkillTag.DOT);
        field.Hero.Stats.SetBaseStat(StatType.Sustained_DurationDamage_Mult, 1);
        field.Run(2.5f);
        Assert.Equal(100 + 200 + 300, victim.Stats.LostHp.ToDouble(), 10d);
    }

    [Fact]
    public void Movement_effects_multiply_and_run_out()
    {
        using var field = new SkillField();
        var dart = Launch<Dart>(field);
        dart.ApplyMovementEffect(SkillEffectName.Debuff_Hourglass, 0.5f, 0.5f);
        dart.ApplyMovementEffect(SkillEffectName.Debuff_Hourglass, 0.8f, 0.2f);
        dart.ApplyMovementEffect(SkillEffectName.Debuff_AD_Slow, 0.4f, 0.3f);
        dart.ApplyMovementEffect(SkillEffectName.Debuff_Chill, 0, 0);
        Assert.Equal(0.2f, dart.ScaleMovementDeltaTime(1), 0.001f);
        field.Run(0.4f);
        Assert.Equal(0.5f, dart.ScaleMovementDeltaTime(1), 0.001f);
        field.Run(0.2f);
        Assert.Equal(1, dart.ScaleMovementDeltaTime(1));
    }

    private static int HitsOf(Skill thing, Character? victim) => ((Caster)thing.GetSkillController()!).Hits.Count(hit => hit == victim);

    private static T Launch<T>(SkillField field, params (StatType Stat, float Value)[] lines) where T : Skill, new() =>
        Launch<T>(field, field.Hero, lines);

    private static T Launch<T>(SkillField field, Character owner, params (StatType Stat, float Value)[] lines) where T : Skill, new()
    {
        SkillObjectTemplates.Instance.Add("Thing", new SkillObjectTemplate(() => new T()) { Radius = 2 });
        owner.Stats.SetBaseStat(StatType.Attack, 100);
        var skill = SkillDataTests.WithStats(
            new SkillData { SkillKey = SkillName.Firebolt, SkillCategory = SkillCategory.Normal, Size = [0.5f], Speed = 8, Range = 15, MaxLevel = 1 },
            [(StatType.Damage, 1, 0, 0), .. lines.Select(line => (line.Stat, line.Value, 0f, 0))]);
        if (typeof(T).IsSubclassOf(typeof(ProjectileSkill)))
            skill.SkillTags.Add(SkillTag.Projectile);
        else
            skill.Size = [1];
        var caster = field.AddSkill<Caster>(owner, skill);
        caster.UseSkill(new SkillCast("Thing", TargetFindType.Single_Spread) { IsNoCooltime = true });
        return caster.EnumerateAllSkillObjects().Single().Get<T>()!;
    }

    private sealed class Caster : SkillController, ILandsHit
    {
        public List<Character> Hits { get; } = [];

        public void HitLanded(Character target, DamageInfo damage) => Hits.Add(target);
    }

    private class Dart : ProjectileSkill
    {
        protected override void InitSkillValues()
        {
            base.InitSkillValues();
            SkillSize = 0.1f;
        }
    }

    private sealed class MarkingDart : Dart
    {
        public int Marks { get; private set; }

        protected override void OnHitSuccess(Character enemy) => Marks++;
    }

    private sealed class PiercingDart : Dart
    {
        protected override void InitSkillValues()
        {
            base.InitSkillValues();
            IsPiercingProjectile = true;
        }
    }

    private sealed class Blast : AoeSkill
    {
        public Blast() => InactiveTime = 0.3f;
    }

    private sealed class Embers : AreaDotSkill;
}
