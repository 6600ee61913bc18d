namespace Quorvane.Tests.Skills.Objects;

public sealed class FireAndFrostTests
{
    [Theory]
    [InlineData(1, 2)]
    [InlineData(0.5f, 4)]
    public void A_meteor_takes_two_seconds_to_fall_and_longer_when_slowed(float pace, float seconds)
    {
        using var arena = new SkillField();
        var (near, far) = (arena.AddEnemy(0, 5), arena.AddEnemy(0, 9));
        arena.AddIdleSkill<Meteor_1>(arena.Hero, SkillName.Meteor);
        var ground = arena.AddIdleSkill<BurningGround>(arena.Hero);
        var meteor = arena.AddIdleSkill(arena.Hero, SkillName.Meteor, data => { (data.Speed, data.Size) = (17.34f, [1, 2]); return data; });
        meteor.Launch("Meteor_Projectile", near.Position).ApplyMovementEffect(SkillEffectName.Debuff_Hourglass, pace, 9);
        arena.Run(seconds - 0.1f);
        Assert.Empty(meteor.Hits);
        arena.Run(0.3f);
        Assert.Equal([near], meteor.Hits.Select(hit => hit.Target));
        Assert.Equal([near.Position], ground.EnumerateAllSkillObjects().Select(fire => fire.Position));
        Assert.Equal(1000000, far.Stats.CurrentHp);
    }

    [Theory]
    [InlineData(false, 0.5f)]
    [InlineData(true, 0)]
    public void Ground_glows_before_it_burns(bool isQuick, float warning)
    {
        using var arena = new SkillField();
        arena.AddEnemy(0, 5);
        if (isQuick)
            arena.AddIdleSkill<BurningGround_1>(arena.Hero, SkillName.BurningGround);
        var burst = arena.AddIdleSkill<BurningGround_2>(arena.Hero, SkillName.BurningGround);
        var fire = arena.AddIdleSkill(arena.Hero, SkillName.BurningGround, null, (StatType.DamageInterval, 0.2f));
        fire.Launch("BurningGround_Area", new Vector3(0, 0, 5));
        arena.Run(warning);
        Assert.Equal(isQuick ? 1 : 0, burst.EnumerateAllSkillObjects().Count());
        Assert.Empty(fire.Hits);
        arena.Run(0.5f);
        Assert.InRange(fire.Hits.Count, 2, 3);
        Assert.Single(burst.EnumerateAllSkillObjects());
    }

    [Fact]
    public void A_frost_wave_gathers_then_strikes_and_chills_everyone_once()
    {
        using var arena = new SkillField();
        Character[] enemies = [arena.AddEnemy(0, 1.2f), arena.AddEnemy(0, 2.4f)];
        arena.AddIdleSkill<FrostWave_1>(arena.Hero, SkillName.FrostWave);
        arena.AddIdleSkill<Chill>(arena.Hero, SkillName.None, (StatType.Max_SkillStack, 5));
        var wave = arena.AddIdleSkill(arena.Hero, SkillName.FrostWave, data => { data.Size = [3]; return data; }, (StatType.CastTime_Flat, 0.4f));
        var area = wave.Launch("FrostWave_Area", Vector3.Zero);
        arena.Run(0.4f);
        Assert.Empty(wave.Hits);
        arena.Run(0.6f);
        Assert.Equal(enemies, wave.Hits.Select(hit => hit.Target));
        Assert.All(enemies, enemy => Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_Chill)));
        Assert.False(area.Object.IsActive);
    }

    [Theory]
    [InlineData(0, 10, 8)]
    [InlineData(0.5f, 15, 12)]
    public void A_frozen_orb_sprays_shards_and_bursts_into_a_ring(float more, int perSecond, int atEnd)
    {
        using var arena = new SkillField();
        if (more > 0)
            arena.AddIdleSkill<FrozenOrb_1>(arena.Hero, SkillName.FrozenOrb, (StatType.SkillCount_Mult, more));
        var skill = arena.AddIdleSkill(arena.Hero, SkillName.FrozenOrb, data => { (data.Speed, data.Duration) = (1, 1.01f); return data; });
        var orb = skill.Launch("FrozenOrb_SkillObject", Vector3.Zero, angle: 0);
        arena.Run(1);
        Assert.Equal(1, orb.Object.Position.Z, 0.03f);
        var sprayed = Shards().Count;
        Assert.InRange(sprayed, perSecond, perSecond + 1);

        arena.Run(0.04f);
        Assert.False(orb.Object.IsActive);
        Assert.Equal(atEnd, Shards().Count - sprayed);
        arena.Run(0.3f);
        Assert.Equal(360f / atEnd * (atEnd - 1) + 90, Shards()[^1].Yaw, 0.01f);

        List<SceneObject> Shards() => [.. skill.EnumerateAllSkillObjects().Where(made => made.Get<FrozenOrb_SkillObject_Projectile>() is not null)];
    }

    [Fact]
    public void Frost_waves_from_an_orb_are_as_strong_as_cast_ones()
    {
        using var arena = new SkillField();
        var wave = arena.AddIdleSkill<FrostWave>(arena.Hero);
        wave.SkillData.GetSkillStat(StatType.Damage)!.BaseStat = 3;
        arena.AddIdleSkill<FrozenOrb_2>(arena.Hero, SkillName.FrozenOrb, (StatType.CastTime_Flat, 0.5f));
        arena.AddIdleSkill(arena.Hero, SkillName.FrozenOrb).Launch("FrozenOrb_SkillObject", Vector3.Zero);
        arena.Run(0.6f);
        Assert.Equal(300, wave.EnumerateAllSkillObjects().Single().Get<Skill>()!.Damage.Damage);
    }

    [Fact]
    public void A_glacial_spike_turns_and_ends_with_its_range()
    {
        using var arena = new SkillField();
        var spike = arena.AddIdleSkill(arena.Hero, SkillName.GlacialSpike, data => { (data.Speed, data.Range) = (10, 2); return data; })
            .Launch("GlacialSpike_Projectile", Vector3.Zero);
        arena.Run(0.1f);
        Assert.Equal(18, spike.Object.Yaw, 4f);
        arena.Run(0.2f);
        Assert.False(spike.Object.IsActive);
    }
}
