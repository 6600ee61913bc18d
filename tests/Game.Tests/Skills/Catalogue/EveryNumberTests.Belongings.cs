namespace Quorvane.Tests.Skills.Catalogue;

using static Quorvane.Core.SkillName;

// What masteries, runes, relics and spirit stones teach, and the ultimate.
public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Belongings = new()
    {
        [Bow_Slow] = static fight =>
        {
            var card = (Quorvane.Bow_Slow)fight.LearnCard();
            fight.HitFrom(0, Arrow);
            var (slow, lasts) = (Slow(), fight.WaitWhile(() => Slow() > 0));
            for (var i = 0; i < 20; i++)
                fight.HitFrom(0, Arrow);
            var most = Slow() / slow;
            fight.Learn(Arrow);
            fight.Learn(Arrow_1);
            return [slow, lasts, most, 100 * card.ExtraArrowBonus];

            float Slow() => 100 * (1 - fight.Enemy.Stats.MoveSpeed / 2);
        },
        [Dagger_Evasion] = static fight => fight.WatchStats(),
        [Sword_Parrying] = static fight =>
        {
            var one = fight.WatchStats()[0];
            fight.Learn(Sword_4);
            fight.Run(1);
            var each = fight.CardBonus(StatType.Parrying) - one;
            return [one - each, each];
        },
        [Shield_ResetCooltime] = static fight => fight.WatchShield(() => ((IEvades)fight.LearnCard()).Evaded(null!)),
        [Dagger_RuneSkill] = static fight => fight.WatchShield(() => ((IEvades)fight.LearnCard()).Evaded(null!)),
        [Sword_RuneSkill] = static fight => [2 * fight.Heal(static card => ((IParries)card).Parried())],
        [Shield_RuneSkill] = static fight =>
        {
            fight.LearnCard();
            fight.Shield(CardFight.Health);
            return [fight.WaitWhile(() => fight.CardBonus(StatType.DamageReduction) <= 0), fight.CardBonus(StatType.DamageReduction)];
        },
        [Fire_Strike] = static fight => fight.WatchProc(),
        [Ice_Strike] = static fight => fight.WatchProc(),
        [Wind_Strike] = static fight => fight.WatchProc(),
        [Light_Strike] = static fight => fight.WatchProc(),
        [Dark_Strike] = static fight => fight.WatchProc(),
        [Lightning_Strike] = static fight =>
        {
            var chance = fight.Chance();
            fight.HitUntil(() => fight.BlowsOf().Count > 0);
            return [chance, fight.Play(8).HardestHit()];
        },

        [EQ_Fire] = static fight => fight.WatchUpgrade(),
        [EQ_Ice] = static fight => [fight.MeasureIncrease(() => SpikeDamage(fight)) / 4],
        [EQ_Lightning] = static fight => [fight.MeasureIncrease(() => CountDisks(fight))],
        [EQ_Wind] = static fight => fight.WatchUpgrade(),
        [FlameSpear] = static fight => fight.WatchCasts(),
        [GlacialSpike] = static fight =>
        {
            var card = (Quorvane.GlacialSpike)fight.LearnCard();
            return [fight.CountOf("GlacialSpike_Projectile", () => card.GrowFrom(fight.Enemy)), SpikeDamage(fight), card.CooltimeOrigin];
        },
        [LightningDisk] = static fight =>
        {
            var disks = CountDisks(fight.Surround(6, 8));
            // They linger where they turn, and hit an enemy there at uneven intervals.
            return [disks, fight.LearnCard().CooltimeOrigin, fight.MeanDamagePerSecond()];
        },
        [CounterDark] = static fight =>
        {
            var card = (Quorvane.CounterDark)fight.LearnCard();
            card.SetCooltime();
            var (pause, casts) = (fight.WaitWhile(() => card.RemainCooltime > 0), 0);
            for (; fight.BlowsOf().Count == 0; casts++)
                card.AttackStarts(Trial.GameSkills.GetSkill(Firebolt)!);
            var stunned = fight.WaitWhile(() => fight.Enemies.Exists(static enemy => enemy.HasCC(SkillEffectName.Debuff_Stun)));
            return [pause, casts, 5, fight.HardestHit(), stunned];
        },
        [Ult_Tuskel] = static fight =>
        {
            var usual = fight.Hero.Stats.GetStat(StatType.Weapon_AttackSpeed);
            fight.Hero.UltimateController!.Unleash();
            var faster = 100 * (fight.Hero.Stats.GetStat(StatType.Weapon_AttackSpeed) - usual).ToFloat();
            return [fight.WaitWhile(() => fight.Hero.Stats.GetStat(StatType.Weapon_AttackSpeed) > usual) is var lasts ? fight.HardestHit() : 0, faster, lasts];
        },

        [Excaliver] = static fight => [fight.Surround(6, 2).Play(21).HardestHit()],
        [BatteringRam] = static fight => [fight.Surround(6, 2).Play(14).HardestHit()],
        [EternalIce] = static fight =>
        {
            var (card, blocks) = ((Quorvane.EternalIce)fight.Play(15.1f).LearnCard(), 0);
            fight.Enemy.Stats.SetBaseStat(StatType.Attack, CardFight.Health / 100);
            for (; card.TryBlockContact(fight.Enemy); blocks++)
                fight.Run(0.02f);
            return [blocks];
        },
        [Crown] = static fight =>
        {
            fight.Play(15.1f);
            var marked = fight.Enemies.FindAll(static enemy => enemy.ExistDebuff(SkillEffectName.Debuff_DualistCrown));
            var raise = 100 * marked[0].Stats.GetStat(StatType.TakenDamage).ToFloat();
            return [marked.Count, raise, fight.WaitWhile(() => marked[0].ExistDebuff(SkillEffectName.Debuff_DualistCrown))];
        },
        [Hourglass] = static fight =>
        {
            fight.Play(20.3f);
            return [100 * (1 - fight.Enemy.Stats.MoveSpeed / 2), fight.WaitWhile(() => fight.Enemy.Stats.MoveSpeed < 2)];
        },
        [WindOfRenewal] = static fight =>
        {
            fight.Play(20.1f);
            fight.Enemies.Clear();
            var limit = fight.FindHealthThreshold(() => fight.Run(0.02f), () => fight.Hero.ExistBuff(SkillEffectName.Buff_WindOfRenewal));
            var heals = fight.HealsIn(5.5f);
            return [limit, heals.Count, heals[0].Share, (float)(heals[1].Time - heals[0].Time)];
        },

        [ES_FireWeaponIncrease] = static fight => WatchStoneBonus(fight, Firebolt, BurningGround),
        [ES_IceWeaponIncrease] = static fight => WatchStoneBonus(fight, IceSpike, FrostWave),
        [ES_LightningWeaponIncrease] = static fight => WatchStoneBonus(fight, ChainLightning, LightningNova),
        [ES_WindWeaponIncrease] = static fight => WatchStoneBonus(fight, Tornado, GaleForce),
        [ES_LightWeaponIncrease] = static fight => WatchStoneBonus(fight, Laser, Sanctuary),
        [ES_DarkWeaponIncrease] = static fight => WatchStoneBonus(fight, DarkOrb, OrbitalSatellites),
    };

    private static float[] WatchStoneBonus(CardFight fight, SkillName first, SkillName second) => [fight.Gain(StatType.Weapon_Damage_Mult, _ =>
    {
        fight.Learn(first);
        fight.Learn(second);
        // Of another element.
        fight.Learn(first == Firebolt ? IceSpike : Firebolt);
    }) / 2];

    private static float SpikeDamage(CardFight fight)
    {
        var card = (Quorvane.GlacialSpike)(fight.Hero.GetSkillController(GlacialSpike) ?? fight.LearnCard());
        card.SetRemainCooltime(0);
        card.GrowFrom(fight.Enemy);
        fight.Run(3);
        return fight.HardestHit(GlacialSpike);
    }

    private static float CountDisks(CardFight fight)
    {
        var card = (Quorvane.LightningDisk)(fight.Hero.GetSkillController(LightningDisk) ?? fight.LearnCard());
        card.SetRemainCooltime(0);
        var disks = fight.CountOf("LightningDisk_Projectile", () => card.AttackTaken(fight.IncomingHit));
        fight.Run(4);
        return disks;
    }
}
