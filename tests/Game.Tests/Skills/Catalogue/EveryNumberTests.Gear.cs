namespace Quorvane.Tests.Skills.Catalogue;

using static Quorvane.Core.SkillName;

// Skills taught by gear.
public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Gear = new()
    {
        [EQ_Light] = static fight => [fight.Chance()],
        [EQ_Dark] = static fight =>
        {
            var (card, hit) = ((Quorvane.EQ_Dark)fight.LearnCard(),
                new DamageInfo(fight.Hero, CounterDark, SkillAttribute.Dark, CardFight.Attack, 0, 0, true, default, false));
            fight.Enemy.Type = CharacterType.Monster_Boss;
            card.TeleportAway(fight.Enemy, hit);
            return [fight.HardestHit(CounterDark)];
        },
        [EQ_UltimateAttackBuff] = static fight =>
        {
            var chance = fight.Gain(StatType.CritChance, Unleash);
            fight.Run(20);
            return fight.WatchBuff(StatType.Attack_Mult, hero => Unleash(fight.LearnCard())) is [var attack, var lasts] ? [attack, chance, lasts] : [];
        },
        [EQ_UltimateDefenceBuff] = static fight =>
        {
            var shield = fight.WatchShield(() => Unleash(fight.LearnCard()));
            return fight.WatchBuff(StatType.Defence_Mult, hero => Unleash(fight.LearnCard())) is [var defense, var lasts] ? [shield[0], defense, lasts] : [];
        },
        [EQ_Bleed] = static fight =>
        {
            var chance = fight.Chance();
            ((Quorvane.EQ_Bleed)fight.LearnCard()).SetBleedEffect(fight.Enemy);
            var healing = -100 * fight.Enemy.Stats.GetStat(StatType.Heal_EffectIncrease).ToFloat();
            var lasts = fight.WaitWhile(() => fight.Enemy.ExistDebuff(SkillEffectName.Debuff_Bleed));
            return [chance, fight.DamagePerSecond(), lasts, healing];
        },
        [EQ_Bleed_TakenDamageUp] = static fight => [fight.Play(0).DamageBonusAgainst(SkillEffectName.Debuff_Bleed)],
        [EQ_Bleed_Explosion] = static fight =>
        {
            fight.Surround(6, 4.5f).LearnCard().SetRemainCooltime(0);
            return [.. fight.WatchDeath(SkillEffectName.Debuff_Bleed), fight.LearnCard().CooltimeOrigin];
        },
        [EQ_ShieldPierce_Defence] = static fight =>
        {
            fight.LearnCard();
            fight.Enemy.Stats.SetBaseStat(StatType.Defence, 1);
            fight.Hit(fight.Enemy);
            return [100 * (1 - fight.Enemy.Stats.GetStat(StatType.Defence).ToFloat())];
        },
        [EQ_Whirlwind] = static fight => fight.Surround(1, 0.5f).WatchCasts(),
        [EQ_Strafe] = static fight => [fight.Chance(), CountArrows(fight)],
        [EQ_Strafe_CountUp] = static fight => [fight.MeasureIncrease(() => CountArrows(fight))],
        [EQ_AddArrows] = static fight => fight.WatchUpgrade(),
        [EQ_RainOfArrow_Reduce] = static fight => fight.IntervalBetween("EQ_RainOfArrow_Area", 60, false) is var usual
            ? [100 * (usual / fight.IntervalBetween("EQ_RainOfArrow_Area", 60) - 1)] : [],
        [EQ_HitCounterAttack_Heal] = static fight => [2 * fight.Heal(static card => ((ICounters)card).Countered(null!))],
        [EQ_HitCounterAttack_Recovery] = static fight =>
        {
            var card = (Quorvane.EQ_HitCounterAttack_Recovery)fight.LearnCard();
            card.Countered(null!);
            var (chance, damage, lasts) = (fight.CardBonus(StatType.WeaponCounterAttackChance), fight.CardBonus(StatType.WeaponCounterAttackDamage),
                fight.WaitWhile(() => fight.CardBonus(StatType.WeaponCounterAttackChance) > 0));
            card.Countered(null!);
            for (var i = 0; i < 30; i++)
                card.HitTaken(null!);
            return [lasts, chance, damage, fight.CardBonus(StatType.WeaponCounterAttackChance) / chance];
        },
        [EQ_HitShield] = static fight => [fight.Chance(), .. fight.WatchShield(() =>
        {
            while (fight.Hero.Stats.TotalShield <= 0)
                ((ITakesAttack)fight.LearnCard()).AttackTaken(fight.IncomingHit);
        })],
        [EQ_HitShield_AttackUp] = static fight => [fight.Gain(StatType.Attack_Mult, _ => fight.Shield(1))],
        [EQ_WaveShield_ReduceDamage] = static fight => [fight.Gain(StatType.DamageReduction, _ => fight.Shield(1))],
        [EQ_MultiStrike] = static fight => fight.WatchStacks(StatType.Weapon_AttackSpeed, static card => ((Quorvane.EQ_MultiStrike)card).RaiseWeaponSpeed()),
        [EQ_ShieldPierce] = static fight => fight.WatchStats(),
        [EQ_PierceFixedDamage] = static fight => [PassOn(fight, static shot => shot.PierceCount = 1)],
        [EQ_RicochetFixedDamage] = static fight => [PassOn(fight, static shot => shot.RicochetCount = 1)],
        [EQ_Shuriken] = static fight => fight.WatchHit(critical: 1),
        [EQ_CritDamageUp] = static fight => fight.WatchStacks(StatType.CritDamage,
            card => ((ILandsAttack)card).AttackLanded(null!, new DamageInfo(fight.Hero, None, SkillAttribute.None, 1, 0, 0, true, default, true))),

        [EQ_WaveAttackUp] = static fight => fight.WatchStacks(StatType.Attack_Mult, ClearWave),
        [EQ_WaveAttackUp_Berserk] = static fight => [fight.Gain(StatType.Attack_Mult, _ => fight.HealthPercent = 49.9f) / 50, 1],
        [EQ_WaveHeal] = static fight => [fight.Heal(ClearWave)],
        [EQ_WaveHeal_Recover] = static fight => fight.WatchHeals() is [var heal, var pause] ? [pause, 2 * heal] : [],
        [EQ_WaveShield] = static fight => fight.WatchShield(() => ClearWave(fight.LearnCard())),
        [EQ_WaveShield_Heal] = static fight =>
        {
            fight.Shield(1);
            return fight.WatchHeals();
        },
        [EQ_WaveWeaponSpeed] = static fight => fight.WatchBuff(StatType.Weapon_AttackSpeed, static hero => hero.ActivateWaveUpEffects()),
        [EQ_WaveSkillSpeed] = static fight => fight.WatchBuff(StatType.Skill_AttackSpeed, static hero => hero.ActivateWaveUpEffects()),
        [EQ_WaveWeaponSpeed_Duration] = static fight =>
            [fight.MeasureIncrease(() => fight.Lasting(StatType.Weapon_AttackSpeed, fight.Hero.ActivateWaveUpEffects))],
        [EQ_WaveSkillSpeed_Duration] = static fight =>
            [fight.MeasureIncrease(() => fight.Lasting(StatType.Skill_AttackSpeed, fight.Hero.ActivateWaveUpEffects))],

        [EQ_HitCounterAttackChance] = static fight => fight.WatchStacks(StatType.WeaponCounterAttackChance, static card => ((ITakesHit)card).HitTaken(null!)),
        [EQ_HitCounterAttackChance_Increase] = static fight => [fight.MeasureIncrease(() => CounterChanceGain(fight, 1))],
        [EQ_HitCounterAttackChance_Stack] = static fight => [fight.MeasureIncrease(() => CounterChanceGain(fight, 30)) / CounterChanceGain(fight, 1)],
        [EQ_HitRage] = static fight => [fight.Chance(), fight.UltimateGain(static card => ((ITakesHit)card).HitTaken(null!))],
        [EQ_HitRage_Buff] = static fight => [fight.Chance(), .. fight.WatchStacks(StatType.All_AttackSpeed, card => fight.TakeHits())],
        [EQ_HitRage_Berserk] = static fight => fight.WatchStats(),
        [EQ_Revive] = static fight => fight.WatchRevivals(),
        [EQ_Revive_Increase] = static fight => [fight.MeasureIncrease(() =>
        {
            ((Revival)fight.Hero.GetSkillController(EQ_Revive)!).ReviveOwner();
            return fight.HealthPercent;
        })],
        [EQ_Revive_Buff] = static fight => fight.WatchBuff(StatType.Attack_Mult, static hero => ((Revival)hero.GetSkillController(EQ_Revive)!).ReviveOwner()),
        [EQ_DefenceKillStack] = static fight => fight.WatchStacks(StatType.Defence_Mult, Kill, 60),
        [EQ_DefenceKillStack_ReduceDamage] = static fight => [.. fight.WatchStacks(StatType.DamageReduction, static card =>
        {
            card.SetRemainCooltime(0);
            Kill(card);
        }), fight.LearnCard().RemainCooltime],
        [EQ_DefenceKillStack_AOE] = static fight =>
        {
            ((IKills)fight.Surround(6, 4.5f).LearnCard()).Killed(fight.Enemy, null!);
            fight.Run(1);
            return [fight.HardestHit()];
        },
        [EQ_MoriboundDamageReduce] = static fight =>
        {
            var card = (ITakesHit)fight.LearnCard();
            ((SkillController)card).SetRemainCooltime(0);
            var limit = fight.FindHealthThreshold(() => card.HitTaken(fight.IncomingHit), () => fight.CardBonus(StatType.DamageReduction) > 0);
            var pause = ((SkillController)card).RemainCooltime;
            return [limit, fight.CardBonus(StatType.DamageReduction), fight.WaitWhile(() => fight.CardBonus(StatType.DamageReduction) > 0), pause];
        },
        [EQ_MoriboundDamageReduce_Increase] = static fight => [fight.MeasureIncrease(() => Endure(fight)[0])],
        [EQ_MoriboundDamageReduce_Duration] = static fight => [fight.MeasureIncrease(() => Endure(fight)[1])],
        [EQ_MoriboundShield_ShieldIncrease] = static fight =>
        {
            var usual = 100 * fight.Hero.GetSkillController(EQ_MoriboundShield_Shield)!.GetSkillStat(StatType.MaxHp_Ratio);
            fight.LearnCard();
            fight.FindHealthThreshold(fight.TakeHits, () => fight.ShieldPercent > 0);
            return [fight.ShieldPercent - usual];
        },
        [EQ_MoriboundShield] = static fight =>
        {
            ((ITakesAttack)fight.LearnCard()).AttackTaken(fight.IncomingHit);
            return [-100 * fight.Enemy.Stats.GetStat(StatType.All_AttackSpeed).ToFloat()];
        },
        [EQ_MoriboundShield_Shield] = static fight =>
        {
            var card = (ITakesHit)fight.LearnCard();
            var (limit, shield) = (fight.FindHealthThreshold(() => card.HitTaken(null!), () => fight.ShieldPercent > 0), fight.ShieldPercent);
            fight.Hero.Stats.RemoveAllShields();
            card.HitTaken(null!);
            return [limit, shield, 1 + fight.ShieldPercent / shield];
        },
    };

    /// <summary>The damage, in percent, that a shot gains by passing an enemy.</summary>
    private static float PassOn(CardFight fight, Action<Skill> prepare)
    {
        fight.LearnCard();
        fight.Learn(IceSpike);
        var shot = fight.Hero.GetSkillController(IceSpike)!.CreateSkillObject(new SkillShot("IceSpike_Projectile", default, CardFight.Attack))!.Get<Skill>()!;
        prepare(shot);
        shot.InactiveSkillObject(false);
        return 100 * (shot.Damage.Damage / CardFight.Attack - 1).ToFloat();
    }

    private static float CountArrows(CardFight fight)
    {
        var card = fight.Hero.GetSkillController(EQ_Strafe) ?? fight.LearnCard();
        return fight.CountOf("Strafe_Projectile", () =>
        {
            do
                ((IStartsAttack)card).AttackStarts(fight.Hero.WeaponSkill!.SkillData);
            while (card.RemainCooltime <= 0);
        });
    }

    private static float CounterChanceGain(CardFight fight, int hits)
    {
        var card = (ITakesHit)fight.Hero.GetSkillController(EQ_HitCounterAttackChance)!;
        var usual = fight.ValueOf(StatType.WeaponCounterAttackChance);
        for (var i = 0; i < hits; i++)
            card.HitTaken(null!);
        var gain = fight.ValueOf(StatType.WeaponCounterAttackChance) - usual;
        fight.Run(6);
        return gain;
    }

    private static float[] Endure(CardFight fight)
    {
        var card = fight.Hero.GetSkillController(EQ_MoriboundDamageReduce)!;
        fight.HealthPercent = 10;
        card.SetRemainCooltime(0);
        ((ITakesHit)card).HitTaken(fight.IncomingHit);
        var less = fight.ValueOf(StatType.DamageReduction);
        return [less, fight.WaitWhile(() => fight.ValueOf(StatType.DamageReduction) > 0)];
    }

    private static void Unleash(SkillController card) => ((IUltimateUsed)card).UltimateUsed();

    private static void ClearWave(SkillController card) => ((IWaveCleared)card).WaveCleared();
}
