namespace Quorvane.Tests.Skills.Catalogue;

using static Quorvane.Core.SkillName;

public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Augments = new()
    {
        [HeavyBlow] = static fight => [fight.WatchWeapon()],
        [SkillName.ChainSawWeapon] = static fight => [fight.Play(8).ASecond(Dagger)],
        [ArmorBreak] = static fight => fight.WatchMark(SkillEffectName.Debuff_ArmorBreak),
        [Swamp] = static fight => fight.LearnCard() is null ? [] : [100 * (1 - fight.Enemy.Stats.MoveSpeed / 2)],
        [Execution] = static fight => fight.WatchPrey(),
        [Predator] = static fight => fight.WatchPrey(),
        [SoMuchFun] = static fight => fight.WatchStacks(StatType.Weapon_AttackSpeed, Kill),
        [Sadism] = static fight => fight.WatchStacks(StatType.Weapon_AttackSpeed, static card => ((ISubdues)card).Subdued(null!)),
        [VitalitySurge] = static fight => fight.WatchStacks(StatType.Attack_Mult, static card => ((IHealed)card).Healed(0)),
        [Charge] = static fight =>
        {
            var (usual, card) = (fight.Blow(), (Quorvane.Charge)fight.LearnCard());
            for (var i = 0; i < 20; i++)
                card.AttackStarts(Trial.Definitions.GetSkill(Firebolt)!);
            var blows = Enumerable.Range(0, 20).Select(_ => fight.Blow()).ToList();
            return [100 * (blows[0] / usual - 1), blows.Count(blow => blow > usual)];
        },
        [ChargedStrike] = static fight =>
        {
            fight.Enemies.Clear();
            var (card, weapon) = ((Quorvane.ChargedStrike)fight.LearnCard(), fight.Hero.WeaponSkill!.SkillData);
            card.AttackStarts(weapon);
            fight.Run(2);
            return [fight.Gain(StatType.Weapon_Damage_Mult, _ => card.AttackStarts(weapon)) / 2, 100 * fight.Hero.Stats.GetStat(StatType.WeaponSkillSize).ToFloat() / 2];
        },
        [BloodStrike] = static fight =>
        {
            var usual = fight.Blow();
            fight.LearnCard();
            return [100 * (fight.Blow() / usual - 1), 100 - fight.HealthLeft];
        },
        [LifeStrike] = static fight =>
        {
            var usual = fight.Blow();
            return [fight.WatchStats()[0], (fight.Blow() - usual) * CardFight.Attack / fight.Hero.Stats.GetStat(StatType.Hp).ToFloat()];
        },
        [EnergyStrike] = static fight =>
        {
            fight.LearnCard();
            var usual = fight.Blow();
            fight.Shield(CardFight.Attack);
            return [fight.Blow() - usual];
        },
        [EchoStrike] = static fight => [fight.Play(3).Most()],
        [Thorns] = static fight =>
        {
            ((IAttacked)fight.LearnCard()).Attacked(fight.Wound);
            fight.Run(2);
            return [fight.Most()];
        },
        [ThornsShield] = static fight =>
        {
            var thorns = (IAttacked)fight.Hero.GetSkillController(Thorns)!;
            fight.LearnCard();
            fight.Shield(1);
            thorns.Attacked(fight.Wound);
            fight.Run(2);
            return [fight.Most(Thorns) / 7];
        },
        [Contempt] = static fight => [fight.Play(0).RaiseAgainst(SkillEffectName.Debuff_Burn)],
        [OverCritical] = static fight => fight.WatchHit(critical: 1),
        [ShieldBreaker] = static fight => fight.WatchHit(static enemy => enemy.Stats.AddShield(None, 0, 1e12, 0, false)),
        [Sharpshooter] = static fight =>
        {
            fight.LearnCard();
            return [Far(1) - Far(0), Far(50) - Far(0)];

            float Far(float metres) => 100 * fight.HitFrom(metres, Arrow);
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
        [Alchemist] = static fight => [((Quorvane.Alchemist)fight.LearnCard()).MoreCoins * 100 is var more ? fight.Hero.GetLuckyCoin(false) : 0, more],

        [ShieldBash] = static fight => [fight.Gain(StatType.Attack_Mult, _ => fight.Shield(1))],
        [Tranquil] = static fight => fight.LearnCard() is null ? [] : [fight.Wait(() => fight.Hero.Stats.TotalShield <= 0), fight.ShieldLeft],
        [Overheal] = static fight => fight.WatchShield(() => ((IHealed)fight.LearnCard()).Healed(CardFight.Health)) is [var share, var lasts] ? [lasts, share] : [],
        [Deception] = static fight =>
        {
            var card = (IEvades)fight.LearnCard();
            card.Evaded(fight.Enemy);
            var one = fight.ShieldLeft;
            for (var i = 0; i < 50; i++)
                card.Evaded(fight.Enemy);
            return [one, fight.ShieldLeft];
        },
        [EscapePlan] = static fight =>
        {
            var card = (IStruck)fight.LearnCard();
            ((SkillController)card).SetRemainCooltime(0);
            var limit = fight.HealthWhere(() => card.Struck(fight.Wound), () => fight.Hero.Stats.TotalShield > 0);
            return [limit, fight.ShieldLeft, ((SkillController)card).RemainCooltime];
        },
        [EnergyBurst] = static fight =>
        {
            fight.Surround(6, 2).LearnCard();
            fight.Shield(CardFight.Attack);
            fight.Run(1);
            return [fight.Most() / 100];
        },

        [NaturalHealing] = static fight => fight.WatchHeals(),
        [Meditation] = static fight =>
        {
            fight.LearnCard();
            fight.HealthLeft = 50;
            return [fight.Wait(() => fight.HealthLeft < 50.1f), .. fight.WatchHeals()];
        },
        [HealStep] = static fight =>
        {
            fight.LearnCard();
            fight.Run(0.1f);
            var (start, heal) = (fight.Hero.Position, fight.Heal(_ => fight.Wait(() =>
            {
                fight.Hero.Object.Position += new Vector3(0.1f, 0, 0);
                return fight.HealthLeft <= 50;
            })));
            return [Vector3.Distance(start, fight.Hero.Position), heal];
        },
        [HealingStrike] = static fight =>
        {
            var (chance, heal) = (fight.Chance(), fight.Heal(card =>
            {
                card.SetRemainCooltime(0);
                while (fight.HealthLeft <= 50)
                    fight.Hit(fight.Enemy);
            }));
            return [chance, heal, .. fight.WatchStacks(StatType.Hp_Mult, Kill, 200)];
        },
        [Purify] = static fight =>
        {
            var card = fight.LearnCard();
            fight.Enemies.RemoveRange(1, 5);
            var pause = fight.Wait(() => card.RemainCooltime > 0);
            var hits = 0;
            return [pause, fight.Heal(_ => hits = fight.HitUntil(() => fight.HealthLeft > 50)) is var heal ? hits : 0, heal];
        },
        [RecoveryRecoil] = static fight => fight.LearnCard() is IHealed card && Do(() => card.Healed(0)) ? [fight.BlowsOf().Count, fight.Most()] : [],
        [BloodBurst] = static fight =>
        {
            var (card, heals) = ((IHealed)fight.Surround(6, 2).LearnCard(), 0);
            for (; fight.BlowsOf().Count == 0; heals++)
            {
                card.Healed(0);
                fight.Run(0.2f);
            }
            return [heals, fight.Most() * CardFight.Attack / CardFight.Health];
        },
        [LifeOrb] = static fight => [fight.Pause(fight.LearnCard())],

        [Composure] = static fight => fight.WatchBuff(StatType.Attack_Mult, static hero => hero.Answering<IUltimateUsed>()[0].UltimateUsed()),
        [Passion] = static fight => fight.WatchBuff(StatType.All_AttackSpeed, static hero => hero.Answering<IUltimateUsed>()[0].UltimateUsed()),
        [ReturnRage] = static fight => [fight.Rage(static card => ((IUltimateUsed)card).UltimateUsed())],
        [PainConversion] = static fight => [fight.Chance(), fight.Rage(card => ((IAttacked)card).Attacked(fight.Wound))],
        [AvatarofVengeance] = static fight => [fight.Chance(), .. fight.WatchBuff(StatType.Weapon_AttackSpeed, hero => fight.Suffer())],
        [ShockAbsorption] = static fight =>
        {
            var (card, hits) = ((IAbsorbsHits)fight.LearnCard(), 0);
            while (card.Absorb(fight.Wound))
                hits++;
            return [hits, fight.Wait(() => fight.Enemy.HasCC(SkillEffectName.Debuff_Stun))];
        },
        [StunGun] = static fight =>
        {
            fight.Enemies.RemoveRange(1, 5);
            fight.LearnCard();
            fight.Hit(fight.Enemy);
            var stunned = fight.Wait(() => fight.Enemy.HasCC(SkillEffectName.Debuff_Stun));
            return [stunned, stunned + fight.Wait(() => !fight.Enemy.HasCC(SkillEffectName.Debuff_Stun))];
        },
        [CC_Damage] = static fight =>
        {
            fight.LearnCard();
            fight.Enemy.AddCCState(fight.Hero, SkillEffectName.Debuff_Stun, 1);
            fight.Run(1);
            return [fight.Most()];
        },
        [EvadeCounterAttack] = static fight =>
        {
            ((IEvades)fight.Surround(6, 2).LearnCard()).Evaded(fight.Enemy);
            fight.Run(1);
            return [fight.Most()];
        },
        [Titan] = static fight =>
        {
            var health = fight.WatchStats()[1];
            ((ITouched)fight.LearnCard()).Touched(fight.Enemy);
            return [health, fight.Most() * CardFight.Attack / fight.Hero.Stats.GetStat(StatType.Hp).ToFloat()];
        },
        [Ghost] = static fight =>
        {
            var card = fight.LearnCard();
            var pause = fight.Wait(() => card.RemainCooltime > 0);
            ((IThreatened)card).Threatened();
            fight.Run(0.02f);
            return [pause, fight.Wait(() => fight.Hero.Evasions > 0)];
        },
        [UnDying] = static fight =>
        {
            ((IDefiesDeath)fight.LearnCard()).DefyDeath(fight.Wound);
            return [fight.Wait(() => !fight.Hero.IsDead)];
        },
        [Revive] = static fight =>
        {
            ((Revival)fight.LearnCard()).ReviveOwner();
            return [fight.HealthLeft];
        },

        [Warpath] = static fight => WatchSpeed(fight, StatType.Attack_Mult),
        [Acceleration] = static fight => WatchSpeed(fight, StatType.Weapon_AttackSpeed),
        [ColdBlood] = static fight => fight.WatchStats(),
        [Asura] = static fight => fight.WatchStats(),
        [Berserker] = static fight =>
        {
            fight.HealthLeft = 50;
            return fight.WatchStats();
        },
        [Revenge] = static fight => [fight.Gain(StatType.Attack_Mult, _ => fight.HealthLeft = 49.9f) / 50, 1],
        [Pile] = static fight =>
        {
            fight.LearnCard();
            var wait = fight.Wait(() => fight.Gained(StatType.Attack_Mult) <= 0);
            var one = fight.Gained(StatType.Attack_Mult);
            fight.Run(20);
            return [wait, one, fight.Gained(StatType.Attack_Mult) / one];
        },

        [GiantPower] = static fight => fight.WatchChangeOf(LightningNova),
        [PiercingSkill] = static fight => fight.WatchChangeOf(IceSpike),
        [RicochetSkill] = static fight => fight.WatchChangeOf(Firebolt),
        [UltraVibration] = static fight => fight.WatchChangeOf(BurningGround),
    };

    private static float[] WatchSpeed(CardFight fight, StatType stat) =>
        fight.WatchStats() is [var speed, _] ? [speed, 1, fight.Gained(stat) / speed] : [];

    private static bool Do(Action action)
    {
        action();
        return true;
    }
}
