namespace Quorvane.Tests.Skills.Catalogue;

public class PassiveTests
{
    [Fact]
    public void A_shield_that_lasts_into_the_next_round_stays_visible()
    {
        using var fight = new SkillFight();
        fight.Hero.Stats.AddShield(SkillName.Tranquil, 0, 100, 0, false);
        Assert.True(IsSeen());

        fight.Hero.Revive();

        Assert.True(IsSeen());

        bool IsSeen() => fight.World.Objects.Any(static found => found is { Name: "Shield", IsActive: true });
    }

    [Fact]
    public void A_buff_lasts_as_long_as_its_own_skill_says()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var (fun, cry) = ((SoMuchFun)fight.Learn(SkillName.SoMuchFun), (EQ_UltimateAttackBuff)fight.Learn(SkillName.EQ_UltimateAttackBuff));
        var perKill = fun.OwnStat(StatType.Weapon_AttackSpeed);

        cry.UltimateUsed();
        for (var i = 0; i < 3; i++)
            fun.Killed(fight.Hero, fight.CreateHit(1));
        Assert.Equal(3 * perKill, BonusFrom(fight, SkillName.SoMuchFun, StatType.Weapon_AttackSpeed), 0.001f);
        Assert.True(BonusFrom(fight, SkillName.EQ_UltimateAttackBuff, StatType.Attack_Mult) > 0);
        fight.Run(fun.GetSkillDuration() + 0.1f);
        Assert.Equal(0, BonusFrom(fight, SkillName.SoMuchFun, StatType.Weapon_AttackSpeed));
        fun.Killed(fight.Hero, fight.CreateHit(1));
        fight.Run(cry.GetSkillDuration() - fun.GetSkillDuration() - 1);
        fun.Killed(fight.Hero, fight.CreateHit(1));
        fight.Run(1);

        Assert.Equal(perKill, BonusFrom(fight, SkillName.SoMuchFun, StatType.Weapon_AttackSpeed), 0.001f);
        Assert.Equal(0, BonusFrom(fight, SkillName.EQ_UltimateAttackBuff, StatType.Attack_Mult));
    }

    [Fact]
    public void Standing_firm_raises_no_other_limit_and_restarts_after_a_fall()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var (firm, surge) = (fight.Learn(SkillName.Pile), (VitalitySurge)fight.Learn(SkillName.VitalitySurge));
        var most = (int)firm.OwnStat(StatType.Max_SkillStack);
        fight.Run(20);
        Assert.Equal(most, fight.Hero.FindEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Pile)!.Count);
        for (var i = 0; i < 30; i++)
            surge.Healed(0);
        Assert.Equal(8, fight.Hero.FindEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_VitalitySurge)!.Count);

        fight.Hero.Dead(null, null, false);
        fight.Hero.Revive();
        fight.Run(3.5f);
        Assert.Equal(0, BonusFrom(fight, SkillName.Pile, StatType.Attack_Mult));
        fight.Run(2);

        Assert.InRange(BonusFrom(fight, SkillName.Pile, StatType.Attack_Mult), 0.04f, 0.11f);
        fight.Hero.Object.Position += Vector3.UnitX;
        fight.Run(0.1f);
        Assert.Equal(0, BonusFrom(fight, SkillName.Pile, StatType.Attack_Mult));
    }

    [Fact]
    public void A_hero_who_cant_have_more_health_counts_as_unharmed()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Learn(SkillName.ColdBlood);
        fight.Hero.Stats.CurrentHp *= 0.5f;
        fight.Run(0.1f);
        Assert.Equal(0, BonusFrom(fight, SkillName.ColdBlood, StatType.Attack_Mult));

        fight.Learn(SkillName.GlassCannon);
        fight.Run(0.1f);

        Assert.True(BonusFrom(fight, SkillName.ColdBlood, StatType.Attack_Mult) > 0);
    }

    [Fact]
    public void A_skill_that_never_repeats_still_cools_down()
    {
        using var fight = new SkillFight();
        fight.Spawn(0, 6, 1e9).IsImmovable = true;
        fight.Hero.Stats.SetBaseStat(StatType.All_Skill_DoubleAttack, 1);
        var bolt = fight.Learn(SkillName.Firebolt);
        fight.Learn(SkillName.MagicOverload);

        fight.Run(20);

        Assert.InRange(bolt.UseCount, 14, 24);
    }

    [Fact]
    public void Casts_charge_weapon_attacks_and_the_bonus_ends_with_the_last_charge()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var charge = (Charge)fight.Learn(SkillName.Charge);
        for (var i = 0; i < 2; i++)
            charge.AttackStarts(fight.RowOf(SkillName.Firebolt));

        charge.AttackEnds(fight.RowOf(SkillName.Sword));
        Assert.True(BonusFrom(fight, SkillName.Charge, StatType.Weapon_Damage_Mult) > 0);
        charge.AttackEnds(fight.RowOf(SkillName.Sword));

        Assert.Equal(0, BonusFrom(fight, SkillName.Charge, StatType.Weapon_Damage_Mult));
        Assert.False(fight.Hero.ExistBuff(SkillEffectName.Buff_Charge));
    }

    [Fact]
    public void The_fight_behind_the_lobby_grants_no_charges()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var charge = (Charge)fight.Learn(SkillName.Charge);
        fight.Battle.BattleContents = BattleContents.IdleStage;

        charge.AttackStarts(fight.RowOf(SkillName.Firebolt));

        Assert.Equal(0, BonusFrom(fight, SkillName.Charge, StatType.Weapon_Damage_Mult));
    }

    [Fact]
    public void Heals_that_strike_enemies_purify_only_once()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var enemy = fight.Spawn(0, 3);
        fight.Learn(SkillName.RecoveryRecoil).SetRemainCooltime(0);
        var purify = (Purify)fight.Learn(SkillName.Purify);
        (purify.RemainCooltime, purify.RemainTriggerCount) = (0, 1);
        fight.Hero.Stats.CurrentHp = 1000;

        purify.HitLanded(enemy, fight.CreateHit(1));

        Assert.False(purify.CheckSkillAvailable());
        Assert.True(enemy.Stats.CurrentHp < enemy.Stats.GetStat(StatType.Hp));
    }

    [Fact]
    public void Purifying_frees_from_every_affliction()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var enemy = fight.Spawn(0, 30);
        fight.Hero.AddCCState(enemy, SkillEffectName.Debuff_Stun, 10);
        fight.Hero.AddCCState(enemy, SkillEffectName.Debuff_Freeze, 10);
        fight.SpawnRival(0, 40).AddSkill(SkillName.Swamp, 1);
        var purify = (Purify)fight.Learn(SkillName.Purify);
        (purify.RemainCooltime, purify.RemainTriggerCount) = (0, 1);

        purify.HitLanded(enemy, fight.CreateHit(1));

        Assert.Empty(fight.Hero.DebuffList);
        Assert.Equal(0, fight.Hero.Stats.GetStat(StatType.MoveSpeed_Mult));
        Assert.False(SkillController.CheckOwnerInability(fight.Hero));
    }

    [Fact]
    public void A_shield_counts_for_a_skill_learned_later_until_it_breaks()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Hero.Stats.AddShield(SkillName.Tranquil, 0, 100, 0, false);
        fight.Learn(SkillName.ShieldBash);
        Assert.True(BonusFrom(fight, SkillName.ShieldBash, StatType.Attack_Mult) > 0);

        fight.Hero.Damaged(new DamageInfo(fight.Spawn(0, 3), SkillName.None, SkillAttribute.None, 200, 0, 1, true, default, false, isTrueDamage: true));

        Assert.Equal(0, BonusFrom(fight, SkillName.ShieldBash, StatType.Attack_Mult));
    }

    [Fact]
    public void A_bulwark_needs_a_shield_held_for_a_while_and_ends_with_it()
    {
        using var fight = new SkillFight(SkillName.Shield);
        fight.Hero.PlayerState.EquipWeaponType = SkillName.Shield;
        fight.Learn(SkillName.Shield_RuneSkill);
        for (var i = 0; i < 2; i++)
        {
            fight.Hero.Stats.AddShield(SkillName.Tranquil, 5.5f, 100, 0, false);
            fight.Run(4.5f);
            Assert.Equal(0, fight.Hero.Stats.GetStat(StatType.DamageReduction));
            fight.Run(0.8f);
            Assert.True(fight.Hero.Stats.GetStat(StatType.DamageReduction) > 0);
            fight.Run(0.5f);
            Assert.Equal(0, fight.Hero.Stats.GetStat(StatType.DamageReduction));
        }
    }

    [Fact]
    public void Excess_healing_adds_up()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Learn(SkillName.Overheal);

        fight.Hero.Heal(100, false);
        fight.Hero.Heal(50, false);

        Assert.Equal(150, fight.Hero.Stats.TotalShield);
    }

    [Fact]
    public void Enemies_are_pushed_off_a_nearly_dead_hero_and_stunned_when_he_revives()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var enemy = fight.Spawn(0, 3);
        fight.Learn(SkillName.EscapePlan).SetRemainCooltime(0);
        fight.Learn(SkillName.Revive);

        fight.Hero.Stats.CurrentHp *= 0.35f;
        fight.Hero.Damaged(Blow(10000));
        fight.Run(1);
        Assert.True(enemy.Position.Z > 5);
        fight.Hero.Damaged(Blow(1e9));

        Assert.Equal((false, true), (fight.Hero.IsDead, fight.Hero.IsInvincible));
        Assert.True(enemy.HasCC(SkillEffectName.Debuff_Stun));
        fight.Run(0.6f);
        Assert.False(fight.Hero.IsInvincible);

        DamageInfo Blow(double damage) =>
            new(enemy, SkillName.None, SkillAttribute.None, damage, 0, enemy.GetSkillUniqueId(), true, default, false, isTrueDamage: true);
    }

    [Fact]
    public void An_undying_hero_dies_when_the_time_is_up_but_not_in_the_next_battle()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Spawn(0, 30);
        var undying = fight.Learn(SkillName.UnDying);
        var blow = new DamageInfo(fight.Battle.Enemies[0], SkillName.None, SkillAttribute.None, 1000000, 0, 1, true, default, false, isTrueDamage: true);

        fight.Hero.Damaged(blow);
        fight.Run(undying.GetSkillDuration() - 0.5f);
        Assert.False(fight.Hero.IsDead);
        fight.Battle.IsBattleStart = false;
        fight.Hero.ResetSkillEffects(true);
        Assert.False(fight.Hero.IsDead);

        fight.Battle.IsBattleStart = true;
        fight.Hero.Damaged(blow);
        fight.Run(undying.GetSkillDuration() + 0.5f);
        Assert.True(fight.Hero.IsDead);
    }

    [Fact]
    public void Evading_everything_ends_after_its_duration_and_with_the_battle()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var ghost = fight.Learn(SkillName.Ghost);
        ghost.SetRemainCooltime(0);

        fight.Hero.IsAttackable(fight.CreateHit(1));
        fight.Run(0.1f);
        Assert.Equal((1, 0.5f), (fight.Hero.Evasions, fight.Hero.Animator.Opacity));
        fight.Run(ghost.SkillData.Duration);
        Assert.Equal((0, 1), (fight.Hero.Evasions, fight.Hero.Animator.Opacity));

        ghost.SetRemainCooltime(0);
        fight.Hero.IsAttackable(fight.CreateHit(1));
        fight.Run(0.1f);
        fight.Battle.IsBattleStart = false;
        fight.Run(0.1f);
        Assert.Equal(1, fight.Hero.Animator.Opacity);
        fight.Hero.InitCharacter(CharacterType.Player, 0);
        Assert.Equal(0, fight.Hero.Evasions);
    }

    [Theory]
    [InlineData(SkillName.Dagger, true)]
    [InlineData(SkillName.Sword, false)]
    public void The_dagger_rune_shields_only_heroes_with_daggers(SkillName weapon, bool isShielded)
    {
        using var fight = new SkillFight(weapon);

        ((Dagger_RuneSkill)fight.Learn(SkillName.Dagger_RuneSkill)).Evaded(fight.Spawn(0, 3));

        Assert.Equal(isShielded, fight.Hero.Stats.TotalShield > 0);
    }

    [Fact]
    public void Seeds_lie_until_their_owner_comes_and_then_strengthen_him()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Battle.MoveMode = true;
        var dark = (DarkSeed)fight.Learn(SkillName.DarkSeed);
        dark.SkillData.GetSkillStat(StatType.TriggerChance)!.BaseStat = 1;

        for (var i = 0; i < 8; i++)
            dark.Drop(new Vector3(12, 0, 0));
        fight.Run(3);
        Assert.Equal(5, dark.ExistSeeds.Count);
        dark.DestroyAllPooledSkillObjects();
        Assert.Empty(dark.ExistSeeds);
        for (var i = 0; i < 8; i++)
            dark.Drop(new Vector3(12, 0, 0));
        fight.Run(3);
        Assert.False(fight.Hero.ExistBuff(SkillEffectName.Buff_DarkSeed));

        while (dark.ExistSeeds is [var seed, ..])
        {
            fight.Hero.Object.Position = seed.Object.Position;
            fight.Run(0.7f);
        }

        Assert.Equal(5, fight.Hero.FindEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_DarkSeed)!.Count);
    }

    [Fact]
    public void Seeds_come_to_an_owner_who_cannot_walk()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var dark = (DarkSeed)fight.Learn(SkillName.DarkSeed);
        dark.SkillData.GetSkillStat(StatType.TriggerChance)!.BaseStat = 1;

        dark.Drop(new Vector3(12, 0, 0));
        fight.Run(3);

        Assert.Empty(dark.ExistSeeds);
        Assert.True(fight.Hero.ExistBuff(SkillEffectName.Buff_DarkSeed));
    }

    [Fact]
    public void An_upgrade_adds_as_much_to_each_skill_whatever_bonus_they_all_have()
    {
        using var fight = new SkillFight();
        fight.Learn(SkillName.GiantPower);
        foreach (var skill in new[] { SkillName.Laser, SkillName.Tornado })
        {
            var (parent, upgrade) = (fight.Learn(skill).SkillData, fight.RowOf(SkillName.MOD_Damage_0).Clone());
            var before = parent.GetDamageBonus(0, fight.Hero);
            upgrade.ParentSkill = skill;
            fight.Hero.AddSkill(upgrade, 1);
            Assert.Equal(upgrade.Stats[0].BaseStat, parent.GetDamageBonus(0, fight.Hero) - before, 0.001f);
            Assert.Equal(upgrade.Stats[0].BaseStat, fight.Hero.OwnSkills[upgrade.GetSkillKey()].OwnStat(StatType.Damage_Mult));
        }
    }

    [Fact]
    public void Heavy_blows_keep_the_bonus_of_the_highest_speed_and_show_it()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var usual = fight.Hero.WeaponSkill!.GetSkillDamage();
        var heavy = fight.Learn(SkillName.HeavyBlow);
        foreach (var speed in new[] { 0, 0.5f, 0 })
        {
            fight.Hero.Stats.SetBaseStat(StatType.Weapon_AttackSpeed, speed);
            fight.Run(0.1f);
            Assert.Equal(100 * (fight.Hero.WeaponSkill.GetSkillDamage() / usual - 1).ToFloat(), heavy.ShownValues[0].Value, 0.1f);
        }
    }

    [Fact]
    public void Luck_and_size_take_effect_at_once()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var enemy = fight.Spawn(0, 3);
        var bolt = fight.Learn(SkillName.Thunderbolt);
        bolt.SkillData.GetSkillStat(StatType.TriggerChance)!.BaseStat = 0.47f;
        fight.Learn(SkillName.Megabolt);
        fight.Learn(SkillName.TriggerChance);
        Assert.DoesNotContain(false, Enumerable.Range(0, 50).Select(_ => bolt.CheckTriggerChance()));

        var hp = fight.Hero.Stats.CurrentHp;
        fight.Learn(SkillName.HitBlock);
        for (var hit = 0; hit < 5; hit++)
            fight.Hero.Damaged(new DamageInfo(enemy, SkillName.None, SkillAttribute.None, 10, 0, hit, true, default, true));
        Assert.Equal((hp, 0), (fight.Hero.Stats.CurrentHp, fight.Hero.Stats.HitBlockCount));

        fight.Learn(SkillName.GoldenKnuckle);
        fight.Hero.AddLuckyCoin(10);
        fight.Run(0.1f);
        Assert.True(BonusFrom(fight, SkillName.GoldenKnuckle, StatType.CritChance) > 0);
        fight.Hero.UseLuckyCoin(fight.Hero.GetLuckyCoin(false));
        fight.Run(0.1f);
        Assert.Equal(0, BonusFrom(fight, SkillName.GoldenKnuckle, StatType.CritChance));

        fight.Learn(SkillName.Growth);
        Assert.Equal(1.15f, fight.Hero.Object.LocalScale.X, 0.001f);
    }

    [Theory]
    [InlineData(SkillName.AD_AttackBuff, StatType.Attack, 130)]
    [InlineData(SkillName.AD_SpeedBuff, StatType.Weapon_AttackSpeed, 0.3f)]
    public void A_battle_chest_buff_lasts_a_minute_and_renews_when_granted_again(SkillName buff, StatType stat, float raised)
    {
        using var fight = new SkillFight();
        var (gift, usual) = ((AdBuff)fight.Learn(buff), Now());
        gift.Grant();
        fight.Run(50);
        gift.Grant();
        fight.Run(59);
        Assert.Equal(raised, Now(), 0.001f);
        fight.Run(1.1f);
        Assert.Equal(usual, Now());

        float Now() => fight.Hero.Stats.GetStat(stat).ToFloat();
    }

    private static float BonusFrom(SkillFight fight, SkillName skill, StatType stat) => fight.Hero.Stats.GetSkillStat(skill, stat).ToFloat();
}
