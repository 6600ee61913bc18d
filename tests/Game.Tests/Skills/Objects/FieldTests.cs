namespace Quorvane.Tests.Skills.Objects;

public sealed class FieldTests
{
    [Fact]
    public void A_black_hole_draws_in_nearby_enemies_and_holds_them()
    {
        using var field = new SkillField();
        var (held, pulled, far) = (field.AddEnemy(0, 10.5f), field.AddEnemy(0, 14), field.AddEnemy(0, 17));
        var end = field.AddIdleSkill<BlackHole_1>(field.Hero, SkillName.BlackHole);
        field.AddIdleSkill<BlackHole_2>(field.Hero, SkillName.BlackHole, (StatType.Damage_Mult, 1));
        var hole = field.AddIdleSkill(field.Hero, SkillName.BlackHole, data => { (data.Size, data.Duration) = ([8], 1); return data; },
            (StatType.DamageInterval, 1));
        hole.Launch("BlackHole_SkillObject", new Vector3(0, 0, 10));
        field.Run(0.95f);
        Assert.Equal((10.5f, 17), (held.Position.Z, far.Position.Z));
        Assert.InRange(pulled.Position.Z, 9.5f, 12);
        Assert.Equal([100, 100, 150], hole.Hits.Select(hit => hit.Damage.Damage.ToFloat()).Order());
        field.Run(0.1f);
        Assert.Equal([new Vector3(0, 0, 10)], end.EnumerateAllSkillObjects().Select(burst => burst.Position));

        pulled.Object.Position = new Vector3(0, 0, 14);
        hole.Launch("BlackHole_SkillObject", new Vector3(0, 0, 10));
        field.Run(0.95f);
        Assert.InRange(pulled.Position.Z, 9.5f, 13);
    }

    [Theory]
    [InlineData(CharacterType.Monster_Normal, 0.8f)]
    [InlineData(CharacterType.Monster_Elite, 0.4f)]
    public void A_black_hole_holds_elites_half_as_long(CharacterType type, float seconds)
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 14, type: type);
        var hole = field.AddIdleSkill(field.Hero, SkillName.BlackHole, data => { (data.Size, data.Duration) = ([8], 1); return data; });
        hole.Launch("BlackHole_SkillObject", new Vector3(0, 0, 10));
        field.Run(seconds);
        Assert.True(enemy.HasCC(SkillEffectName.Debuff_Pull));
        field.Run(0.25f);
        Assert.False(enemy.HasCC(SkillEffectName.Debuff_Pull));
    }

    [Fact]
    public void A_dark_orb_lingers_only_over_enemies()
    {
        using var field = new SkillField();
        var enemy = field.AddEnemy(0, 1);
        var orb = field.AddIdleSkill(field.Hero, SkillName.DarkOrb).Launch("DarkOrb_Projectile", Vector3.Zero);
        field.Run(0.2f);
        Assert.Equal(2, orb.Speed);
        enemy.Object.Position = new Vector3(0, 0, -15);
        field.Run(0.5f);
        Assert.Equal(10, orb.Speed);
    }

    [Fact]
    public void A_dark_orb_follows_an_owner_who_walks_away_from_its_prey()
    {
        using var field = new SkillField();
        for (var z = 1; z < 20; z++)
            field.AddEnemy(0, z);
        var orb = field.AddIdleSkill(field.Hero, SkillName.DarkOrb, data => { data.Duration = 20; return data; }).Launch("DarkOrb_Projectile", Vector3.Zero);
        for (var step = 0; step < 50; step++)
        {
            field.Hero.Object.Position += new Vector3(0.5f, 0, 0);
            field.Run(0.1f);
        }
        Assert.InRange(orb.Object.Position.X, field.Hero.Position.X - 9.5f, field.Hero.Position.X + 9.5f);
    }

    [Fact]
    public void A_larger_dark_orb_reaches_as_far_as_it_is_drawn()
    {
        using var field = new SkillField();
        var (near, far) = (field.AddEnemy(0, 1.5f), field.AddEnemy(0, 3));
        var skill = field.AddIdleSkill(field.Hero, SkillName.DarkOrb, data => { data.Speed = 0; return data; }, (StatType.SkillSize, 1));
        Assert.Equal(2, skill.Launch("DarkOrb_Projectile", Vector3.Zero).Object.Scale.X);
        field.Run(0.5f);
        Assert.Equal((true, false), (near.Stats.LostHp > 0, far.Stats.LostHp > 0));
    }

    [Fact]
    public void A_dark_spirit_alternates_between_dark_and_light_damage()
    {
        using var field = new SkillField();
        field.AddEnemy(0, 1);
        var spirit = field.AddIdleSkill(field.Hero, SkillName.Light_Dark, data => { data.Size = [2]; return data; }, (StatType.DamageInterval, 0.2f));
        spirit.Launch("DarkSpirit_Area", Vector3.Zero);
        field.Run(0.7f);
        Assert.Equal([SkillAttribute.Dark, SkillAttribute.Light, SkillAttribute.Dark], spirit.Hits.Take(3).Select(hit => hit.Damage.Attribute));
    }

    [Fact]
    public void An_hourglass_slows_enemies_and_their_shots_while_they_are_inside()
    {
        using var field = new SkillField();
        field.Hero.Object.Position = new Vector3(0, 0, -30);
        var crowd = Enumerable.Range(0, 40).Select(i => field.AddEnemy(i % 7 - 3, i / 7 - 3)).ToList();
        var outside = field.AddEnemy(0, 9);
        var shot = field.AddIdleSkill(crowd[0], SkillName.Meteor, data => { data.Speed = 0; return data; })
            .Launch("FrozenOrb_SkillObject_Projectile", Vector3.Zero);
        var own = field.AddIdleSkill(field.Hero, SkillName.IceSpike, data => { data.Speed = 0; return data; })
            .Launch("FrozenOrb_SkillObject_Projectile", new Vector3(20, 0, 0));
        field.AddIdleSkill<Hourglass>(field.Hero, SkillName.None, (StatType.MoveSpeed_Mult, -0.4f), (StatType.SkillSize, 11))
            .Launch("Hourglass_SkillObject", Vector3.Zero);
        field.Run(0.7f);
        Assert.All(crowd, enemy => Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_Hourglass)));
        Assert.False(outside.ExistDebuff(SkillEffectName.Debuff_Hourglass));
        Assert.Equal((0.6f, 1), (shot.ScaleMovementDeltaTime(1), own.ScaleMovementDeltaTime(1)));

        field.Battle.IsBattlePause = true;
        field.Run(0.7f);
        Assert.False(crowd[0].ExistDebuff(SkillEffectName.Debuff_Hourglass));
    }

    [Fact]
    public void A_ram_runs_in_a_spiral_and_hits_immovable_enemies_three_times_as_hard()
    {
        using var field = new SkillField();
        var tower = field.AddEnemy(4.4f, 0);
        tower.IsImmovable = true;
        var skill = field.AddIdleSkill(field.Hero, SkillName.BatteringRam, data => { (data.Speed, data.Duration) = (10, 2.2f); return data; });
        var ram = skill.Launch("BatteringRam_SkillObject", Vector3.Zero, angle: 90);
        Assert.Equal(0.4f, ram.Object.Position.X, 3);
        var (last, turned) = (90f, 0f);
        while (turned < 360)
        {
            field.Run(0.02f);
            var yaw = Flat.YawOf(ram.Object.Position);
            turned += Flat.AngleBetween(last, yaw);
            last = yaw;
        }
        Assert.Equal(4.4f, ram.Object.Position.Length(), 0.15f);
        Assert.Equal(300, Assert.Single(skill.Hits).Damage.Damage.ToFloat());
        field.Run(2.2f);
        Assert.False(ram.Object.IsActive);
    }

    [Fact]
    public void The_bursts_of_enchanted_weapons_reuse_thirty_copies()
    {
        using var field = new SkillField();
        SkillVisuals.Register(ObjectPoolManager.Instance.Templates);
        var enemy = field.AddEnemy(0, 0);
        enemy.Object.LocalScale = new Vector3(1.5f);
        for (var hit = 0; hit <= ElementalHitVisuals.Capacity; hit++)
        {
            enemy.Object.Position = new Vector3(hit, 0, 0);
            ElementalHitVisuals.Play(enemy, SkillName.EnchantWeapon_Fire);
        }
        ElementalHitVisuals.Play(enemy, SkillName.Firebolt);
        var bursts = field.World.Objects.Where(made => made.Name == "fx_Fire_Strike_Explosion").ToList();
        Assert.Equal(Enumerable.Range(1, 30), bursts.Select(burst => (int)burst.Position.X).Order());
        Assert.All(bursts, burst => Assert.Equal(3, burst.LocalScale.X));
        field.Run(1);
        Assert.DoesNotContain(bursts, burst => burst.IsActive);
    }
}
