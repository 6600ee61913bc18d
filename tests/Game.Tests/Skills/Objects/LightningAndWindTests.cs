namespace Quorvane.Tests.Skills.Objects;

public sealed class LightningAndWindTests
{
    [Fact]
    public void A_bolt_sets_off_the_combinations_of_its_owner()
    {
        using var arena = new SkillField();
        var enemy = arena.AddEnemy(0, 5);
        arena.AddIdleSkill<Lightning_Light>(arena.Hero);
        arena.AddIdleSkill<MarkOfLight>(arena.Hero);
        arena.AddIdleSkill<Lightning_Dark>(arena.Hero);
        arena.AddIdleSkill<CurseOfExplosion>(arena.Hero, SkillName.None, (StatType.CastTime_Flat, 5));
        var bolt = arena.AddIdleSkill(arena.Hero, SkillName.Thunderbolt);
        bolt.Launch("Thunderbolt_SkillObject", enemy.Position, enemy);
        bolt.Launch("Thunderbolt_SkillObject", enemy.Position);
        Assert.Single(bolt.Hits);
        Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_MarkOfLight) && enemy.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion));
    }

    [Fact]
    public void A_storm_hits_the_same_enemy_again_with_less_force()
    {
        using var arena = new SkillField();
        arena.AddEnemy(0, 1);
        var storm = arena.AddIdleSkill(arena.Hero, SkillName.LightningStorm, data => { data.Size = [1, 6]; return data; }, (StatType.DamageInterval, 0.5f));
        storm.Launch("LightningStorm_Area", Vector3.Zero);
        arena.Run(1.1f);
        Assert.Equal([100, 30, 30], storm.Hits.Select(hit => 10 * MathF.Round(hit.Damage.Damage.ToFloat() / 10)));
    }

    [Fact]
    public void A_disk_hovers_where_its_range_ends_and_comes_back()
    {
        using var arena = new SkillField();
        var disk = arena.AddIdleSkill(arena.Hero, SkillName.LightningDisk, data => { (data.Speed, data.Range, data.Duration) = (10, 5, 0); return data; })
            .Launch("LightningDisk_Projectile", Vector3.Zero);
        arena.Run(0.6f);
        var hoverZ = disk.Object.Position.Z;
        Assert.Equal(5, hoverZ, 0.3f);
        arena.Run(1.5f);
        Assert.Equal(hoverZ, disk.Object.Position.Z, 0.2f);
        arena.Run(0.7f);
        Assert.InRange(disk.Object.Position.Z, 0.5f, 4);
        arena.Run(0.7f);
        Assert.False(disk.Object.IsActive);
    }

    [Fact]
    public void A_disk_hurts_everyone_it_flies_over()
    {
        using var arena = new SkillField();
        for (var z = 1f; z < 7; z += 0.5f)
            arena.AddEnemy(0.4f, z);
        var skill = arena.AddIdleSkill(arena.Hero, SkillName.LightningDisk,
            data => { (data.Speed, data.Range, data.Size) = (14, 8, [1.3f]); return data; }, (StatType.DamageInterval, 0.25f));
        skill.Launch("LightningDisk_Projectile", Vector3.Zero);
        arena.Run(0.6f);
        Assert.Equal(arena.Battle.Enemies.Count, skill.Hits.DistinctBy(static hit => hit.Target).Count());
    }

    [Fact]
    public void A_tornado_splits_into_small_ones_that_do_not_split_again()
    {
        using var arena = new SkillField();
        var split = arena.AddIdleSkill<Tornado_2>(arena.Hero, SkillName.Tornado, (StatType.SkillCount_Flat, 3), (StatType.Damage_Mult, 0.4f));
        var skill = arena.AddIdleSkill(arena.Hero, SkillName.Tornado, data => { (data.Size, data.Duration) = ([2], 0.5f); return data; });
        skill.Launch("Tornado_Projectile", Vector3.Zero, angle: 10).SetSkill(arena.Hero,
            new DamageInfo(arena.Hero, SkillName.Tornado, SkillAttribute.Wind, 1, 0, 1, true, default, false), null, skill.SkillData, 1);
        arena.Run(0.55f);

        var small = skill.EnumerateAllSkillObjects().Where(made => made.IsActive).ToList();
        Assert.Equal([55, 175, 295], small.Select(made => MathF.Round(made.Yaw)));
        Assert.All(small, made => Assert.Equal((1.4f, 40f), (made.LocalScale.X, MathF.Round(made.Get<Skill>()!.Damage.Damage.ToFloat()))));
        Assert.Single(split.EnumerateAllSkillObjects());
        arena.Run(1);
        Assert.DoesNotContain(skill.EnumerateAllSkillObjects(), made => made.IsActive);

        // A small tornado may be reused as a full one.
        for (var i = 0; i < 2; i++)
            skill.Launch("Tornado_Projectile", Vector3.Zero);
        arena.Run(0.55f);
        Assert.Equal(6, skill.EnumerateAllSkillObjects().Count(made => made.IsActive));
    }

    [Fact]
    public void A_hurricane_follows_its_owner_throws_tornadoes_and_ends_in_a_gale()
    {
        using var arena = new SkillField();
        arena.AddIdleSkill<Hurricane_2>(arena.Hero, SkillName.Hurricane, (StatType.CastTime_Flat, 0.5f));
        arena.AddIdleSkill<Hurricane_1>(arena.Hero, SkillName.Hurricane);
        var (tornado, gale) = (arena.AddIdleSkill<Tornado>(arena.Hero), arena.AddIdleSkill<GaleForce>(arena.Hero));
        var hurricane = arena.AddIdleSkill(arena.Hero, SkillName.Hurricane, data => { data.Duration = 1.2f; return data; }, (StatType.DamageInterval, 1));
        var storm = hurricane.Launch("Hurricane_Area", Vector3.Zero);
        arena.Hero.Object.Position = new Vector3(3, 0, 0);
        arena.Run(1.1f);
        Assert.Equal(arena.Hero.Position, storm.Object.Position);
        Assert.Equal([0, 45, 90], tornado.EnumerateAllSkillObjects().Select(made => MathF.Round(made.Yaw)));
        arena.Run(0.2f);
        Assert.Single(gale.EnumerateAllSkillObjects());
    }

    [Fact]
    public void Counter_winds_push_everyone_away_each_time()
    {
        using var arena = new SkillField();
        var enemy = arena.AddEnemy(0, 1);
        var skill = arena.AddIdleSkill(arena.Hero, SkillName.CounterWind,
            data => { (data.Size, data.Duration) = ([2], 0.4f); return data; }, (StatType.Knockback, 0.3f));
        for (var cast = 1; cast <= 2; cast++)
        {
            var before = (enemy.Position.Z, skill.Hits.Count);
            skill.Launch("CounterWind_SkillObject", Vector3.Zero);
            arena.Run(0.6f);
            Assert.True(skill.Hits.Count > before.Count);
            Assert.True(enemy.Position.Z > before.Z + 0.5f, $"{cast}: {enemy.Position.Z}");
            enemy.Object.Position = new Vector3(0, 0, 1);
        }
        Assert.Equal(2, skill.Hits.Select(hit => hit.Damage.UniqueId).Distinct().Count());
    }
}
