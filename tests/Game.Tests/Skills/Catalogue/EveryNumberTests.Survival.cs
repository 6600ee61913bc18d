namespace Quorvane.Tests.Skills.Catalogue;

using static Quorvane.Core.SkillName;

// Augments that react to the hero's shields, heals, hits and ultimate.
public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Survival = new()
    {
        [ShieldBash] = static fight => [fight.Gain(StatType.Attack_Mult, _ => fight.Shield(1))],
        [Tranquil] = static fight => fight.LearnCard() is null ? [] : [fight.WaitWhile(() => fight.Hero.Stats.TotalShield <= 0), fight.ShieldPercent],
        [Overheal] = static fight => fight.WatchShield(() => ((IHealed)fight.LearnCard()).Healed(CardFight.Health)) is [var share, var lasts]
            ? [lasts, share] : [],
        [Deception] = static fight =>
        {
            var card = (IEvades)fight.LearnCard();
            card.Evaded(fight.Enemy);
            var one = fight.ShieldPercent;
            for (var i = 0; i < 50; i++)
                card.Evaded(fight.Enemy);
            return [one, fight.ShieldPercent];
        },
        [EscapePlan] = static fight =>
        {
            var card = (ITakesHit)fight.LearnCard();
            ((SkillController)card).SetRemainCooltime(0);
            var limit = fight.FindHealthThreshold(() => card.HitTaken(fight.IncomingHit), () => fight.Hero.Stats.TotalShield > 0);
            return [limit, fight.ShieldPercent, ((SkillController)card).RemainCooltime];
        },
        [EnergyBurst] = static fight =>
        {
            fight.Surround(6, 2).LearnCard();
            fight.Shield(CardFight.Attack);
            fight.Run(1);
            return [fight.HardestHit() / 100];
        },

        [NaturalHealing] = static fight => fight.WatchHeals(),
        [Meditation] = static fight =>
        {
            fight.LearnCard();
            fight.HealthPercent = 50;
            return [fight.WaitWhile(() => fight.HealthPercent < 50.1f), .. fight.WatchHeals()];
        },
        [HealStep] = static fight =>
        {
            fight.LearnCard();
            fight.Run(0.1f);
            var (start, heal) = (fight.Hero.Position, fight.Heal(_ => fight.WaitWhile(() =>
            {
                fight.Hero.Object.Position += new Vector3(0.1f, 0, 0);
                return fight.HealthPercent <= 50;
            })));
            return [Vector3.Distance(start, fight.Hero.Position), heal];
        },
        [HealingStrike] = static fight =>
        {
            var (chance, heal) = (fight.Chance(), fight.Heal(card =>
            {
                card.SetRemainCooltime(0);
                while (fight.HealthPercent <= 50)
                    fight.Hit(fight.Enemy);
            }));
            return [chance, heal, fight.LearnCard().RemainCooltime, .. fight.WatchStacks(StatType.Hp_Mult, Kill, 200)];
        },
        [MechanicalCounter] = static fight => [10 * fight.Heal(card =>
        {
            var hit = fight.IncomingHit;
            hit.Damage = CardFight.Health / 10;
            ((ICounters)card).Countered(hit);
        })],
        [Purify] = static fight =>
        {
            var card = fight.LearnCard();
            fight.Enemies.RemoveRange(1, 5);
            var pause = fight.WaitWhile(() => card.RemainCooltime > 0);
            var hits = 0;
            return [pause, fight.Heal(_ => hits = fight.HitUntil(() => fight.HealthPercent > 50)) is var heal ? hits : 0, heal];
        },
        [RecoveryRecoil] = static fight =>
        {
            var card = (IHealed)fight.LearnCard();
            fight.Run(8, () => card.Healed(0));
            var strikes = fight.BlowsOf().GroupBy(static blow => blow.Time).ToList();
            return [strikes[0].Count(), fight.HardestHit(), (float)(strikes[1].Key - strikes[0].Key)];
        },
        [BloodBurst] = static fight =>
        {
            var (card, heals) = ((IHealed)fight.Surround(6, 2).LearnCard(), 0);
            for (; fight.BlowsOf().Count == 0; heals++)
            {
                card.Healed(0);
                fight.Run(0.2f);
            }
            return [heals, fight.HardestHit() * CardFight.Attack / CardFight.Health];
        },
        [LifeOrb] = static fight => [fight.IntervalOf(fight.LearnCard())],

        [Composure] = static fight => fight.WatchBuff(StatType.Attack_Mult, static hero => hero.SkillsOfType<IUltimateUsed>()[0].UltimateUsed()),
        [Passion] = static fight => fight.WatchBuff(StatType.All_AttackSpeed, static hero => hero.SkillsOfType<IUltimateUsed>()[0].UltimateUsed()),
        [ReturnRage] = static fight => [fight.UltimateGain(static card => ((IUltimateUsed)card).UltimateUsed())],
        [PainConversion] = static fight => [fight.Chance(), fight.UltimateGain(card => ((ITakesAttack)card).AttackTaken(fight.IncomingHit))],
        [AvatarofVengeance] = static fight => [fight.Chance(), .. fight.WatchBuff(StatType.Weapon_AttackSpeed, hero => fight.TakeHits())],
        [ShockAbsorption] = static fight =>
        {
            var (card, hits) = ((IAbsorbsHits)fight.LearnCard(), 0);
            while (card.Absorb(fight.IncomingHit))
                hits++;
            return [hits, fight.WaitWhile(() => fight.Enemy.HasCC(SkillEffectName.Debuff_Stun))];
        },
        [StunGun] = static fight =>
        {
            fight.Enemies.RemoveRange(1, 5);
            fight.LearnCard();
            fight.Hit(fight.Enemy);
            var stunned = fight.WaitWhile(() => fight.Enemy.HasCC(SkillEffectName.Debuff_Stun));
            return [stunned, stunned + fight.WaitWhile(() => !fight.Enemy.HasCC(SkillEffectName.Debuff_Stun))];
        },
        [CC_Damage] = static fight =>
        {
            fight.LearnCard();
            fight.Enemy.AddCCState(fight.Hero, SkillEffectName.Debuff_Stun, 1);
            fight.Run(1);
            return [fight.HardestHit()];
        },
        [EvadeCounterAttack] = static fight =>
        {
            ((IEvades)fight.Surround(6, 2).LearnCard()).Evaded(fight.Enemy);
            fight.Run(1);
            return [fight.HardestHit()];
        },
        [Titan] = static fight =>
        {
            var health = fight.WatchStats()[1];
            ((ITouched)fight.LearnCard()).Touched(fight.Enemy);
            return [health, fight.HardestHit() * CardFight.Attack / fight.Hero.Stats.GetStat(StatType.Hp).ToFloat()];
        },
        [Ghost] = static fight =>
        {
            var card = fight.LearnCard();
            var pause = fight.WaitWhile(() => card.RemainCooltime > 0);
            ((IHitIncoming)card).HitIncoming();
            fight.Run(0.02f);
            return [pause, fight.WaitWhile(() => fight.Hero.Evasions > 0)];
        },
        [UnDying] = static fight =>
        {
            ((IDefiesDeath)fight.LearnCard()).DefyDeath(fight.IncomingHit);
            return [fight.WaitWhile(() => !fight.Hero.IsDead)];
        },
        [Revive] = static fight => fight.WatchRevivals(),
    };
}
