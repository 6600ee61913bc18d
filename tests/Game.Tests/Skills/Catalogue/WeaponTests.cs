using SkiaSharp;

namespace Quorvane.Tests.Skills.Catalogue;

public class WeaponTests
{
    [Fact]
    public void The_sword_cuts_everyone_in_front_of_it_and_comes_back()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var (target, beside, behind) = (fight.Spawn(0, 3), fight.Spawn(0.6f, 3.3f), fight.Spawn(0, -5));
        var arrow = ObjectPoolManager.Instance.GetObject(MonsterKey.Monster_Archer.GetMonsterProjectile())!.Get<MonsterProjectile>()!;
        arrow.SetData(fight.Spawn(0, 30, 100), fight.CreateHit(1), 0, 0);
        (arrow.Object.Position, arrow.Object.IsActive) = (new Vector3(-0.6f, 0, 3.3f), true);

        while (!IsHurt(target))
            fight.Run(0.005f, 0.005f);
        Assert.Equal(target.Position.X, fight.Hero.WeaponSkill!.Weapons[0].Object.Position.X, 0.5f);
        fight.Run(0.5f);

        Assert.True(arrow.IsDead);
        Assert.True(IsHurt(target));
        Assert.True(IsHurt(beside));
        Assert.False(IsHurt(behind));
        Assert.Equal(1, Flat.Distance(fight.Hero.WeaponSkill.Weapons[0].Object.Position, fight.Hero.Position), 0.2f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_third_slash_sends_a_wave_through_the_crowd(bool isAiming)
    {
        using var fight = new SkillFight(SkillName.Sword);
        Monster[] crowd = [fight.Spawn(3, 0, 1e9), fight.Spawn(9, 0, 1e9)];
        Array.ForEach(crowd, static enemy => enemy.Stats.SetBaseStat(StatType.MoveSpeed, 0));
        fight.Hero.AimedTarget = isAiming ? crowd[0] : null;
        var wave = fight.Learn(SkillName.Sword_1);

        fight.Run(20);

        Assert.Equal(20 / fight.Hero.WeaponSkill!.GetCooldownDuration() / 3, wave.UseCount, 1.5f);
        Assert.All(crowd, static enemy => Assert.True(IsHurt(enemy)));
    }

    /// <summary>It hovers on one side of its hero, and archers keep their distance.</summary>
    [Theory]
    [InlineData(SkillName.Sword, 5.5f)]
    [InlineData(SkillName.Dagger, 6.5f)]
    public void A_weapon_reaches_as_far_on_every_side_of_its_hero(SkillName weapon, float distance)
    {
        Assert.All([0, 90, 180, 270], angle =>
        {
            using var fight = new SkillFight(weapon);
            var position = Flat.Direction(angle) * distance;
            var archer = fight.Spawn(position.X, position.Z);
            archer.Stats.SetBaseStat(StatType.MoveSpeed, 0);
            fight.Run(2);
            Assert.True(IsHurt(archer));
        });
    }

    [Theory]
    [InlineData(SkillName.Sword)]
    [InlineData(SkillName.Arrow)]
    [InlineData(SkillName.Shield)]
    [InlineData(SkillName.Dagger)]
    public void A_weapon_reaches_further_as_soon_as_its_hero_does(SkillName weapon)
    {
        using var fight = new SkillFight(weapon);
        var archer = fight.Spawn(0, fight.Hero.GetAttackRange() + 1);
        archer.Stats.SetBaseStat(StatType.MoveSpeed, 0);
        fight.Run(2);
        Assert.False(IsHurt(archer));

        fight.Learn(SkillName.AttackRange);
        fight.Run(2);

        Assert.True(IsHurt(archer));
    }

    [Theory]
    [InlineData(SkillName.Sword)]
    [InlineData(SkillName.Arrow)]
    [InlineData(SkillName.Dagger)]
    public void A_weapon_strikes_where_the_player_aims(SkillName weapon)
    {
        using var fight = new SkillFight(weapon);
        var (nearest, aimed) = (fight.Spawn(0, 3), fight.Spawn(0, -5));
        fight.Hero.AimedTarget = aimed;

        fight.Run(1);

        Assert.Equal((false, true), (IsHurt(nearest), IsHurt(aimed)));
    }

    [Theory]
    [InlineData(SkillName.Sword, Motion.Strike)]
    [InlineData(SkillName.Arrow, Motion.Shoot)]
    public void A_hero_moves_along_with_his_weapon(SkillName weapon, Motion expected)
    {
        using var fight = new SkillFight(weapon);
        fight.Spawn(0, 4);
        HashSet<Motion> motions = [];
        for (var frame = 0; frame < 100; frame++)
        {
            fight.Run(0.02f);
            motions.Add(fight.Hero.Animator.Motion);
        }
        Assert.Contains(expected, motions);
    }

    [Fact]
    public void A_hero_keeps_facing_his_target_while_his_other_weapon_strikes_elsewhere()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Hero.Stats.SetBaseStat(StatType.WeaponCount_Flat, 1);
        Monster[] enemies = [fight.Spawn(4, 0, 1e9), fight.Spawn(-4, 0, 1e9)];
        Array.ForEach(enemies, static enemy => enemy.IsImmovable = true);
        fight.Run(0.1f);
        for (var frame = 0; frame < 100; frame++)
        {
            fight.Run(0.02f);
            Assert.True(fight.Hero.Animator.IsMirrored);
        }
        Assert.All(enemies, static enemy => Assert.True(IsHurt(enemy)));
    }

    [Fact]
    public void Bows_dont_keep_their_hero_from_walking()
    {
        using var fight = new SkillFight(SkillName.Arrow);
        fight.Spawn(0, 6, 1e9);
        fight.Hero.Stats.SetBaseStat(StatType.WeaponCount_Flat, 3);
        fight.Battle.MoveMode = true;
        fight.Hero.Walk(Vector3.UnitX);
        fight.Run(1);
        Assert.Equal(Motion.Walk, fight.Hero.Animator.Motion);
    }

    [Fact]
    public void Bows_take_turns()
    {
        using var fight = new SkillFight(SkillName.Arrow);
        fight.Spawn(0, 6);
        fight.Hero.Stats.SetBaseStat(StatType.WeaponCount_Flat, 3);
        fight.Run(0.2f);
        var turn = fight.Hero.WeaponSkill!.GetCooldownDuration() / 4;

        var shots = fight.CountCasts(turn * 8);

        Assert.Equal(4, fight.Hero.WeaponSkill.Weapons.Count);
        Assert.InRange(shots, 7, 9);
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 4)]
    public void The_shield_ricochets_to_enemies_it_has_not_hit_yet(int moreRicochets, int expected)
    {
        using var fight = new SkillFight(SkillName.Shield);
        fight.Hero.Stats.SetBaseStat(StatType.Projectile_RicochetCount, moreRicochets);
        Monster[] enemies = [fight.Spawn(0, 3), fight.Spawn(2, 4), fight.Spawn(-2, 5), fight.Spawn(1, 6), fight.Spawn(-1, 7)];

        fight.Run(1.7f);

        Assert.Equal(expected, enemies.Count(IsHurt));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 3)]
    public void The_dagger_ends_in_the_first_enemy_or_passes_through_some(int pierces, int expected)
    {
        using var fight = new SkillFight();
        fight.Hero.Stats.SetBaseStat(StatType.Projectile_PierceCount, pierces);
        Monster[] enemies = [fight.Spawn(1, 2), fight.Spawn(1, 3.2f), fight.Spawn(1, 4.4f), fight.Spawn(1, 5.6f)];
        fight.Learn(SkillName.Dagger);

        fight.Run(0.5f);

        Assert.Equal(expected, enemies.Count(IsHurt));
    }

    [Fact]
    public void Every_extra_weapon_strikes_once_and_is_gone()
    {
        using var fight = new SkillFight(SkillName.Dagger);
        fight.Hero.WeaponSkill!.SkillData.Cooltime = 1000;
        fight.Run(2);
        var attacker = fight.Spawn(0, 4);
        fight.Hero.WeaponSkill.Weapons[0].Object.IsActive = false;

        fight.Hero.WeaponSkill.CounterAttack(attacker);
        fight.Run(1);

        Assert.True(IsHurt(attacker));
        Assert.DoesNotContain(fight.Hero.WeaponSkill.EnumerateAllSkillObjects(), left => left.IsActive);
    }

    [Fact]
    public void A_hero_in_a_crowd_strikes_back_at_every_monster()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var crowd = Enumerable.Range(0, 80).Select(index => fight.Spawn(index % 10 - 5, 2 + index / 10)).ToList();

        crowd.ForEach(fight.Hero.WeaponSkill!.CounterAttack);

        Assert.Equal(crowd.Count, fight.World.Objects.Count(static found => found.Get<Sword_Object>()?.Use is WeaponObjectUse.CounterAttack));
    }

    [Theory]
    [InlineData(SkillName.Sword, nameof(Sword_Object))]
    [InlineData(SkillName.Arrow, nameof(Arrow_Projectile))]
    public void Heroes_who_strike_back_at_each_other_dont_fill_the_field_with_weapons(SkillName weapon, string made)
    {
        using var fight = new SkillFight(weapon);
        var rival = fight.SpawnRival(0, 5);
        rival.SetLoadout(new HeroLoadout { Weapon = weapon });
        foreach (var hero in (Player[])[fight.Hero, rival])
        {
            hero.Stats.SetBaseStat(StatType.Hp, 1e12);
            hero.Stats.CurrentHp = 1e12;
            hero.Stats.SetBaseStat(StatType.WeaponCounterAttackChance, 0.8f);
            hero.Stats.SetBaseStat(StatType.AttackCount, 1);
        }

        fight.Run(5);

        Assert.InRange(fight.World.Objects.Count(found => found.IsActive && found.Name == made), 3, 130);
    }

    /// <summary>Even while a bow shoots, and after a shield has returned from a throw.</summary>
    [Theory]
    [InlineData(SkillName.Arrow, 0)]
    [InlineData(SkillName.Shield, 4)]
    public void A_hovering_weapon_is_drawn_beside_its_hero(SkillName weapon, float attackTime)
    {
        using var fight = new SkillFight(weapon);
        for (var x = -2; x <= 2; x++)
            fight.Spawn(x, 7);
        fight.Run(0.3f);
        fight.Hero.WeaponSkill!.SkillData.Cooltime = attackTime * 1000;
        fight.Run(attackTime);

        var picture = fight.Hero.WeaponSkill.Weapons[0].Object.Get<Engine.Graphics.SpriteView>()!;
        for (var frame = 0; frame < 60; frame++)
        {
            fight.Run(0.02f);
            Assert.Equal(2.5f, picture.Object.ToWorld(picture.Offset).X, 0.45f);
        }
    }

    [Fact]
    public void A_returning_sword_passes_behind_its_hero()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Spawn(5, 0, 1e9).IsImmovable = true;
        var sword = fight.Hero.WeaponSkill!.Weapons[0].Object.Get<SpriteView>()!;
        var framesAtBody = 0;
        for (var frame = 0; frame < 100; frame++)
        {
            fight.Run(0.02f);
            if (Flat.Distance(sword.Object.ToWorld(sword.Offset), fight.Hero.Position) >= 2)
                continue;
            framesAtBody++;
            Assert.True(sword.Order < fight.Hero.Animator.Order);
        }
        Assert.NotEqual(0, framesAtBody);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(6)]
    public void A_hero_hides_none_of_his_weapons(int count)
    {
        using var fight = new SkillFight(SkillName.Shield);
        using var renderer = new Renderer(Stage.Sprites);
        using var picture = new SKBitmap((int)Camera.Canvas.X, (int)Camera.Canvas.Y);
        using var canvas = new SKCanvas(picture);
        var camera = fight.AddCamera();
        fight.Hero.Stats.SetBaseStat(StatType.WeaponCount_Flat, count - 1);
        fight.Run(1);
        var weapons = fight.Hero.WeaponSkill!.Weapons.ConvertAll(static weapon => weapon.Object.Get<SpriteView>()!);
        weapons.ForEach(static weapon => weapon.Flash = SKColors.Magenta);
        var visibleArea = MeasureWeapons();

        weapons.ForEach(static weapon => weapon.Order++);

        Assert.InRange(visibleArea, 0.95f * MeasureWeapons(), float.MaxValue);

        int MeasureWeapons()
        {
            renderer.Draw(canvas, fight.World, camera);
            return picture.Pixels.Count(static pixel => pixel == SKColors.Magenta);
        }
    }

    [Fact]
    public void An_extra_shield_without_a_target_does_not_appear()
    {
        using var fight = new SkillFight(SkillName.Shield);
        fight.Run(0.2f);

        fight.Hero.WeaponSkill!.SpawnExtraWeapon(WeaponObjectUse.Clone, null, Vector3.Zero);

        Assert.DoesNotContain(fight.Hero.WeaponSkill.EnumerateAllSkillObjects(), static left => left.IsActive);
    }

    /// <summary>Even if the hero gets them after the saws.</summary>
    [Theory]
    [InlineData(SkillName.Sword)]
    [InlineData(SkillName.Arrow)]
    public void Double_attacks_strengthen_saws(SkillName weapon)
    {
        using var fight = new SkillFight(weapon);
        fight.Spawn(0, 4, 1e9).IsImmovable = true;
        fight.Learn(SkillName.ChainSawWeapon);
        fight.Run(2);
        var usual = Deal();

        fight.Hero.Stats.SetBaseStat(StatType.Weapon_DoubleAttack, 1);
        fight.Run(2);

        Assert.InRange(Deal() / usual, 1.8, 2.2);

        double Deal()
        {
            var before = fight.Hero.SkillDamageMeter.TotalDamage;
            fight.Run(10);
            return (fight.Hero.SkillDamageMeter.TotalDamage - before).ToDouble();
        }
    }

    [Fact]
    public void Echoes_still_appear_after_the_field_has_been_cleared()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Spawn(0, 5, 1000000000);
        var sword = fight.Hero.WeaponSkill!;
        sword.SkillData.Cooltime = 0.05f;
        for (var round = 0; round < 20; round++)
        {
            fight.Run(0.2f);
            sword.DestroyAllPooledSkillObjects();
        }

        fight.Run(0.5f);

        Assert.NotEmpty(sword.EnumerateAllSkillObjects());
    }

    [Fact]
    public void A_swarm_of_daggers_reappears_after_the_field_has_been_cleared()
    {
        using var fight = new SkillFight(SkillName.Dagger);
        var swarm = fight.Learn(SkillName.Dagger_Evolve);
        fight.Run(0.2f);
        var daggers = swarm.EnumerateAllSkillObjects().Count();

        swarm.DestroyAllPooledSkillObjects();
        fight.Run(0.2f);

        Assert.Equal(daggers, swarm.EnumerateAllSkillObjects().Count());
    }

    [Fact]
    public void A_weapon_that_is_ready_before_it_has_returned_sends_echoes()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var enemy = fight.Spawn(0, 5);
        fight.Hero.WeaponSkill!.SkillData.Cooltime = 0.05f;

        fight.Run(2);

        Assert.InRange(fight.Hero.WeaponSkill.EnumerateAllSkillObjects().Count(), 1, 10);
        Assert.True(enemy.Stats.CurrentHp < 100000 - 20 * 300);
    }

    [Theory]
    [InlineData(SkillName.Sword)]
    [InlineData(SkillName.Arrow)]
    public void Chainsaws_deal_the_damage_of_one_hit_per_cooldown(SkillName weapon)
    {
        using var fight = new SkillFight(weapon);
        fight.Learn(SkillName.ChainSawWeapon);
        var enemy = fight.Spawn(0, 2, 1000000);
        enemy.IsImmovable = true;
        fight.Run(1);
        var before = enemy.Stats.CurrentHp;
        var cooldown = fight.Hero.WeaponSkill!.GetCooldownDuration();

        fight.Run(cooldown * 4);

        var perCooldown = ((before - enemy.Stats.CurrentHp) / 4).ToFloat();
        Assert.Equal(fight.Hero.WeaponSkill.GetSkillDamage().ToFloat(), perCooldown, perCooldown * 0.4f);
    }

    [Fact]
    public void Weapons_added_later_are_saws_like_the_others()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Learn(SkillName.ChainSawWeapon);
        fight.Run(0.2f);
        fight.Hero.Stats.SetBaseStat(StatType.WeaponCount_Flat, 1);
        fight.Run(0.2f);

        Assert.Equal([true, true], fight.Hero.WeaponSkill!.Weapons.Select(static weapon => weapon.IsChainsaw));
    }

    /// <summary>One on top of the other, they would look like a single saw.</summary>
    [Fact]
    public void Saws_spread_around_their_target()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Hero.Stats.SetBaseStat(StatType.WeaponCount_Flat, 1);
        fight.Run(0.2f);
        fight.Learn(SkillName.ChainSawWeapon);
        fight.Run(0.5f);
        fight.Spawn(0, 8, 1e9).IsImmovable = true;
        fight.Hero.Stats.SetBaseStat(StatType.WeaponCount_Flat, 2);
        fight.Run(2);

        var saws = fight.Hero.WeaponSkill!.Weapons;
        for (var i = 0; i < 3; i++)
            Assert.True(Flat.Distance(saws[i].Object.Position, saws[(i + 1) % 3].Object.Position) > 2);
    }

    [Theory]
    [InlineData(SkillName.BloodStrike)]
    [InlineData(SkillName.LifeStrike)]
    [InlineData(SkillName.ChargedStrike)]
    public void Bonuses_to_blows_strengthen_saws(SkillName augment) =>
        Assert.True(HurtCrowd(SkillName.Sword, SkillName.ChainSawWeapon, augment) > 1.2f * HurtCrowd(SkillName.Sword, SkillName.ChainSawWeapon));

    [Theory]
    [InlineData(SkillName.Arrow, SkillName.Arrow_1)]
    [InlineData(SkillName.Shield, SkillName.Shield_1)]
    public void A_card_that_adds_nothing_to_saws_says_so(SkillName weapon, SkillName card)
    {
        using var fight = new SkillFight(weapon);
        fight.Learn(SkillName.ChainSawWeapon);

        Assert.Equal(0, fight.Battle.SkillManager.GetSample(fight.RowOf(card), 0, fight.Hero).ShownValues[0].Value);
    }

    /// <summary>Heavy blows never get faster.</summary>
    [Fact]
    public void Attack_speed_strengthens_heavy_blows()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Learn(SkillName.HeavyBlow);
        fight.Run(0.1f);
        var usual = fight.Hero.WeaponSkill!.GetSkillDamage();

        fight.Learn(SkillName.Sword_5);
        fight.Run(0.1f);

        Assert.True(fight.Hero.WeaponSkill.GetSkillDamage() > usual);
    }

    [Fact]
    public void A_charged_blow_keeps_its_strength_when_it_triggers_a_wave()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var (sword, waves) = (fight.Hero.WeaponSkill!, fight.Learn(SkillName.Sword_Evolve));
        fight.Learn(SkillName.ChargedStrike);
        fight.Run(2);
        fight.Spawn(0, 5);

        Assert.True(sword.FinalizeDamage() > 1.5f * sword.GetSkillDamage());
        Assert.Equal(1, waves.UseCount);
    }

    [Theory]
    [InlineData(SkillName.HeavyBlow)]
    [InlineData(SkillName.ChainSawWeapon)]
    public void Augments_that_change_how_weapons_attack_weaken_none_of_them(SkillName augment)
    {
        SkillName[] weapons = [SkillName.Sword, SkillName.Arrow, SkillName.Shield, SkillName.Dagger];

        Assert.DoesNotContain(weapons, weapon => HurtCrowd(weapon, augment) < HurtCrowd(weapon));
    }

    /// <summary>The weapon's damage to three enemies who stand together.</summary>
    private static BigNumber HurtCrowd(SkillName weapon, params SkillName[] augments)
    {
        using var fight = new SkillFight(weapon);
        foreach (var augment in augments)
            fight.Learn(augment);
        for (var i = -1; i <= 1; i++)
            fight.Spawn(i * 0.8f, 4, 1000000).IsImmovable = true;
        fight.Run(20);
        return fight.Battle.Enemies.Aggregate(BigNumber.Zero, static (sum, enemy) => sum + enemy.Stats.GetStat(StatType.Hp) - enemy.Stats.CurrentHp);
    }

    private static bool IsHurt(Character enemy) => enemy.Stats.CurrentHp < enemy.Stats.GetStat(StatType.Hp);
}
