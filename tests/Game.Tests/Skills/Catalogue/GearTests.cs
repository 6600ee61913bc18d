using SkiaSharp;

namespace Quorvane.Tests.Skills.Catalogue;

public class GearTests
{
    [Fact]
    public void A_wall_of_ice_takes_each_touch_once_and_cools_down_when_it_breaks()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var ice = (EternalIce)fight.Learn(SkillName.EternalIce);
        ice.SetRemainCooltime(0);
        fight.Run(0.1f);
        fight.Spawn(0, 0.5f);
        fight.Run(0.04f);
        Assert.Equal(0, fight.Hero.Stats.LostHp);
        var enemy = fight.Spawn(0.5f, 0);
        enemy.Stats.SetBaseStat(StatType.Attack, ice.OwnStat(StatType.MaxHp_Ratio) * 0.6f * fight.Hero.Stats.GetStat(StatType.Hp).ToFloat());

        var obelisk = ((IBattle)fight.Battle).Spawn(nameof(MonsterKey.Monster_Obelisk), CharacterType.Obelisk, 0, new Vector3(0, 0, 0.5f), 1, false)!;

        Assert.False(ice.TryBlockContact(obelisk));
        Assert.True(ice.TryBlockContact(enemy));
        Assert.True(ice.TryBlockContact(enemy));
        Assert.True(ice.TryGetAttackPoint(new Vector3(20, 0, 0), out var point) && point.X < 5);
        Assert.True(enemy.Position.X > 1.5f);
        Assert.Equal(0, ice.RemainCooltime);

        fight.Run(0.04f);
        ice.TryBlockContact(enemy);
        Assert.False(ice.TryGetAttackPoint(default, out _));
        Assert.True(ice.RemainCooltime > 10);
    }

    [Fact]
    public void An_equipped_relic_follows_the_hero_and_is_ready_sooner()
    {
        using var fight = new SkillFight();
        fight.Hero.SetLoadout(new HeroLoadout { EquipmentSkills = [new LoadoutSkill(SkillName.Excaliver, 3, CooldownShare: 0.7f)] });
        var relic = fight.Hero.GetSkillController(SkillName.Excaliver)!;

        Assert.True(fight.Hero.RelicObject.Exists());
        Assert.Equal((3, 14), (relic.OwnedLevel, MathF.Round(relic.RemainCooltime)));
        fight.Run(14.5f);
        Assert.InRange(relic.RemainCooltime, 13, 14);
        var left = relic.RemainCooltime;
        ((Excaliver)relic).AttackTaken(fight.CreateHit(1));
        Assert.Equal(left - 1, relic.RemainCooltime, 0.001f);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Only_plain_hits_make_critical_ones_stronger(int criticalTier, bool isStronger)
    {
        using var fight = new SkillFight(SkillName.Sword);
        var gift = (EQ_CritDamageUp)fight.Learn(SkillName.EQ_CritDamageUp);
        gift.AttackLanded(fight.Hero, new DamageInfo(fight.Hero, SkillName.Sword, SkillAttribute.None, 1, criticalTier, 0, true, default, true));
        Assert.Equal(isStronger, fight.Hero.Stats.GetSkillStat(SkillName.EQ_CritDamageUp, StatType.CritDamage) > 0);
    }

    [Fact]
    public void Stones_give_their_own_strength_and_gear_improves_what_masteries_teach()
    {
        using var fight = new SkillFight();
        fight.Hero.SetLoadout(new HeroLoadout
        {
            EquipmentSkills = [new LoadoutSkill(SkillName.EQ_Lightning)],
            MasterySkills = [SkillName.LightningDisk],
            StoneSkills = [new LoadoutSkill(SkillName.ES_FireIncrease, Tier: Tier.A, Value: 0.5f)],
        });
        var stone = fight.Battle.SkillManager.GetSkillRef(SkillName.ES_FireIncrease)!.Stats[0].BaseStat;

        Assert.Equal(stone * 0.5f, fight.Hero.Stats.GetStat(StatType.Fire_AttributeDamage).ToFloat(), 0.001f);
        var disks = fight.Hero.GetSkillController(SkillName.LightningDisk)!;
        Assert.Equal(disks.SkillData.BaseSkillCount + 1, disks.GetSkillCount());
    }

    [Fact]
    public void Skeletons_are_replaced_up_to_their_limit_and_fall_with_their_master()
    {
        using var fight = new SkillFight();
        var master = fight.Spawn(0, 12, key: MonsterKey.Monster_Necromancer);
        master.AddSkill(SkillName.Summon, 1);
        master.FindSkill<Summon>()!.SetSummonData(MonsterKey.Monster_Skeleton, 4);
        fight.Run(25);
        Assert.Equal(4, Skeletons());

        fight.Battle.Enemies.Find(enemy => enemy.Type == CharacterType.Monster_Minion)!.Dead(null, null, false);
        fight.Run(11);
        Assert.Equal(4, Skeletons());

        master.Damaged(fight.CreateHit(1000000));
        fight.Run(2);
        Assert.Equal(0, Skeletons());

        int Skeletons() => fight.Battle.Enemies.Count(enemy => enemy is { Type: CharacterType.Monster_Minion, IsDead: false });
    }

    [Fact]
    public void Dark_counter_strikes_at_the_cast_after_its_count_and_ignores_weapon_attacks()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var enemy = fight.Spawn(0, 3);
        var dark = (CounterDark)fight.Learn(SkillName.CounterDark);
        (dark.RemainCooltime, dark.RemainTriggerCount) = (0, 2);

        foreach (var attack in (SkillName[])[SkillName.Firebolt, SkillName.Sword, SkillName.Firebolt])
            dark.AttackStarts(fight.RowOf(attack));
        Assert.False(enemy.ExistDebuff(SkillEffectName.Debuff_Stun));
        dark.AttackStarts(fight.RowOf(SkillName.Firebolt));

        Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_Stun));
    }

    [Fact]
    public void Darkness_drops_enemies_elsewhere_even_while_they_are_pushed()
    {
        using var fight = new SkillFight();
        var (dark, enemy) = ((EQ_Dark)fight.Learn(SkillName.EQ_Dark), fight.Spawn(0, 10));
        enemy.KnockBack(null, Vector3.UnitZ, 0.5f, true);
        fight.Run(0.1f);

        dark.TeleportAway(enemy, fight.CreateHit(1));
        fight.Run(0.1f);

        Assert.Equal(0, Flat.Distance(enemy.Position, fight.Hero.Position), 1f);
    }

    [Fact]
    public void A_burst_of_blades_flies_on_from_the_enemy_that_was_hit()
    {
        using var fight = new SkillFight(SkillName.Dagger);
        var (burst, enemy) = ((EQ_Shuriken_Pierce)fight.Learn(SkillName.EQ_Shuriken_Pierce), fight.Spawn(0, 30));
        var others = Enumerable.Range(0, 12).Select(i => fight.Spawn(3 * MathF.Sin(i * MathF.PI / 6), 30 + 3 * MathF.Cos(i * MathF.PI / 6))).ToList();
        burst.SetRemainCooltime(0);

        burst.HitLanded(enemy, new DamageInfo(fight.Hero, SkillName.Dagger, SkillAttribute.None, 1, 0, 0, true, default, true));
        fight.Run(0.5f);

        Assert.Equal(burst.GetSkillCount(), others.Count(static other => other.Stats.LostHp > 0));
    }

    [Fact]
    public void A_thick_skull_softens_the_first_hit_after_health_ran_low()
    {
        using var fight = new SkillFight();
        var (skull, enemy, stats) = (fight.Learn(SkillName.EQ_MoriboundDamageReduce), fight.Spawn(0, 40), fight.Hero.Stats);
        skull.SetRemainCooltime(0);
        stats.CurrentHp *= skull.OwnStat(StatType.MaxHp_Ratio) + 0.05f;
        stats.SetHitBlock(1, false);

        Assert.Equal([0, 10000, 7000], [TakeHit(), TakeHit(), TakeHit()]);

        float TakeHit()
        {
            var before = stats.CurrentHp;
            fight.Hero.Damaged(new DamageInfo(enemy, SkillName.None, SkillAttribute.None, 10000, 0, enemy.GetSkillUniqueId(), true, default, false));
            return MathF.Round((before - stats.CurrentHp).ToFloat());
        }
    }

    [Fact]
    public void Bleeding_hurts_at_once_and_weakens_healing_until_it_ends()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var (bleed, enemy) = ((EQ_Bleed)fight.Learn(SkillName.EQ_Bleed), fight.Spawn(0, 40));

        bleed.SetBleedEffect(enemy);
        fight.Run(0.06f);
        Assert.True(enemy.Stats.CurrentHp < enemy.Stats.GetStat(StatType.Hp));
        Assert.True(enemy.Stats.GetStat(StatType.Heal_EffectIncrease) < 0);
        fight.Run(bleed.GetSkillDuration() + 0.1f);

        Assert.Equal(0, enemy.Stats.GetStat(StatType.Heal_EffectIncrease));
    }

    [Fact]
    public void Whoever_bleeds_loses_red_drops()
    {
        using var fight = new SkillFight();
        using var renderer = new Renderer(Stage.Sprites);
        using var picture = new SKBitmap((int)Camera.Canvas.X, (int)Camera.Canvas.Y);
        using var canvas = new SKCanvas(picture);
        var camera = fight.AddCamera();
        var enemy = fight.Spawn(6, 0, key: MonsterKey.Monster_Skeleton);
        var bleeding = (EQ_Bleed)fight.Learn(SkillName.EQ_Bleed);
        Assert.False(ShowsBlood());
        bleeding.SetBleedEffect(enemy);
        fight.Run(0.5f);
        Assert.True(ShowsBlood());
        fight.Run(4);
        Assert.False(ShowsBlood());

        bool ShowsBlood()
        {
            renderer.Draw(canvas, fight.World, camera);
            return picture.Pixels.Any(static color => color is { Red: > 200, Green: < 70, Blue: > 40 and < 70 });
        }
    }

    [Fact]
    public void A_bonus_for_being_shielded_lasts_until_the_last_shield_is_gone()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Learn(SkillName.EQ_HitShield_AttackUp);
        var stats = fight.Hero.Stats;

        stats.AddShield(SkillName.Overheal, 1, 100, 0, false);
        stats.AddShield(SkillName.Tranquil, 3, 100, 0, false);
        fight.Run(2);
        Assert.True(stats.GetSkillStat(SkillName.EQ_HitShield_AttackUp, StatType.Attack_Mult) > 0);
        fight.Run(1.5f);

        Assert.Equal(0, stats.GetSkillStat(SkillName.EQ_HitShield_AttackUp, StatType.Attack_Mult));
    }

    [Theory]
    [InlineData(SkillName.Tranquil, true)]
    [InlineData(SkillName.EQ_MoriboundShield_Shield, false)]
    public void A_shield_for_not_being_hit_returns_but_one_for_low_health_comes_only_once(SkillName skill, bool comesAgain)
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Learn(skill);
        var (enemy, stats) = (fight.Spawn(0, 40), fight.Hero.Stats);
        stats.CurrentHp *= 0.35f;
        foreach (var isShielded in new[] { true, comesAgain })
        {
            fight.Hero.Damaged(
                new DamageInfo(enemy, SkillName.None, SkillAttribute.None, 10000, 0, enemy.GetSkillUniqueId(), true, default, false, isTrueDamage: true));
            fight.Run(6);
            Assert.Equal(isShielded, stats.TotalShield > 0);
            stats.RemoveAllShields();
        }
    }

    /// <summary>Who pays for his attacks with health would waste it.</summary>
    [Fact]
    public void A_shield_for_low_health_waits_for_a_hit()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Learn(SkillName.EQ_MoriboundShield_Shield);
        fight.Hero.Stats.CurrentHp *= 0.2f;
        fight.Run(1);
        Assert.True(fight.Hero.Stats.TotalShield == 0);
    }

    [Fact]
    public void A_heavy_stare_throws_back_enemies_who_touch_the_hero()
    {
        using var fight = new SkillFight();
        fight.Learn(SkillName.EQ_MoriboundShield);
        var enemy = fight.Spawn(0, 0.8f);
        fight.Run(1.2f);
        Assert.True(enemy.Position.Z > 6.5f);
    }

    [Fact]
    public void Daggers_hunt_by_themselves_and_return()
    {
        using var fight = new SkillFight(SkillName.Dagger);
        fight.LearnWithParents(SkillName.Dagger_Evolve);
        var enemy = fight.Spawn(0, 10);
        fight.Run(2);
        Assert.True(enemy.Stats.CurrentHp < enemy.Stats.GetStat(StatType.Hp));

        enemy.Damaged(fight.CreateHit(1000000));
        fight.Run(3);

        var swarm = fight.World.Objects.Where(found => found.Get<Dagger_Evolve_Projectile>() is not null).ToList();
        Assert.Equal(3, swarm.Count);
        Assert.All(swarm, dagger => Assert.True(Flat.Distance(dagger.Position, fight.Hero.Position) < 6));
    }

    /// <summary>Most shots end at their target, however large they are.</summary>
    [Fact]
    public void Runes_enlarge_only_skills_that_deal_more_damage_when_larger()
    {
        var enlarged = DataLoader.DataLoad<RuneItem>("Data/Rune").SelectMany(static rune => rune.EquipStats)
            .Where(static stat => stat.StatType == StatType.SkillSize);

        Assert.DoesNotContain(enlarged, static stat => HurtScattered(stat.SkillName, 1) < 1.1f * HurtScattered(stat.SkillName, 0));
    }

    /// <summary>Damage of the enlarged skill to six enemies, who stand elsewhere in each of five fights.</summary>
    private static float HurtScattered(SkillName skill, float larger) => Enumerable.Range(0, 5).Sum(fightIndex =>
    {
        using var fight = new CardFight(skill);
        fight.Hero.Stats.SetModifierStat(skill, StatType.SkillSize, larger);
        for (var i = 0; i < fight.Enemies.Count; i++)
            fight.Enemies[i].Object.Position = Flat.Direction(67 * i + 31 * fightIndex) * (2 + (i + fightIndex) % 6 * 1.2f);
        return fight.Play(11).BlowsOf().Sum(static blow => blow.Share);
    });
}
