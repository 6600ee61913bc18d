namespace Quorvane.Tests.Skills.Objects;

public sealed class ArrowTests
{
    [Fact]
    public void Thousands_of_arrows_fly_without_allocating_and_are_counted_by_their_bow()
    {
        using var field = new SkillField();
        var bow = field.AddIdleSkill(field.Hero, SkillName.Arrow, data => { (data.Speed, data.Duration) = (1, 0); return data; });
        var source = new ArrowEmissionSource();
        for (var i = 0; i < 3000; i++)
            Shoot(bow, source, i);
        var simulation = ArrowSimulation.GetOrCreate();
        field.Run(0.1f);
        Assert.Equal((3000, 3000), (simulation.ActiveArrowCount, source.ActiveArrowCount));

        foreach (var arrow in bow.EnumerateAllSkillObjects().Take(1000))
            arrow.IsActive = false;
        field.Run(0.02f);
        Assert.Equal((2000, 2000), (simulation.ActiveArrowCount, source.ActiveArrowCount));
        Assert.All(bow.EnumerateAllSkillObjects().Skip(1000), arrow => Assert.Equal(0.12f, Flat.Distance(arrow.Position, Vector3.Zero), 2));

        // A garbage collection caused by another test would count, too.
        Assert.InRange(Enumerable.Range(0, 5).Min(_ => BytesFor(field, steps: 10)), 0, 2000);
    }

    [Fact]
    public void Dense_volleys_fly_without_trails()
    {
        using var field = new SkillField();
        var bow = field.AddIdleSkill(field.Hero, SkillName.Arrow);
        for (var i = 0; i < 199; i++)
            Shoot(bow, null, i, "Strafe_Projectile");
        Assert.True(HaveTrails());
        Shoot(bow, null, 0, "Strafe_Projectile");
        Assert.False(HaveTrails());
        bow.EnumerateAllSkillObjects().First().IsActive = false;
        Assert.True(HaveTrails());

        bool HaveTrails()
        {
            field.Run(0.02f);
            return bow.EnumerateAllSkillObjects().Last().Get<TrailView>()!.Enabled;
        }
    }

    [Fact]
    public void A_shot_that_returns_from_the_edge_hits_the_same_enemy_again()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 5);
        var skill = field.AddIdleSkill(field.Hero, SkillName.Arrow_Evolve,
            data => { (data.Speed, data.Duration) = (20, 0); return data; }, (StatType.Projectile_BouncingCount, 2));
        skill.Launch("ArrowEvolve_Projectile", Vector3.Zero);
        field.Run(2.5f);
        Assert.Equal(2, skill.Hits.Count);
    }

    [Fact]
    public void A_piercing_shot_ends_at_a_blocking_shield()
    {
        using var field = new SkillField();
        field.AddIdleSkill<Monster_BlockProjectile>(field.AddEnemy(0, 3), SkillName.None, (StatType.TriggerChance, 1));
        field.AddEnemy(0, 5);
        var skill = field.AddIdleSkill(field.Hero, SkillName.Arrow_Evolve,
            data => { (data.Speed, data.Duration) = (20, 0); return data; }, (StatType.Projectile_BouncingCount, 2));
        skill.Launch("ArrowEvolve_Projectile", Vector3.Zero);
        field.Run(2.5f);
        Assert.Single(skill.Hits);
    }

    private static long BytesFor(SkillField field, int steps)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var step = 0; step < steps; step++)
            field.World.Step(0.02f);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static void Shoot(Launcher bow, ArrowEmissionSource? source, float angle, string asset = "Arrow_Projectile") =>
        bow.CreateSkillObject(new SkillShot(asset, Vector3.Zero, 1) { Angle = angle, ArrowSource = source });
}
