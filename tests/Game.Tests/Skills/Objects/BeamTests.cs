namespace Quorvane.Tests.Skills.Objects;

public sealed class BeamTests
{
    [Theory]
    [InlineData(false, false, new[] { 0 })]
    [InlineData(true, false, new[] { 0, 1, 2 })]
    [InlineData(true, true, new[] { 0, 1 })]
    public void A_beam_ends_at_the_first_fighter_or_at_one_who_blocks_it(bool passesThrough, bool isBlocked, int[] hit)
    {
        using var field = new SkillField();
        Character[] row = [field.AddEnemy(0, 4), field.AddEnemy(0.2f, 7), field.AddEnemy(0, 10)];
        field.AddEnemy(2, 5);
        if (passesThrough)
            field.AddIdleSkill<Laser_1>(field.Hero);
        if (isBlocked)
            field.AddIdleSkill<Monster_BlockProjectile>(row[1]);
        var beam = Shoot(field, row[0]);
        field.Run(0.1f);
        Assert.Equal(hit.Select(i => row[i]), beam.Enemies);
    }

    [Fact]
    public void A_prism_splits_the_beam_at_the_first_fighter()
    {
        using var field = new SkillField();
        field.AddIdleSkill<Laser_2>(field.Hero, SkillName.None, (StatType.Damage_Mult, 0.5f));
        Character[] fighters = [field.AddEnemy(0, 4), field.AddEnemy(3, 7), field.AddEnemy(-2, 6), field.AddEnemy(0, 8)];
        var beam = Shoot(field, fighters[0]);
        var skill = beam.GetSkillController()!;
        field.Run(0.3f);
        Assert.Equal([100, 50, 50, 0], fighters.Select(fighter => 1000000 - fighter.Stats.CurrentHp.ToFloat()));

        fighters[0].Object.Position = new Vector3(0, 0, -4);
        field.Battle.Enemies.Clear();
        field.Run(0.1f);
        Assert.Single(skill.EnumerateAllSkillObjects(), made => made.IsActive);

        field.Battle.Enemies.AddRange(fighters);
        field.Run(0.1f);
        Assert.Equal(3, skill.EnumerateAllSkillObjects().Count(made => made.IsActive));
        beam.Object.IsActive = false;
        Assert.DoesNotContain(skill.EnumerateAllSkillObjects(), made => made.IsActive);
    }

    [Fact]
    public void The_star_at_the_end_appears_with_the_beam()
    {
        using var field = new SkillField();
        var beam = Shoot(field, field.AddEnemy(0, 4));
        var star = beam.Get<SpriteView>()!;
        Assert.False(star.IsRunning);
        field.Run(0.02f);
        Assert.True(star.IsRunning);
    }

    [Fact]
    public void Beams_of_one_skill_take_different_targets()
    {
        using var field = new SkillField();
        Character[] enemies = [field.AddEnemy(0, 4), field.AddEnemy(4, 4), field.AddEnemy(9, 0)];
        var first = Shoot(field, null);
        var second = (Laser_Projectile)first.GetSkillController()!.Launch("Laser_Projectile", Vector3.Zero);
        first.SetFireDirection();
        second.SetFireDirection();
        Assert.Equal([enemies[0], enemies[1]], new[] { first.AimedTarget, second.AimedTarget });
    }

    [Fact]
    public void An_enemy_who_enters_a_beam_later_is_hurt_by_each_tick()
    {
        using var field = new SkillField();
        field.AddIdleSkill<Laser_1>(field.Hero);
        var (first, late) = (field.AddEnemy(0, 4), field.AddEnemy(5, 8));
        field.AddIdleSkill<Laser>(field.Hero, SkillName.None, (StatType.DamageInterval, 0.25f)).Launch("Laser_Projectile", Vector3.Zero, first);
        field.Run(0.1f);
        late.Object.Position = new Vector3(0, 0, 8);
        field.Run(4);
        Assert.Equal(16 * 25, 1000000 - late.Stats.CurrentHp.ToFloat());
    }

    [Fact]
    public void Judgment_gathers_light_flares_up_and_fades()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 9);
        var skill = field.AddIdleSkill(field.Hero, SkillName.JudgmentOfLight,
            data => { (data.Size, data.Duration) = ([2], 0); return data; }, (StatType.CastTime_Flat, 1));
        var beam = skill.Launch("JudgmentOfLight_Projectile", Vector3.Zero);
        field.Run(0.96f);
        Assert.Empty(skill.Hits);
        field.Run(0.12f);
        Assert.Single(skill.Hits);
        field.Run(0.2f);
        Assert.False(beam.Object.IsActive);
    }

    private static Laser_Projectile Shoot(SkillField field, Character? target) =>
        (Laser_Projectile)field.AddIdleSkill<Laser>(field.Hero, SkillName.None, (StatType.DamageInterval, 1)).Launch("Laser_Projectile", Vector3.Zero, target);
}
