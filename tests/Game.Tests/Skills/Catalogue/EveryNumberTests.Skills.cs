namespace Quorvane.Tests.Skills.Catalogue;

using static Quorvane.Core.SkillName;

// Skills that cast by themselves, weapons, and the cards that upgrade them.
public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Skills = new()
    {
        // Each enemy meets one of the four winds.
        [CounterWind] = static fight => fight.Surround(4, 2).WatchCasts("CounterWind_SkillObject"),
        [CounterFlame] = static fight => fight.Surround(6, 1.8f).WatchCasts("CounterFlame_SkillObject") is var cast ? [fight.CountAtOnce() - 1, .. cast] : [],
        [OrbitalSatellites] = static fight =>
            [fight.CountAtOnce(0.1f) - 1, 0.1f + fight.Wait(() => fight.IsOut("OrbitalSatellites_SkillObject")), .. fight.WatchCasts()],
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
        [Thunderbolt] = static fight => [fight.ChanceOfAttack(), fight.Play(8).Most(), fight.LearnCard().CooltimeOrigin],
        [ChainLightning] = static fight => fight.WatchCasts() is var cast ? [fight.BlowsOf().Count(blow => blow.Time <= fight.BlowsOf()[0].Time + 1), .. cast] : cast,

        [SkillName.Firebolt_2] = static fight => [fight.WatchUpgrade()[0], fight.Cut(Firebolt, static card => ((Quorvane.Firebolt_2)card).ReduceCoolDown(1, 1))],
        [FrozenOrb_2] = static fight => [fight.WatchUpgrade()[0] / 48],
        [ChainLightning_2] = static fight => fight.Play(4).BlowsOf(ChainLightning) is [var first, var next, ..] ? [100 * (next.Share / first.Share - 1)] : [],
        [Hurricane_2] = static fight => [fight.PauseBetween("Tornado_Projectile")],
        [MOD_AddProj_0] = static fight => fight.WatchMore(),
        [MOD_AddProj_1] = static fight => fight.WatchMore(),
        [MOD_AddProj_2] = static fight => fight.WatchMore(),
        [MOD_AddArrow_1] = static fight => fight.WatchMore(),
        [MOD_AddArrow_2] = static fight => fight.WatchMore(),
        [MOD_AddArrow_3] = static fight => fight.WatchMore(),
        [MOD_AddArrow_4] = static fight => fight.WatchMore(),

        [BurningGround_2] = static fight => [fight.Play(8).Most()],
        [Firebolt_1] = static fight => [fight.CountAtOnce(), fight.Most()],
        [IceSpike_1] = static fight => fight.WatchUpgrade(StatType.Projectile_SkillCount_Flat, StatType.Damage_Mult),
        [FrozenOrb_1] = static fight => fight.WatchUpgrade(StatType.Projectile_SkillCount_Mult),
        [LightningStorm_1] = static fight => fight.WatchUpgrade(StatType.Projectile_SkillCount_Mult),
        [LightningStorm_2] = static fight => [fight.Surround(6, 4.5f).Play(8).Most()],
        [DarkOrb_1] = static fight => [fight.Surround(12, 6).Surround(24, 9).Surround(36, 12).Play(8).Most()],
        [BlackHole_1] = static fight => [fight.Play(4.1f).Most(), fight.Wait(() => fight.Enemies.Exists(static enemy => enemy.HasCC(SkillEffectName.Debuff_Stun)))],
        [Laser_2] = static fight => [fight.Surround(24, 8).Play(8).ASecond(Laser) * fight.BlowsOf(Laser).Min(static blow => blow.Share) / fight.BlowsOf(Laser).Max(static blow => blow.Share)],

        [Megabolt] = static fight =>
        {
            var (harder, usual) = (fight.WatchUpgrade(StatType.Damage_Mult)[0], 0.4f * 60);
            return [harder, fight.ChanceOfAttack(Thunderbolt) - usual];
        },
        [LightningNova_2] = static fight => [fight.WatchUpgrade()[0]],
        [Tornado_2] = static fight =>
        {
            var (usual, most) = (fight.Hero.GetSkillController(Tornado)!.GetSkillCount(), 0);
            fight.Surround(24, 7).LearnCard();
            fight.Run(15, () => most = Math.Max(most, fight.World.Objects.Count(static found => found.IsActiveInScene && found.Name == "Tornado_Projectile")));
            // The next ones are out already.
            return [(float)(most - usual) / usual, fight.BlowsOf(Tornado).ConvertAll(static blow => 100 * blow.Share).FindAll(static share => share < 200).Max()];
        },
        [GaleForce_1] = static fight =>
        {
            var card = (Quorvane.GaleForce_1)fight.LearnCard();
            return fight.WatchShield(card.Touch);
        },
        [Sanctuary_1] = static fight => [fight.WatchUpgrade()[0], 100 * fight.Play(1).Hero.Stats.GetStat(StatType.DamageReduction).ToFloat()],
        [Sanctuary_2] = static fight =>
        {
            fight.Hero.Stats.CurrentHp *= 0.5f;
            fight.Play(0.5f);
            return [100 * (fight.Hero.Stats.CurrentHp.ToFloat() / (0.5f * CardFight.Health) - 1)];
        },
        [JudgmentOfLight_1] = static fight =>
        {
            var usual = fight.Wait(IsAwaited);
            var judge = (Caster)fight.Hero.GetSkillController(JudgmentOfLight)!;
            fight.Play(3).Blows.Clear();
            judge.SkillUse(true);
            return [usual - fight.Wait(IsAwaited)];

            bool IsAwaited() => !fight.Blows.Exists(static blow => blow.Skill is JudgmentOfLight or Fire_Light);
        },

        [Arrow_5] = static fight => fight.WatchUpgrade() is [var more, var faster] ? [1 + more, faster] : [],
        [Shield_2] = static fight => fight.WatchShield(() => ((Quorvane.Shield_2)fight.LearnCard()).GetShieldPassive(1)),
        [Shield_3] = static fight => fight.LearnCard() is null ? [] : fight.WatchShield(() => ((Quorvane.Shield_2)fight.Hero.GetSkillController(Shield_2)!).GetShieldPassive(1))[..1],
        [Sword_1] = static fight => [fight.Play(8).Most()],
        [Sword_3] = static fight => [fight.Play(8).Most(Sword_1)],
        [Dagger_1] = static fight => [fight.Play(30).AttacksPerCast(), fight.Most()],
        [Dagger_3] = static fight => [fight.Play(30).AttacksPerCast(Dagger_1)],
        [Sword_Evolve] = static fight => fight.WatchCasts(),
        [Arrow_Evolve] = static fight => fight.WatchCasts(),
        [Shield_Evolve] = static fight => [fight.Surround(6, 3).CountAtOnce() - 1, fight.Most()],
        [Dagger_Evolve] = static fight => [fight.CountAtOnce(), fight.Most()],
    };
}
