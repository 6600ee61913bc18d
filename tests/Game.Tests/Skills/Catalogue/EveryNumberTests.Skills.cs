namespace Quorvane.Tests.Skills.Catalogue;

using static Quorvane.Core.SkillName;

// Skills that cast by themselves, weapons, and the cards that upgrade them.
public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Skills = new()
    {
        // Each enemy meets one of the four winds.
        [CounterWind] = static fight => [fight.Surround(4, 2).Play(0).MaxAtOnce("CounterWind_SkillObject_Projectile", 8),
            .. fight.WatchCasts("CounterWind_SkillObject")],
        [CounterFlame] = static fight => fight.Surround(6, 1.8f).WatchCasts("CounterFlame_SkillObject") is var cast ? [fight.CountAtOnce() - 1, .. cast] : [],
        [OrbitalSatellites] = static fight =>
            [fight.CountAtOnce(0.1f) - 1, 0.1f + fight.WaitWhile(() => fight.IsPresent("OrbitalSatellites_SkillObject")), .. fight.WatchCasts()],
        [DarkOrb] = static fight => fight.Surround(12, 6).Surround(24, 9).Surround(36, 12).WatchCasts(),
        [WindBombardment] = static fight => fight.Surround(12, 6).WatchCasts(),
        [CounterIce] = static fight =>
        {
            var (casts, card) = (fight.WatchCasts(), (Quorvane.CounterIce)fight.LearnCard());
            fight.Hero.Stats.RemoveAllShields();
            return [fight.WatchShield(card.ShieldOwner)[0], .. casts];
        },
        [LightningStorm] = static fight => fight.WatchRepeats(),
        [IceSpike] = static fight => fight.WatchRepeats(),
        [FrozenOrb] = static fight => fight.WatchRepeats(),
        [Thunderbolt] = static fight => [fight.ChanceOfAttack(), fight.Play(8).HardestHit(), fight.LearnCard().CooltimeOrigin],
        [ChainLightning] = static fight => fight.WatchCasts() is var cast
            ? [fight.BlowsOf().Count(blow => blow.Time <= fight.BlowsOf()[0].Time + 1), .. cast] : cast,

        [SkillName.Firebolt_2] = static fight =>
            [fight.WatchUpgrade()[0], fight.CooldownCut(Firebolt, static card => ((Quorvane.Firebolt_2)card).ReduceCoolDown(1, 1))],
        [FrozenOrb_2] = static fight =>
        {
            var more = fight.WatchUpgrade()[0] / 48;
            // So that only the orbs cast it.
            fight.Learn(FrostWave).SetRemainCooltime(60);
            return [more, fight.IntervalBetween("FrostWave_Area")];
        },
        [FrostWave_2] = static fight =>
        {
            var chance = fight.WatchUpgrade()[0];
            fight.Hero.Stats.SetModifierStat(FrostWave, StatType.Skill_MultistrikeChance, 1);
            var waves = fight.MaxAtOnce("FrostWave_Area", 10);
            // Repeated roots get shorter.
            var fresh = fight.Surround(1, 60).Enemies[^1];
            ((Quorvane.FrostWave_2)fight.LearnCard()).ApplyRoot(fresh);
            return [fight.WaitWhile(() => fresh.HasCC(SkillEffectName.Debuff_Root)), chance, waves];
        },
        [LightningNova_1] = static fight =>
        {
            fight.Learn(Electrocute);
            var (further, card) = (fight.WatchUpgrade()[0], (Quorvane.LightningNova_1)fight.LearnCard());
            return [further, fight.StacksFrom(SkillEffectName.Debuff_MarkOfLightning, () => card.ApplyElectrocute(fight.Enemy))];
        },
        [ChainLightning_2] = static fight => fight.Play(4).BlowsOf(ChainLightning) is [var first, var next, ..] ? [100 * (next.Share / first.Share - 1)] : [],
        [Hurricane_2] = static fight => [fight.IntervalBetween("Tornado_Projectile")],
        [MOD_AddProj_0] = static fight => fight.WatchCountUpgrade(),
        [MOD_AddProj_1] = static fight => fight.WatchCountUpgrade(),
        [MOD_AddProj_2] = static fight => fight.WatchCountUpgrade(),
        [MOD_AddArrow_1] = static fight => fight.WatchCountUpgrade(),
        [MOD_AddArrow_2] = static fight => fight.WatchCountUpgrade(),
        [MOD_AddArrow_3] = static fight => fight.WatchCountUpgrade(),
        [MOD_AddArrow_4] = static fight => fight.WatchCountUpgrade(),

        [BurningGround_2] = static fight => [fight.Play(8).HardestHit()],
        [Firebolt_1] = static fight => [fight.CountAtOnce(), fight.HardestHit()],
        [IceSpike_1] = static fight => fight.WatchUpgrade(StatType.Projectile_SkillCount_Flat, StatType.Damage_Mult),
        [FrozenOrb_1] = static fight => fight.WatchUpgrade(StatType.Projectile_SkillCount_Mult),
        [LightningStorm_1] = static fight => fight.WatchUpgrade(StatType.Projectile_SkillCount_Mult),
        [LightningStorm_2] = static fight => [fight.Surround(6, 4.5f).Play(8).HardestHit()],
        [DarkOrb_1] = static fight => [fight.Surround(12, 6).Surround(24, 9).Surround(36, 12).Play(8).HardestHit()],
        [BlackHole_1] = static fight => [fight.Play(4.1f).HardestHit(),
            fight.WaitWhile(() => fight.Enemies.Exists(static enemy => enemy.HasCC(SkillEffectName.Debuff_Stun)))],
        [Laser_2] = static fight =>
        [
            fight.Surround(24, 8).Play(0).MaxAtOnce("Laser_Projectile", 8) - 1,
            fight.DamagePerSecond(Laser) * fight.BlowsOf(Laser).Min(static blow => blow.Share) / fight.BlowsOf(Laser).Max(static blow => blow.Share),
        ],

        [Megabolt] = static fight =>
        {
            var (harder, usual) = (fight.WatchUpgrade(StatType.Damage_Mult)[0], 0.4f * 60);
            return [harder, fight.ChanceOfAttack(Thunderbolt) - usual];
        },
        [LightningNova_2] = static fight =>
        {
            fight.Run(1);
            var (burst, longer) = (fight.HardestHit(LightningNova), fight.WatchUpgrade()[0]);
            // The next one has just begun.
            fight.Blows.Clear();
            fight.Run(3);
            return [longer, burst / fight.MeanDamagePerSecond(LightningNova)];
        },
        [Tornado_2] = static fight =>
        {
            var usual = fight.Hero.GetSkillController(Tornado)!.GetSkillCount();
            var most = fight.Surround(24, 7).Play(0).MaxAtOnce("Tornado_Projectile", 15);
            // Full tornadoes, which hit harder, are out again.
            return [(float)(most - usual) / usual,
                fight.BlowsOf(Tornado).ConvertAll(static blow => 100 * blow.Share).FindAll(static share => share < 200).Max()];
        },
        [GaleForce_1] = static fight =>
        {
            var card = (Quorvane.GaleForce_1)fight.LearnCard();
            return fight.WatchShield(card.ShieldOwner);
        },
        [Sanctuary_1] = static fight => [fight.WatchUpgrade()[0], 100 * fight.Play(1).Hero.Stats.GetStat(StatType.DamageReduction).ToFloat()],
        [Sanctuary_2] = static fight => fight.WatchHeals() is [var heal, var pause] ? [2 * heal, pause] : [],
        [JudgmentOfLight_1] = static fight =>
        {
            var usual = fight.WaitWhile(IsAwaited);
            var judge = (Caster)fight.Hero.GetSkillController(JudgmentOfLight)!;
            fight.Play(3).Blows.Clear();
            judge.SkillUse(true);
            return [usual - fight.WaitWhile(IsAwaited)];

            bool IsAwaited() => !fight.Blows.Exists(static blow => blow.Skill is JudgmentOfLight or Fire_Light);
        },
        [JudgmentOfLight_2] = static fight =>
        {
            var harder = fight.WatchUpgrade()[0];
            fight.Learn(MarkOfLight);
            fight.Learn(SkillName.JudgmentOfLight_1);
            fight.Afflict(fight.Enemy, SkillEffectName.Debuff_MarkOfLight, 4);
            ((Quorvane.JudgmentOfLight)fight.Hero.GetSkillController(JudgmentOfLight)!).TriggerMarks(fight.Enemy);
            return [harder, 100 * fight.FindDebuff(SkillEffectName.Debuff_MarkOfLight)!.Count / 4];
        },

        [Arrow_5] = static fight => fight.WatchUpgrade() is [var more, var faster] ? [1 + more, faster] : [],
        [Shield_2] = static fight => fight.WatchShield(() => ((Quorvane.Shield_2)fight.LearnCard()).GetShieldPassive(1)),
        [Shield_3] = static fight => fight.LearnCard() is null ? []
            : fight.WatchShield(() => ((Quorvane.Shield_2)fight.Hero.GetSkillController(Shield_2)!).GetShieldPassive(1))[..1],
        [Sword_1] = static fight => [fight.Play(60).AttacksPerCast(), fight.HardestHit()],
        [Sword_3] = static fight => [fight.Play(8).HardestHit(Sword_1)],
        [Dagger_1] = static fight => [fight.Play(30).AttacksPerCast(), fight.HardestHit()],
        [Dagger_3] = static fight => [fight.Play(30).AttacksPerCast(Dagger_1)],
        [Sword_Evolve] = static fight => fight.WatchCasts(),
        [Arrow_Evolve] = static fight => fight.WatchCasts(),
        [Shield_Evolve] = static fight =>
        [
            fight.Surround(6, 3).CountAtOnce() - 1, fight.HardestHit(),
            fight.Enemies.Max(static enemy => enemy.CCState.GetValueOrDefault(SkillEffectName.Debuff_Knockback)?.Count ?? 0),
        ],
        [Dagger_Evolve] = static fight => [fight.CountAtOnce(), fight.HardestHit()],
    };
}
