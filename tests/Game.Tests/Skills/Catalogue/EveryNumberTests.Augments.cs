namespace Quorvane.Tests.Skills.Catalogue;

using static Quorvane.Core.SkillName;

public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Augments = new()
    {
        [HeavyBlow] = static fight => fight.WatchWeapon(),
        [SkillName.ChainSawWeapon] = static fight => [fight.Play(8).DamagePerSecond(Dagger)],
        [ArmorBreak] = static fight => fight.WatchMark(SkillEffectName.Debuff_ArmorBreak),
        [Swamp] = static fight => fight.LearnCard() is null ? [] : [100 * (1 - fight.Enemy.Stats.MoveSpeed / 2)],
        [Execution] = static fight => fight.WatchBonusByHealth(),
        [Predator] = static fight => fight.WatchBonusByHealth(),
        [SoMuchFun] = static fight => fight.WatchStacks(StatType.Weapon_AttackSpeed, Kill),
        [Sadism] = static fight => fight.WatchStacks(StatType.Weapon_AttackSpeed, static card => ((ILandsControl)card).ControlLanded(null!)),
        [VitalitySurge] = static fight => fight.WatchStacks(StatType.Attack_Mult, static card => ((IHealed)card).Healed(0)),
        [Charge] = static fight =>
        {
            var (usual, card) = (fight.WeaponDamage(), (Quorvane.Charge)fight.LearnCard());
            for (var i = 0; i < 20; i++)
                card.AttackStarts(Trial.GameSkills.GetSkill(Firebolt)!);
            var blows = Enumerable.Range(0, 20).Select(_ => fight.WeaponDamage()).ToList();
            return [100 * (blows[0] / usual - 1), blows.Count(blow => blow > usual)];
        },
        [ChargedStrike] = static fight =>
        {
            fight.Enemies.Clear();
            var (card, weapon) = ((Quorvane.ChargedStrike)fight.LearnCard(), fight.Hero.WeaponSkill!.SkillData);
            card.AttackStarts(weapon);
            fight.Run(2);
            return [fight.Gain(StatType.Weapon_Damage_Mult, _ => card.AttackStarts(weapon)) / 2,
                100 * fight.Hero.Stats.GetStat(StatType.WeaponSkillSize).ToFloat() / 2];
        },
        [BloodStrike] = static fight =>
        {
            var usual = fight.WeaponDamage();
            fight.LearnCard();
            var (raise, cost, least) = (100 * (fight.WeaponDamage() / usual - 1), 100 - fight.HealthPercent, 100f);
            do
                fight.HealthPercent = --least;
            while (least > 0 && fight.WeaponDamage() > usual);
            return [least, raise, cost];
        },
        [LifeStrike] = static fight =>
        {
            var usual = fight.WeaponDamage();
            return [fight.WatchStats()[0], (fight.WeaponDamage() - usual) * CardFight.Attack / fight.Hero.Stats.GetStat(StatType.Hp).ToFloat()];
        },
        [EnergyStrike] = static fight =>
        {
            fight.LearnCard();
            var usual = fight.WeaponDamage();
            fight.Shield(CardFight.Attack);
            return [fight.WeaponDamage() - usual];
        },
        [EchoStrike] = static fight => [fight.Play(3).HardestHit()],
        [Thorns] = static fight =>
        {
            ((ITakesAttack)fight.LearnCard()).AttackTaken(fight.IncomingHit);
            fight.Run(2);
            return [fight.HardestHit()];
        },
        [ThornsShield] = static fight =>
        {
            var thorns = (ITakesAttack)fight.Hero.GetSkillController(Thorns)!;
            fight.LearnCard();
            fight.Shield(1);
            thorns.AttackTaken(fight.IncomingHit);
            fight.Run(2);
            return [fight.HardestHit(Thorns) / 7];
        },
        [Contempt] = static fight => [fight.Play(0).DamageBonusAgainst(SkillEffectName.Debuff_Burn)],
        [OverCritical] = static fight => fight.WatchHit(critical: 1),
        [ShieldBreaker] = static fight => fight.WatchHit(static enemy => enemy.Stats.AddShield(None, 0, 1e12, 0, false)),
        [Sharpshooter] = static fight =>
        {
            fight.LearnCard();
            return [Far(1) - Far(0), Far(50) - Far(0)];

            float Far(float meters) => 100 * fight.HitFrom(meters, Arrow);
        },
        [AbsoluteCritical] = static fight => [.. fight.WatchStats(), 100 * (1 - fight.Hit(fight.Enemy))],
        [GoldenKnuckle] = static fight =>
        {
            fight.LearnCard();
            var coins = fight.Hero.GetLuckyCoin(false);
            fight.Run(0.1f);
            var each = 100 * fight.Hero.Stats.GetStat(StatType.CritChance).ToFloat() / coins;
            fight.Hero.AddLuckyCoin(1000);
            fight.Run(0.1f);
            return [coins, each, 100 * fight.Hero.Stats.GetStat(StatType.CritChance).ToFloat() / each];
        },
        [Alchemist] = static fight => [((Quorvane.Alchemist)fight.LearnCard()).CoinDropBonus * 100 is var more ? fight.Hero.GetLuckyCoin(false) : 0, more],

        [Warpath] = static fight => WatchSpeed(fight, StatType.Attack_Mult),
        [Acceleration] = static fight => WatchSpeed(fight, StatType.Weapon_AttackSpeed),
        [ColdBlood] = static fight => fight.WatchStats(),
        [Asura] = static fight => fight.WatchStats(),
        [Berserker] = static fight =>
        {
            fight.LearnCard();
            var limit = fight.FindHealthThreshold(() => fight.Run(0.02f), () => fight.CardBonus(StatType.Attack_Mult) > 0);
            return [limit, .. fight.Row.Stats.Select(line => fight.CardBonus(line.StatType))];
        },
        [Revenge] = static fight => [fight.Gain(StatType.Attack_Mult, _ => fight.HealthPercent = 49.9f) / 50, 1],
        [Pile] = static fight =>
        {
            fight.LearnCard();
            var wait = fight.WaitWhile(() => fight.CardBonus(StatType.Attack_Mult) <= 0);
            var one = fight.CardBonus(StatType.Attack_Mult);
            var pause = fight.WaitWhile(() => fight.CardBonus(StatType.Attack_Mult) <= one);
            fight.Run(20);
            return [wait, one, pause, fight.CardBonus(StatType.Attack_Mult) / one];
        },

        [WeaponMaster] = static fight =>
            [fight.MeasureIncrease(() => fight.Hero.OwnSkills.Values.Count(static skill => skill.SkillData.ParentSkill == Dagger))],

        [GiantPower] = static fight => fight.WatchChangeOf(LightningNova),
        [PiercingSkill] = static fight => fight.WatchChangeOf(IceSpike, StatType.Damage_Mult, StatType.Projectile_PierceCount),
        [RicochetSkill] = static fight => fight.WatchChangeOf(Firebolt, StatType.Damage_Mult, StatType.Projectile_RicochetCount),
        [UltraVibration] = static fight => fight.WatchChangeOf(BurningGround, StatType.Damage_Mult, StatType.DamageInterval_Mult),
    };

    private static float[] WatchSpeed(CardFight fight, StatType stat) =>
        fight.WatchStats() is [var speed, _] ? [speed, 1, fight.CardBonus(stat) / speed] : [];
}
