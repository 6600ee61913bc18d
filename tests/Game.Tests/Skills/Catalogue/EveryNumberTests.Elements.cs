namespace Quorvane.Tests.Skills.Catalogue;

using static Quorvane.Core.SkillName;

// Effects of the elements, and of two combined.
public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Elements = new()
    {
        [Burn] = static fight =>
        {
            fight.LearnCard();
            fight.Hit(fight.Enemy, false, SkillAttribute.Fire);
            var lasts = fight.WaitWhile(() => fight.Enemy.ExistDebuff(SkillEffectName.Debuff_Burn));
            var (once, one) = (fight.DamagePerSecond(), fight.HardestHit());
            fight.HitOften(SkillAttribute.Fire);
            fight.Run(1);
            return [lasts, once, fight.HardestHit() / one];
        },
        [Chill] = static fight =>
        {
            fight.LearnCard();
            fight.Hit(fight.Enemy, false, SkillAttribute.Ice);
            var slow = 100 * (1 - fight.Enemy.Stats.MoveSpeed / 2);
            var hits = 1 + fight.HitUntil(() => fight.Enemy.HasCC(SkillEffectName.Debuff_Freeze), SkillAttribute.Ice);
            return [slow, hits, fight.WaitWhile(() => fight.Enemy.HasCC(SkillEffectName.Debuff_Freeze))];
        },
        [Electrocute] = static fight =>
        {
            fight.LearnCard();
            var hits = fight.HitUntil(() => fight.Enemy.HasCC(SkillEffectName.Debuff_Stun), SkillAttribute.Lightning);
            fight.Run(1);
            return [hits, fight.HardestHit()];
        },
        [Updraft] = static fight => [fight.Chance()],
        [RazorWind] = static fight => [fight.Chance()],
        [Fire_Lightning] = static fight => [fight.Chance()],
        [MarkOfLight] = static fight =>
        {
            fight.LearnCard();
            fight.HitOften(SkillAttribute.Light);
            var marks = fight.FindDebuff(SkillEffectName.Debuff_MarkOfLight)!.Count;
            fight.Hit(fight.Enemy);
            return [marks, fight.HardestHit()];
        },
        [CurseOfExplosion] = static fight =>
        {
            var chance = fight.Chance();
            fight.HitUntil(() => fight.Enemy.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion), SkillAttribute.Dark);
            return [chance, fight.WaitWhile(() => fight.BlowsOf().Count == 0), fight.HardestHit()];
        },
        [FlameScar] = static fight =>
        {
            fight.LearnCard();
            fight.Hit(fight.Enemy, false, SkillAttribute.Fire);
            var one = fight.DamageBonus();
            fight.HitOften(SkillAttribute.Fire);
            return [one, fight.DamageBonus() / one];
        },
        [Overheat] = static fight =>
        {
            fight.LearnCard();
            fight.HitOften(SkillAttribute.Fire);
            return [fight.FindDebuff(SkillEffectName.Debuff_Burn)!.Count];
        },
        [Shadowbrand] = static fight =>
        {
            fight.LearnAlone();
            fight.Hit(fight.Enemy, false, SkillAttribute.Dark);
            var one = fight.DamageBonus(SkillAttribute.Dark);
            fight.HitOften(SkillAttribute.Dark);
            var most = fight.DamageBonus(SkillAttribute.Dark);
            return [one, fight.WaitWhile(() => fight.Enemy.ExistDebuff(SkillEffectName.Debuff_Shadowbrand)), most / one];
        },
        [Disarm] = static fight =>
        {
            var card = (IEndsAttack)fight.LearnCard();
            return fight.WatchShield(() => card.AttackEnds(Trial.GameSkills.GetSkill(Tornado)!));
        },
        [ElectricCharge] = static fight => fight.WatchStacks(StatType.CritChance,
            static card => ((IEndsAttack)card).AttackEnds(Trial.GameSkills.GetSkill(ChainLightning)!)),
        [Radiance] = static fight => fight.WatchStacks(StatType.Hp_Mult, Kill, 200),
        [AbyssalDescent] = static fight => fight.WatchStacks(StatType.Attack_Mult, Kill, 200),
        [GiantStrike] = static fight =>
        {
            fight.Surround(6, 4.5f).Play(3);
            return [fight.HardestHit(), .. fight.WatchStacks(StatType.Attack_Mult, Kill, 100)];
        },
        [DarkSeed] = static fight => [.. fight.WatchStacks(StatType.Attack_Mult, static card => ((Quorvane.DarkSeed)card).StrengthenOwner()), fight.Chance()],
        [WindStep] = static fight => fight.WatchStats(),
        [Wind_Light] = static fight => fight.WatchChangeOf(JudgmentOfLight, StatType.Skill_Damage_Mult),
        [ElementalMaster] = static fight => fight.WatchChangeOf(Firebolt, StatType.Skill_AttackSpeed),
        [MagicOverload] = static fight =>
        {
            var skills = Array.ConvertAll([Firebolt, IceSpike, Tornado, Laser], fight.Learn);
            Array.ForEach(skills, static skill => skill.SetCooltime());
            fight.Enemies.Clear();
            var pause = fight.Play(0.1f).LearnCard().CooltimeOrigin;
            return [pause, 25 * skills.Count(static skill => skill.RemainCooltime <= 0), fight.SpeedOfSkills, fight.WaitWhile(() => fight.SpeedOfSkills > 0)];
        },
        [FrostExplosion] = static fight => fight.WatchDeath(SkillEffectName.Debuff_Freeze),
        [Discharge] = static fight => fight.WatchDeath(SkillEffectName.Debuff_Electrocute),
        [Blind] = static fight =>
        {
            var chance = fight.Chance();
            fight.HitUntil(() => fight.Enemy.ExistDebuff(SkillEffectName.Debuff_Blind), SkillAttribute.Light);
            var missed = -100 * fight.Enemy.Stats.GetStat(StatType.Accuracy).ToFloat();
            return [chance, fight.WaitWhile(() => fight.Enemy.ExistDebuff(SkillEffectName.Debuff_Blind)), missed];
        },
        [Abyss] = static fight =>
        {
            fight.LearnAlone();
            fight.Hit(fight.Enemy, false, SkillAttribute.Dark);
            var raise = fight.DamageBonus();
            var lasts = fight.WaitWhile(() => fight.Enemy.ExistDebuff(SkillEffectName.Debuff_Abyss));
            fight.Hit(fight.Enemy, false, SkillAttribute.Dark);
            fight.Enemy.Stats.CurrentHp *= 0.01f;
            return [raise, lasts, fight.DamageBonus()];
        },
        [DarkOrb_Enhance] = static fight => [fight.Play(0).DamageBonusAgainst(SkillEffectName.Debuff_CurseOfExplosion)],
        [Frostbite] = static fight => [fight.Play(0).DamageBonusAgainst(SkillEffectName.Debuff_Root)],
        [Fire_AttributeDamage] = static fight => WatchElementBonus(fight, Burn,
                () => fight.StacksOfHit(SkillAttribute.Fire, SkillEffectName.Debuff_Burn)) is var (fire, before, after)
            ? [fire, after / before] : [],
        [Ice_AttributeDamage] = static fight => WatchElementBonus(fight, Chill, fight.HitsToFreeze) is var (ice, before, after) ? [ice, before - after] : [],
        [Lightning_AttributeDamage] = static fight => WatchElementBonus(fight, Electrocute,
                () => fight.StacksOfHit(SkillAttribute.Lightning, SkillEffectName.Debuff_MarkOfLightning, 1)) is var (lightning, _, after)
            ? [lightning, after] : [],
        [Wind_AttributeDamage] = static fight => WatchElementBonus(fight, Fall, fight.FallFromWind) is var (wind, before, after)
            ? [wind, 100 * (after / before / (1 + wind / 100) - 1)] : [],
        [Fall] = static fight => fight.LearnCard() is null ? [] : [fight.FallFromWind()],
        [Light_AttributeDamage] = static fight => WatchElementBonus(fight, MarkOfLight, fight.DamageOfMark) is var (light, before, after)
            ? [light, 100 * (after / before / (1 + light / 100) - 1)] : [],
        [MarkOfLight_Stack] = static fight =>
        {
            fight.Learn(MarkOfLight);
            var usual = fight.DamageOfMark();
            fight.LearnCard();
            return [100 * (fight.DamageOfMark() / usual - 1)];
        },
        [Dark_AttributeDamage] = static fight => [.. fight.WatchStats()[..1], fight.DamageBonusAgainst(SkillEffectName.Debuff_CurseOfExplosion)],

        [EnchantWeapon_Fire] = static fight => fight.WatchProc(),
        [EnchantWeapon_Ice] = static fight => fight.WatchProc(),
        [EnchantWeapon_Lightning] = static fight => fight.WatchProc(),
        [EnchantWeapon_Wind] = static fight => fight.WatchProc(),
        [EnchantWeapon_Light] = static fight => fight.WatchProc(),
        [EnchantWeapon_Dark] = static fight => fight.WatchProc(),
        [EnchantWeapon_Fire_1] = static fight => [fight.CooldownCut(Firebolt, ShortenCooldown)],
        [EnchantWeapon_Ice_1] = static fight => [fight.CooldownCut(IceSpike, ShortenCooldown)],
        [EnchantWeapon_Lightning_1] = static fight => [fight.CooldownCut(ChainLightning, ShortenCooldown)],
        [EnchantWeapon_Wind_1] = static fight => [fight.CooldownCut(Tornado, ShortenCooldown)],
        [EnchantWeapon_Light_1] = static fight => [fight.CooldownCut(Sanctuary, ShortenCooldown)],
        [EnchantWeapon_Dark_1] = static fight => [fight.CooldownCut(DarkOrb, ShortenCooldown)],
        [Adrenaline] = static fight => [fight.CooldownCut(Firebolt, card =>
        {
            fight.Afflict(fight.Enemy, SkillEffectName.Debuff_Burn);
            ((Quorvane.Adrenaline)card).ShortenCooldown(fight.Enemy);
        })],
        [ElementalResonance] = static fight =>
        {
            var cuts = Cast().ToList();
            return [1 + cuts.FindIndex(static cut => cut > 0), cuts.Max(), fight.WaitWhile(() => Cast().Max() <= 0)];

            IEnumerable<float> Cast() => ((SkillName[])[Firebolt, IceSpike, Tornado, Laser])
                .Select(cast => fight.CooldownCut(Firebolt, card => ((IStartsAttack)card).AttackStarts(Trial.GameSkills.GetSkill(cast)!)));
        },

        [Fire_Ice] = static fight =>
        {
            var card = (Quorvane.Fire_Ice)fight.LearnCard();
            card.Burn(fight.Enemy);
            var burn = fight.HardestHit();
            card.Explode(fight.Enemy.Position);
            fight.Run(1);
            return [burn, fight.HardestHit()];
        },
        [Fire_Wind] = static fight =>
        [
            fight.Play(3).ShareOf(Hurricane),
            100 * (fight.World.Objects.First(static found => found.Name == "Hurricane_Area").LocalScale.X
                / fight.Hero.GetSkillController(Hurricane)!.GetSkillSize(0).X - 1) / 3,
        ],
        [Fire_Light] = static fight => fight.Play(0.1f).WaitWhile(() => fight.IsPresent("Fire_Light_Projectile")) is var lasts
            ? [fight.DamagePerSecond(), 0.1f + lasts] : [],
        [Fire_Dark] = static fight =>
        {
            ((Quorvane.Fire_Dark)fight.LearnAlone()).Burn(fight.Enemy.Position);
            var lasts = fight.WaitWhile(() => fight.IsPresent("Fire_Dark_SkillObject"));
            return [fight.DamagePerSecond(), lasts];
        },
        [Ice_Wind] = static fight => [fight.Play(7).ShareOf(Hurricane)],
        [Ice_Light] = static fight => [fight.Play(4).DamagePerSecond()],
        [Light_Dark] = static fight => [fight.Surround(6, 2).Play(8).DamagePerSecond()],
        [Curse_DOT] = static fight => [fight.Play(8).DamagePerSecond()],
        [Lightning_Wind] = static fight => [fight.Play(12).ShareOf(Thunderbolt)],
        [Ice_Lightning] = static fight =>
        {
            fight.LearnCard();
            fight.Hit(fight.Enemy, false, SkillAttribute.Ice);
            var cold = fight.DamageBonus(SkillAttribute.Lightning);
            fight.HitUntil(() => fight.Enemy.HasCC(SkillEffectName.Debuff_Freeze), SkillAttribute.Ice);
            return [cold, fight.DamageBonus(SkillAttribute.Lightning)];
        },
        [Lightning_Light] = static fight =>
        {
            fight.LearnCard();
            ((Quorvane.Lightning_Light)fight.LearnCard()).Mark(fight.Enemy);
            return [fight.FindDebuff(SkillEffectName.Debuff_MarkOfLight)!.Count];
        },
        [Wind_Dark] = static fight =>
        {
            fight.Afflict(fight.Enemy, SkillEffectName.Debuff_CurseOfExplosion);
            var left = fight.FindDebuff(SkillEffectName.Debuff_CurseOfExplosion)!.Duration;
            ((Quorvane.Wind_Dark)fight.LearnCard()).CurseTarget(fight.Enemy);
            return [left - fight.FindDebuff(SkillEffectName.Debuff_CurseOfExplosion)!.Duration];
        },
    };

    /// <summary>How much stronger the element gets, and a value of its effect before and after.</summary>
    private static (float Gain, float Before, float After) WatchElementBonus(CardFight fight, SkillName effect, Func<float> measure)
    {
        fight.Learn(effect);
        var before = measure();
        return (fight.WatchStats()[0], before, measure());
    }

    private static void Kill(SkillController card) => ((IKills)card).Killed(null!, null!);

    private static void ShortenCooldown(SkillController card) => ((EnchantmentEcho)card).ShortenCooldown();
}
