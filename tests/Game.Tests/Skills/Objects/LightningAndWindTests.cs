namespace Quorvane.Tests.Skills.Objects;

public sealed class LightningAndWindTests
{
    [Fact]
    public void A_bolt_sets_off_the_combinations_of_its_owner()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 5);
        field.AddIdleSkill<Lightning_Light>(field.Hero);
        field.AddIdleSkill<MarkOfLight>(field.Hero);
        field.AddIdleSkill<Lightning_Dark>(field.Hero);
        field.AddIdleSkill<CurseOfExplosion>(field.Hero, SkillName.None, (StatType.CastTime_Flat, 5));
        var bolt = field.AddIdleSkill(field.Hero, SkillName.Thunderbolt);
        bolt.Launch("Thunderbolt_SkillObject", enemy.Position, enemy);
        bolt.Launch("Thunderbolt_SkillObject", enemy.Position);
        Assert.Single(bolt.Hits);
        Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_MarkOfLight) && enemy.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion));
    }

    [Fact]
    public void A_storm_hits_the_same_enemy_again_with_less_force()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 1);
        var storm = field.AddIdleSkill(field.Hero, SkillName.LightningStorm, data => { data.Size = [1, 6]; return data; }, (StatType.DamageInterval, 0.5f));
        storm.Launch("LightningStorm_Area", Vector3.Zero);
        field.Run(1.1f);
        Assert.Equal([100, 30, 30], storm.Hits.Select(hit => 10 * MathF.Round(hit.Damage.Damage.ToFloat() / 10)));
    }

    [Fact]
    public void A_disk_hovers_where_its_range_ends_and_comes_back()
    {
        using var field = new SkillField();
        var disk = field.AddIdleSkill(field.Hero, SkillName.LightningDisk, data => { (data.Speed, data.Range, data.Duration) = (10, 5, 0); return data; })
            .Launch("LightningDisk_Projectile", Vector3.Zero);
        field.Run(0.6f);
        var hoverZ = disk.Object.Position.Z;
        Assert.Equal(5, hoverZ, 0.3f);
        field.Run(1.5f);
        Assert.Equal(hoverZ, disk.Object.Position.Z, 0.2f);
        field.Run(0.7f);
        Assert.InRange(disk.Object.Position.Z, 0.5f, 4);
        field.Run(0.7f);
        Assert.False(disk.Object.IsActive);
    }

    [Fact]
    public void A_disk_hurts_everyone_it_flies_over()
    {
        using var field = new SkillField();
        for (var z = 1f; z < 7; z += 0.5f)
            field.AddEnemy(0.4f, z);
        var skill = field.AddIdleSkill(field.Hero, SkillName.LightningDisk,
            data => { (data.Speed, data.Range, data.Size) = (14, 8, [1.3f]); return data; }, (StatType.DamageInterval, 0.25f));
        skill.Launch("LightningDisk_Projectile", Vector3.Zero);
        field.Run(0.6f);
        Assert.Equal(field.Battle.Enemies.Count, skill.Hits.DistinctBy(static hit => hit.Target).Count());
    }

    [Fact]
    public void A_tornado_splits_into_small_ones_that_do_not_split_again()
    {
        using var field = new SkillField();
        var split = field.AddIdleSkill<Tornado_2>(field.Hero, SkillName.Tornado, (StatType.SkillCount_Flat, 3), (StatType.Damage_Mult, 0.4f));
        var skill = field.AddIdleSkill(field.Hero, SkillName.Tornado, data => { (data.Size, data.Duration) = ([2], 0.5f); return data; });
        skill.Launch("Tornado_Projectile", Vector3.Zero, angle: 10).SetSkill(field.Hero,
            new DamageInfo(field.Hero, SkillName.Tornado, SkillAttribute.Wind, 1, 0, 1, true, default, false), null, skill.SkillData, 1);
        field.Run(0.55f);

        var small = skill.EnumerateAllSkillObjects().Where(made => made.IsActive).ToList();
        Assert.Equal([55, 175, 295], small.Select(made => MathF.Round(made.Yaw)));
        Assert.All(small, made => Assert.Equal((1.4f, 40f), (made.LocalScale.X, MathF.Round(made.Get<Skill>()!.Damage.Damage.ToFloat()))));
        Assert.Single(split.EnumerateAllSkillObjects());
        field.Run(1);
        Assert.DoesNotContain(skill.EnumerateAllSkillObjects(), made => made.IsActive);

        // A small tornado may be reused as a full one.
        for (var i = 0; i < 2; i++)
            skill.Launch("Tornado_Projectile", Vector3.Zero);
        field.Run(0.55f);
        Assert.Equal(6, skill.EnumerateAllSkillObjects().Count(made => made.IsActive));
    }

    [Fact]
    public void A_hurricane_follows_its_owner_throws_tornadoes_and_ends_in_a_gale()
    {
        using var field = new SkillField();
        field.AddIdleSkill<Hurricane_2>(field.Hero, SkillName.Hurricane, (StatType.CastTime_Flat, 0.5f));
        field.AddIdleSkill<Hurricane_1>(field.Hero, SkillName.Hurricane);
        var (tornado, gale) = (field.AddIdleSkill<Tornado>(field.Hero), field.AddIdleSkill<GaleForce>(field.Hero));
        var hurricane = field.AddIdleSkill(field.Hero, SkillName.Hurricane, data => { data.Duration = 1.2f; return data; }, (StatType.DamageInterval, 1));
        var storm = hurricane.Launch("Hurricane_Area", Vector3.Zero);
        field.Hero.Object.Position = new Vector3(3, 0, 0);
        field.Run(1.1f);
        Assert.Equal(field.Hero.Position, storm.Object.Position);
        Assert.Equal([0, 45, 90], tornado.EnumerateAllSkillObjects().Select(made => MathF.Round(made.Yaw)));
        field.Run(0.2f);
        Assert.Single(gale.EnumerateAllSkillObjects());
    }

    [Fact]
    public void Counter_winds_push_everyone_away_each_time()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 1);
        var skill = field.AddIdleSkill(field.Hero, SkillName.CounterWind,
            data => { (data.Size, data.Duration) = ([2], 0.4f); return data; }, (StatType.Knockback, 0.3f));
        for (var cast = 1; cast <= 2; cast++)
        {
            var before = (enemy.Position.Z, skill.Hits.Count);
            skill.Launch("CounterWind_SkillObject", Vector3.Zero);
            field.Run(0.6f);
            Assert.True(skill.Hits.Count > before.Count);
            Assert.True(enemy.Position.Z > before.Z + 0.5f, $"{cast}: {enemy.Position.Z}");
            enemy.Object.Position = new Vector3(0, 0, 1);
        }
        Assert.Equal(2, skill.Hits.Select(hit => hit.Damage.UniqueId).Distinct().Count());
    }
}
