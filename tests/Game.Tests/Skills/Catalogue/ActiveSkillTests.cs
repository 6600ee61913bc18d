namespace Quorvane.Tests.Skills.Catalogue;

public class ActiveSkillTests
{
    [Fact]
    public void Marks_of_its_element_shorten_a_capstone_cooldown_at_a_limited_rate()
    {
        using var fight = new SkillFight();
        var (storm, enemy) = ((LightningStorm)fight.Learn(SkillName.LightningStorm), fight.Spawn(0, 50));

        storm.ReduceCooldown(enemy);
        Assert.Equal(0, storm.RemainCooltime);
        storm.SetRemainCooltime(10);
        storm.ReduceCooldown(enemy);
        storm.ReduceCooldown(enemy);

        Assert.Equal(9.6875f, storm.RemainCooltime, 0.0001f);

        fight.Run(0.1f);
        var left = storm.RemainCooltime;
        storm.ReduceCooldown(enemy);
        Assert.Equal(left, storm.RemainCooltime);
        storm.ReduceCooldown(fight.Spawn(0, 40));
        Assert.True(storm.RemainCooltime < left);
    }

    [Fact]
    public void A_forced_gale_neither_waits_nor_starts_a_cooldown()
    {
        using var fight = new SkillFight();
        var gale = (GaleForce)fight.Learn(SkillName.GaleForce);
        gale.SetRemainCooltime(3);

        gale.SkillUse(true);

        Assert.Equal(3, gale.RemainCooltime);
        Assert.Single(gale.EnumerateAllSkillObjects());
    }

    /// <param name="side">How far to the side of his middle the finger touches him.</param>
    /// <param name="height">How far above his feet.</param>
    [Theory]
    [InlineData(MonsterKey.Monster_Footman, 0, 1.5f)]
    [InlineData(MonsterKey.Monster_HeavyKnight, 0, 2.5f)]
    [InlineData(MonsterKey.Monster_HeavyKnight, 1.1f, 1.5f)]
    public void A_firebolt_lands_on_the_enemy_under_the_finger(MonsterKey kind, float side, float height)
    {
        using var fight = new SkillFight();
        var (camera, enemy) = (fight.AddCamera(), fight.Spawn(5, 0, key: kind));
        new JoystickController3D(camera).OnPointerDown(camera.ToScreen(enemy.Position) + new Vector2(side, -height) * camera.ScaleAt(enemy.Position));

        fight.Learn(SkillName.Firebolt);
        fight.Run(1);

        Assert.True(enemy.Stats.LostHp > 0);
    }

    [Theory]
    [InlineData(SkillName.Auto_Thunderbolt, false)]
    [InlineData(SkillName.Auto_Thunderbolt, true)]
    [InlineData(SkillName.LightningStorm, true)]
    public void Lightning_hits_the_aimed_target_not_the_nearest(SkillName skill, bool isChosen)
    {
        using var fight = new SkillFight();
        var (meant, nearer) = (fight.Spawn(0, 8), fight.Spawn(0, -4));
        if (isChosen)
            fight.Hero.AimedTarget = meant;
        else
            (fight.Hero.IsPressedJoystick, fight.Hero.JoystickTouchPos) = (true, meant.Position);

        fight.Learn(skill);
        fight.Run(1);

        Assert.True(meant.Stats.LostHp > 0);
        Assert.Equal(0, nearer.Stats.LostHp);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void A_chain_ends_with_the_last_enemy_or_returns_through_its_owner(bool returns, int hits)
    {
        using var fight = new SkillFight();
        var enemy = fight.Spawn(0, 5);
        var chain = fight.Learn(SkillName.ChainLightning);
        if (returns)
            fight.Learn(SkillName.ChainLightning_2);

        fight.Run(1);

        var growth = returns ? fight.Hero.FindSkill<ChainLightning_2>()!.Value : 0;
        var expected = chain.GetSkillDamage().ToFloat() * (hits + growth * hits * (hits - 1) / 2);
        Assert.Equal(expected, (100000 - enemy.Stats.CurrentHp).ToFloat(), expected * 0.05f);
    }

    [Fact]
    public void Every_chain_reaches_the_second_enemy()
    {
        using var fight = new SkillFight();
        fight.Spawn(0, 3);
        var second = fight.Spawn(0, 8);
        var chain = (Caster)fight.Learn(SkillName.ChainLightning);
        chain.SetRemainCooltime(1000);

        for (var cast = 1; cast <= 2; cast++)
        {
            var before = second.Stats.CurrentHp;
            chain.SkillUse(true);
            fight.Run(1);
            Assert.True(second.Stats.CurrentHp < before);
        }
    }

    [Fact]
    public void A_beam_whose_target_falls_turns_to_an_enemy_without_a_beam()
    {
        using var fight = new SkillFight();
        var laser = (Laser)fight.Learn(SkillName.Laser);
        for (var i = 0; i < 3; i++)
            laser.CreateSkillObject(new SkillShot("Laser_Projectile", Vector3.Zero, 1));
        foreach (var earlier in laser.EnumerateAllSkillObjects())
            earlier.IsActive = false;
        for (var x = -1; x <= 1; x++)
            fight.Spawn(4 * x, 3).IsImmovable = true;
        fight.Run(0.3f);
        var beam = laser.Lasers.Single(static beam => beam.Object.IsActive);

        beam.AimedTarget!.Dead(null, null, false);
        fight.Run(0.1f);

        Assert.False(beam.AimedTarget?.IsDead ?? true);
    }

    [Fact]
    public void Each_bounce_of_a_cast_counts_once_for_the_next_firebolt()
    {
        using var fight = new SkillFight();
        var bolt = fight.Learn(SkillName.Firebolt);
        var skipping = (Firebolt_2)fight.Learn(SkillName.Firebolt_2);
        var cut = 1 - skipping.OwnStat(StatType.Skill_AttackSpeed);
        bolt.SetRemainCooltime(10);

        foreach (var (cast, bounce) in new[] { (1, 1), (1, 1), (1, 2), (1, 1), (2, 1) })
            skipping.ReduceCoolDown(cast, bounce);

        Assert.Equal(10 * cut * cut * cut, bolt.RemainCooltime, 0.001f);
    }

    [Fact]
    public void Wind_is_lobbed_once_for_each_charge_and_never_starts_over_by_itself()
    {
        using var fight = new SkillFight();
        var wind = fight.Learn(SkillName.WindBombardment);
        fight.Hero.Stats.SetBaseStat(StatType.All_Skill_DoubleAttack, 2);
        wind.SetRemainCooltime(0);
        var perFan = (int)(wind.GetSkillDuration() / wind.SkillData.GetSkillDamageInterval(0, fight.Hero));

        var launched = new HashSet<int>();
        for (var time = 0f; time < 12; time += 0.1f)
        {
            fight.Run(0.1f);
            launched.UnionWith(wind.EnumerateAllSkillObjects().Where(gust => gust.IsActive && gust.Get<WindBombardment_Projectile>() is not null)
                .Select(gust => HashCode.Combine(gust.Id, gust.Get<Skill>()!.StartPos, gust.Get<Skill>()!.EndPos)));
        }

        Assert.Equal(3 * perFan, launched.Count);
        Assert.Equal(2, wind.EnumerateAllSkillObjects().First(static made => made.Get<WindBombardment_Projectile_Explosion>() is not null).LocalScale.X);
    }

    [Fact]
    public void Spells_strike_in_every_battle_of_the_same_hero()
    {
        using var fight = new SkillFight();
        for (var battle = 1; battle <= 2; battle++)
        {
            fight.Hero.InitCharacter(CharacterType.Player, 0);
            fight.Learn(SkillName.Firebolt);
            var enemy = fight.Spawn(0, 5);
            fight.Run(2);
            Assert.True(enemy.Stats.LostHp > 0);
            enemy.Dead(null, null, false);
        }
    }

    [Fact]
    public void Holy_ground_shelters_its_owner_until_it_is_gone()
    {
        using var fight = new SkillFight();
        fight.Spawn(0, 3);
        fight.Learn(SkillName.Sanctuary);
        fight.Learn(SkillName.Sanctuary_1);
        fight.Run(1);
        Assert.True(fight.Hero.Stats.GetStat(StatType.DamageReduction) > 0);

        fight.Hero.Object.Position = new Vector3(0, 0, -20);
        fight.Run(0.1f);
        Assert.Equal(0, fight.Hero.Stats.GetStat(StatType.DamageReduction));

        fight.Hero.Object.Position = Vector3.Zero;
        fight.Run(0.1f);
        fight.Hero.RemoveSkill(nameof(Sanctuary));
        Assert.Equal(0, fight.Hero.Stats.GetStat(StatType.DamageReduction));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(20, false)]
    public void Holy_ground_heals_its_owner_only_while_he_stands_on_it(float away, bool heals)
    {
        using var fight = new SkillFight();
        fight.Learn(SkillName.Sanctuary_2);
        ((Sanctuary)fight.Learn(SkillName.Sanctuary)).SkillUse(true);
        fight.Hero.Object.Position = new Vector3(0, 0, away);
        fight.Hero.Stats.CurrentHp = 1000;

        fight.Run(1.5f);

        Assert.Equal(heals, fight.Hero.Stats.CurrentHp > 1000);
    }

    [Fact]
    public void When_holy_ground_ends_the_next_one_still_shelters()
    {
        using var fight = new SkillFight();
        var ground = (Sanctuary)fight.Learn(SkillName.Sanctuary);
        fight.Learn(SkillName.Sanctuary_1);
        ground.SkillUse(true);
        fight.Run(3);
        ground.SkillUse(true);
        fight.Run(3);

        Assert.Single(ground.EnumerateAllSkillObjects(), static left => left.IsActive);
        Assert.True(fight.Hero.Stats.GetStat(StatType.DamageReduction) > 0);
    }

    private static (int Casts, int Hits) CountHits(SkillFight fight, SkillController caster)
    {
        var (casts, hits, isOpen, before) = (0, 0, false, (BigNumber)0);
        for (var time = 0f; time < 90; time += 0.04f)
        {
            var uses = caster.UseCount;
            fight.Run(0.04f, 0.04f);
            if (caster.UseCount > uses)
                (casts, isOpen) = (casts + 1, true);
            var dealt = fight.Hero.SkillDamageMeter.DamageMeter.GetValueOrDefault(caster.SkillData.SkillKey.ToString());
            if (isOpen && dealt > before)
                (hits, isOpen) = (hits + 1, false);
            before = dealt;
        }
        return (casts, hits);
    }

    [Fact]
    public void Holy_ground_of_a_rival_shelters_him_and_nobody_else()
    {
        using var fight = new SkillFight();
        var rival = fight.SpawnRival(0, 3);
        rival.AddSkill(SkillName.Sanctuary, 1);
        rival.AddSkill(SkillName.Sanctuary_1, 1);

        fight.Run(1);

        Assert.True(rival.Stats.GetStat(StatType.DamageReduction) > 0);
        Assert.Equal(0, fight.Hero.Stats.GetStat(StatType.DamageReduction));
    }

    [Fact]
    public void A_card_adds_its_bonus_to_its_skill_again_on_every_refresh()
    {
        using var fight = new SkillFight();
        var spikes = fight.Learn(SkillName.IceSpike);
        var before = spikes.GetSkillCount();

        var card = fight.Learn(SkillName.IceSpike_1);
        Assert.Equal((int)(before * 1.7f), spikes.GetSkillCount());
        card.UpdateSkillStat();

        Assert.Equal((int)(before * 2.4f), spikes.GetSkillCount());
    }

    [Fact]
    public void Shades_strike_as_often_with_a_longer_reach()
    {
        Assert.Equal(DealtWith(0), DealtWith(0.6f));

        static BigNumber DealtWith(float moreRange)
        {
            using var fight = new SkillFight();
            fight.Hero.Stats.SetBaseStat(StatType.SkillRange_Mult, moreRange);
            fight.Spawn(0, 7, 1e9);
            fight.Learn(SkillName.OrbitalSatellites);
            fight.Run(20);
            return fight.Hero.SkillDamageMeter.TotalDamage;
        }
    }

    [Theory]
    [InlineData(SkillName.JudgmentOfLight)]
    [InlineData(SkillName.WindBombardment)]
    public void Nothing_is_cast_before_the_battle_begins(SkillName skill)
    {
        using var fight = new SkillFight();
        fight.Spawn(0, 5);
        fight.Battle.IsBattleStart = false;
        var caster = fight.Learn(skill);
        fight.Learn(SkillName.Fire_Light);
        caster.SetRemainCooltime(0);

        fight.Run(1);

        Assert.True(caster.CheckSkillAvailable());
        Assert.Empty(caster.EnumerateAllSkillObjects());
    }

    /// <summary>Wherever the element's spirit is, and whether or not the player steers the hero.</summary>
    [Theory]
    [InlineData(SkillName.GaleForce)]
    [InlineData(SkillName.GaleForce_2)]
    [InlineData(SkillName.LightningNova)]
    [InlineData(SkillName.Sanctuary)]
    [InlineData(SkillName.Hurricane)]
    [InlineData(SkillName.OrbitalSatellites)]
    [InlineData(SkillName.CounterWind)]
    [InlineData(SkillName.Tornado)]
    [InlineData(SkillName.JudgmentOfLight)]
    [InlineData(SkillName.Fire_Light)]
    [InlineData(SkillName.LightningDisk)]
    public void No_cast_is_wasted_on_a_lone_enemy(SkillName skill)
    {
        foreach (var key in (MonsterKey[])[MonsterKey.Monster_Footman, MonsterKey.Monster_Archer])
        {
            using var fight = new SkillFight();
            fight.Battle.MoveMode = key == MonsterKey.Monster_Archer;
            fight.Battle.StatOverrides[CharacterType.Monster_Normal] = new() { [StatType.Attack] = 1, [StatType.MoveSpeed] = 3, [StatType.SkillRange] = 5 };
            if (skill == SkillName.Fire_Light)
                fight.Learn(SkillName.JudgmentOfLight);
            fight.LearnWithParents(skill);
            var own = fight.Hero.GetSkillController(skill)!;
            var caster = own.GetParentSkillController() ?? own;
            fight.Spawn(6, 6, 1e9, key);

            var (casts, hits) = CountHits(fight, caster);

            Assert.True(hits >= 0.9f * casts, $"{key}: {hits} of {casts}");
            Assert.True(casts > 0 || key == MonsterKey.Monster_Archer);
        }
    }
}
