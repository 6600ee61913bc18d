namespace Quorvane.Tests.Skills.Objects;

public sealed class BeamTests
{
    [Theory]
    [InlineData(false, false, new[] { 0 })]
    [InlineData(true, false, new[] { 0, 1, 2 })]
    [InlineData(true, true, new[] { 0, 1 })]
    public void A_beam_ends_at_the_first_fighter_or_at_one_who_blocks_it(bool passesThrough, bool isBlocked, int[] hit)
    {
        using var arena = new SkillField();
        Character[] row = [arena.AddEnemy(0, 4), arena.AddEnemy(0.2f, 7), arena.AddEnemy(0, 10)];
        arena.AddEnemy(2, 5);
        if (passesThrough)
            arena.AddIdleSkill<Laser_1>(arena.Hero);
        if (isBlocked)
            arena.AddIdleSkill<Monster_BlockProjectile>(row[1]);
        var beam = Shoot(arena, row[0]);
        arena.Run(0.1f);
        Assert.Equal(hit.Select(i => row[i]), beam.Enemies);
    }

    [Fact]
    public void A_prism_splits_the_beam_at_the_first_fighter()
    {
        using var arena = new SkillField();
        arena.AddIdleSkill<Laser_2>(arena.Hero, SkillName.None, (StatType.Damage_Mult, 0.5f));
        Character[] fighters = [arena.AddEnemy(0, 4), arena.AddEnemy(3, 7), arena.AddEnemy(-2, 6), arena.AddEnemy(0, 8)];
        var beam = Shoot(arena, fighters[0]);
        var skill = beam.GetSkillController()!;
        arena.Run(0.3f);
        Assert.Equal([100, 50, 50, 0], fighters.Select(fighter => 1000000 - fighter.Stats.CurrentHp.ToFloat()));

        fighters[0].Object.Position = new Vector3(0, 0, -4);
        arena.Battle.Enemies.Clear();
        arena.Run(0.1f);
        Assert.Single(skill.EnumerateAllSkillObjects(), made => made.IsActive);

        arena.Battle.Enemies.AddRange(fighters);
        arena.Run(0.1f);
        Assert.Equal(3, skill.EnumerateAllSkillObjects().Count(made => made.IsActive));
        beam.Object.IsActive = false;
        Assert.DoesNotContain(skill.EnumerateAllSkillObjects(), made => made.IsActive);
    }

    [Fact]
    public void Beams_of_one_skill_take_different_targets()
    {
        using var arena = new SkillField();
        Character[] enemies = [arena.AddEnemy(0, 4), arena.AddEnemy(4, 4), arena.AddEnemy(9, 0)];
        var first = Shoot(arena, null);
        var second = (Laser_Projectile)first.GetSkillController()!.Launch("Laser_Projectile", Vector3.Zero);
        first.SetFireDirection();
        second.SetFireDirection();
        Assert.Equal([enemies[0], enemies[1]], new[] { first.AimedTarget, second.AimedTarget });
    }

    [Fact]
    public void An_enemy_who_enters_a_beam_later_is_hurt_by_each_tick()
    {
        using var arena = new SkillField();
        arena.AddIdleSkill<Laser_1>(arena.Hero);
        var (first, late) = (arena.AddEnemy(0, 4), arena.AddEnemy(5, 8));
        arena.AddIdleSkill<Laser>(arena.Hero, SkillName.None, (StatType.DamageInterval, 0.25f)).Launch("Laser_Projectile", Vector3.Zero, first);
        arena.Run(0.1f);
        late.Object.Position = new Vector3(0, 0, 8);
        arena.Run(4);
        Assert.Equal(16 * 25, 1000000 - late.Stats.CurrentHp.ToFloat());
    }

    [Fact]
    public void Judgment_gathers_light_flares_up_and_fades()
    {
        using var arena = new SkillField();
        arena.AddEnemy(0, 9);
        var skill = arena.AddIdleSkill(arena.Hero, SkillName.JudgmentOfLight,
            data => { (data.Size, data.Duration) = ([2], 0); return data; }, (StatType.CastTime_Flat, 1));
        var beam = skill.Launch("JudgmentOfLight_Projectile", Vector3.Zero);
        arena.Run(0.96f);
        Assert.Empty(skill.Hits);
        arena.Run(0.12f);
        Assert.Single(skill.Hits);
        arena.Run(0.2f);
        Assert.False(beam.Object.IsActive);
    }

    private static Laser_Projectile Shoot(SkillField arena, Character? target) =>
        (Laser_Projectile)arena.AddIdleSkill<Laser>(arena.Hero, SkillName.None, (StatType.DamageInterval, 1)).Launch("Laser_Projectile", Vector3.Zero, target);
}
