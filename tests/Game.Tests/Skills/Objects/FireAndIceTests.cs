namespace Quorvane.Tests.Skills.Objects;

public sealed class FireAndIceTests
{
    [Theory]
    [InlineData(1, 2)]
    [InlineData(0.5f, 4)]
    public void A_meteor_takes_two_seconds_to_fall_and_longer_when_slowed(float pace, float seconds)
    {
        using var field = new SkillField();
        var (near, far) = (field.AddEnemy(0, 5), field.AddEnemy(0, 9));
        field.AddIdleSkill<Meteor_1>(field.Hero, SkillName.Meteor);
        var ground = field.AddIdleSkill<BurningGround>(field.Hero);
        var meteor = field.AddIdleSkill(field.Hero, SkillName.Meteor, data => { (data.Speed, data.Size) = (17.34f, [1, 2]); return data; });
        meteor.Launch("Meteor_Projectile", near.Position).ApplyMovementEffect(SkillEffectName.Debuff_Hourglass, pace, 9);
        field.Run(seconds - 0.1f);
        Assert.Empty(meteor.Hits);
        field.Run(0.3f);
        Assert.Equal([near], meteor.Hits.Select(hit => hit.Target));
        Assert.Equal([near.Position], ground.EnumerateAllSkillObjects().Select(fire => fire.Position));
        Assert.Equal(1000000, far.Stats.CurrentHp);
    }

    [Theory]
    [InlineData(false, 0.5f)]
    [InlineData(true, 0)]
    public void Ground_glows_before_it_burns(bool isQuick, float warning)
    {
        using var field = new SkillField();
        field.AddEnemy(0, 5);
        if (isQuick)
            field.AddIdleSkill<BurningGround_1>(field.Hero, SkillName.BurningGround);
        var burst = field.AddIdleSkill<BurningGround_2>(field.Hero, SkillName.BurningGround);
        var fire = field.AddIdleSkill(field.Hero, SkillName.BurningGround, null, (StatType.DamageInterval, 0.2f));
        fire.Launch("BurningGround_Area", new Vector3(0, 0, 5));
        field.Run(warning);
        Assert.Equal(isQuick ? 1 : 0, burst.EnumerateAllSkillObjects().Count());
        Assert.Empty(fire.Hits);
        field.Run(0.5f);
        Assert.InRange(fire.Hits.Count, 2, 3);
        Assert.Single(burst.EnumerateAllSkillObjects());
    }

    [Fact]
    public void A_frost_wave_gathers_then_strikes_and_chills_everyone_once()
    {
        using var field = new SkillField();
        Character[] enemies = [field.AddEnemy(0, 1.2f), field.AddEnemy(0, 2.4f)];
        field.AddIdleSkill<FrostWave_1>(field.Hero, SkillName.FrostWave);
        field.AddIdleSkill<Chill>(field.Hero, SkillName.None, (StatType.Max_SkillStack, 5));
        var wave = field.AddIdleSkill(field.Hero, SkillName.FrostWave, data => { data.Size = [3]; return data; }, (StatType.CastTime_Flat, 0.4f));
        var area = wave.Launch("FrostWave_Area", Vector3.Zero);
        field.Run(0.4f);
        Assert.Empty(wave.Hits);
        field.Run(0.6f);
        Assert.Equal(enemies, wave.Hits.Select(hit => hit.Target));
        Assert.All(enemies, enemy => Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_Chill)));
        Assert.False(area.Object.IsActive);
    }

    [Theory]
    [InlineData(0, 10, 8)]
    [InlineData(0.5f, 15, 12)]
    public void A_frozen_orb_sprays_shards_and_bursts_into_a_ring(float more, int perSecond, int atEnd)
    {
        using var field = new SkillField();
        if (more > 0)
            field.AddIdleSkill<FrozenOrb_1>(field.Hero, SkillName.FrozenOrb, (StatType.SkillCount_Mult, more));
        var skill = field.AddIdleSkill(field.Hero, SkillName.FrozenOrb, data => { (data.Speed, data.Duration) = (1, 1.01f); return data; });
        var orb = skill.Launch("FrozenOrb_SkillObject", Vector3.Zero, angle: 0);
        field.Run(1);
        Assert.Equal(1, orb.Object.Position.Z, 0.03f);
        var sprayed = Shards().Count;
        Assert.InRange(sprayed, perSecond, perSecond + 1);

        field.Run(0.04f);
        Assert.False(orb.Object.IsActive);
        Assert.Equal(atEnd, Shards().Count - sprayed);
        field.Run(0.3f);
        Assert.Equal(360f / atEnd * (atEnd - 1) + 90, Shards()[^1].Yaw, 0.01f);

        List<SceneObject> Shards() => [.. skill.EnumerateAllSkillObjects().Where(made => made.Get<FrozenOrb_SkillObject_Projectile>() is not null)];
    }

    [Fact]
    public void Frost_waves_from_an_orb_are_as_strong_as_cast_ones()
    {
        using var field = new SkillField();
        var wave = field.AddIdleSkill<FrostWave>(field.Hero);
        wave.SkillData.GetSkillStat(StatType.Damage)!.BaseStat = 3;
        field.AddIdleSkill<FrozenOrb_2>(field.Hero, SkillName.FrozenOrb, (StatType.CastTime_Flat, 0.5f));
        field.AddIdleSkill(field.Hero, SkillName.FrozenOrb).Launch("FrozenOrb_SkillObject", Vector3.Zero);
        field.Run(0.6f);
        Assert.Equal(300, wave.EnumerateAllSkillObjects().Single().Get<Skill>()!.Damage.Damage);
    }

    [Fact]
    public void A_glacial_spike_turns_and_ends_with_its_range()
    {
        using var field = new SkillField();
        var spike = field.AddIdleSkill(field.Hero, SkillName.GlacialSpike, data => { (data.Speed, data.Range) = (10, 2); return data; })
            .Launch("GlacialSpike_Projectile", Vector3.Zero);
        field.Run(0.1f);
        Assert.Equal(18, spike.Object.Yaw, 4f);
        field.Run(0.2f);
        Assert.False(spike.Object.IsActive);
    }
}
