namespace Quorvane.Tests.Skills.Objects;

public sealed class ArcTests
{
    [Theory]
    [InlineData(3, 3)]
    [InlineData(30, 12)]
    public void An_arc_takes_the_same_time_however_long_and_ends_within_the_range(float aimedAt, float landsAt)
    {
        using var field = new SkillField();
        var missile = Throw(field, new Vector3(0, 0, aimedAt), null);
        field.Run(0.26f);
        Assert.Equal(2, missile.Object.Position.Y, 0.05f);
        Assert.Equal(landsAt / 2, missile.Object.Position.Z, 0.5f);
        field.Run(0.28f);
        Assert.False(missile.Object.IsActive);
        Assert.Equal(landsAt, missile.Object.Position.Z, 3);
    }

    [Theory]
    [InlineData(0.3f, true)]
    [InlineData(0.6f, false)]
    public void It_hits_only_enemies_where_it_lands(float aside, bool isHit)
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 5);
        Throw(field, default, enemy);
        field.Run(0.3f);
        enemy.Object.Position += new Vector3(aside, 0, 0);
        field.Run(0.3f);
        Assert.Equal(isHit, enemy.Stats.CurrentHp < 1000000);
    }

    [Fact]
    public void A_missile_disappears_when_its_target_falls()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 5);
        var missile = Throw(field, default, enemy);
        field.Run(0.1f);
        enemy.IsDead = true;
        field.Run(0.02f);
        Assert.False(missile.Object.IsActive);
    }

    [Fact]
    public void A_firebolt_explodes_at_every_landing_and_counts_its_bounces()
    {
        using var field = new SkillField();
        SkillObjectTemplates.Instance.Add("Fire_Strike_Explosion", new SkillObjectTemplate(() => new Blast()) { Radius = 0.5f });
        Character[] enemies = [field.AddEnemy(0, 5), field.AddEnemy(4, 5), field.AddEnemy(4, 1)];
        field.AddIdleSkill<Firebolt_2>(field.Hero, SkillName.Firebolt, (StatType.Skill_AttackSpeed, 0.5f));
        var firebolt = field.AddIdleSkill(field.Hero, SkillName.Firebolt, null, (StatType.Projectile_RicochetCount, 2));
        firebolt.RemainCooltime = 100;

        firebolt.Launch("Firebolt_Projectile", Vector3.Zero, enemies[0]);
        field.Run(3);

        Assert.InRange(firebolt.RemainCooltime, 100 / 4 - 3, 100 / 4);
        Assert.Equal(3, firebolt.EnumerateAllSkillObjects().Count(made => made.Get<Blast>() is not null));
        Assert.All(enemies.Take(2), enemy => Assert.True(enemy.Stats.CurrentHp < 1000000));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 0)]
    [InlineData(false, 0.6f)]
    [InlineData(false, 0, CharacterType.Obelisk)]
    public void It_bounces_on_to_another_enemy(bool isFollowing, float aside, CharacterType type = CharacterType.Monster_Normal)
    {
        using var field = new SkillField();
        Character[] enemies = [field.AddEnemy(aside, 5), field.AddEnemy(4, 5, 1000)];
        Array.ForEach(enemies, enemy => enemy.Type = type);
        if (type == CharacterType.Obelisk)
            field.Battle.ObeliskList.AddRange(enemies);
        Throw(field, new Vector3(0, 0, 5), isFollowing ? enemies[0] : null, ricochets: 1);
        field.Run(1.1f);
        Assert.True(enemies[1].Stats.CurrentHp < 1000);
    }

    private static ParabolaProjectile Throw(SkillField field, Vector3 end, Character? target, int ricochets = 0)
    {
        var missile = (ParabolaProjectile)field.AddIdleSkill(field.Hero, SkillName.Firebolt_1,
                data => { data.Speed = 12; return data; }, (StatType.Projectile_RicochetCount, ricochets))
            .Launch("FireCluster_Projectile", Vector3.Zero, target);
        missile.SetParabolaValue(Vector3.Zero, end, target, 2, 0, true, false);
        return missile;
    }

    private sealed class Blast : AoeSkill;
}
