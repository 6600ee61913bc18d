using System.Collections.Concurrent;

namespace Quorvane.Tests.Skills.Catalogue;

// The fights that are compared.
public partial class EveryPromiseTests
{
    /// <summary>A skill without effect in the first situation may have one in another, or with another seed.</summary>
    private static readonly Situation[] Situations = [.. Enumerable.Range(1, 5).SelectMany(seed => new Situation[]
    {
        new(SkillName.Arrow, [SkillName.IceSpike, SkillName.BurningGround], 1, 0.4f, seed),
        new(SkillName.Sword, [SkillName.LightningNova, SkillName.Tornado, SkillName.Firebolt], 5, 6, seed),
        new(SkillName.Shield, [SkillName.Laser, SkillName.DarkOrb], 10, 6, seed),
        new(SkillName.Dagger, [SkillName.ChainLightning, SkillName.FrostWave], 10, 0.4f, seed),
    })];

    /// <summary>Every chance comes true here, so that no skill seems to act just by consuming random rolls.</summary>
    private static readonly Situation[] FixedSituations =
    [
        new(default, [SkillName.IceSpike, SkillName.BurningGround], 1, 0.4f, 0),
        new(default, [SkillName.LightningNova, SkillName.Tornado, SkillName.Firebolt], 1, 6, 0)
            { Sure = [StatType.CritChance, StatType.Weapon_MultistrikeChance] },
        new(default, [SkillName.Laser, SkillName.DarkOrb], 1, 6, 0) { Sure = [StatType.CritChance, StatType.Parrying] },
        new(default, [SkillName.ChainLightning, SkillName.FrostWave], 1, 0.4f, 0) { Sure = [StatType.Evasion] },
    ];

    private static readonly StatType[] Chances = [StatType.CritChance, StatType.Evasion, StatType.Parrying, StatType.Weapon_MultistrikeChance];

    private static readonly Dictionary<StatType, BigNumber> HeroStats = new()
    {
        [StatType.Attack] = 100_000,
        [StatType.Hp] = Trial.Health,
        [StatType.Defence] = 0.1f,
        [StatType.Penetration] = 0.05f,
        [StatType.CritChance] = 0.3f,
        [StatType.CritDamage] = 0.5f,
        [StatType.MoveSpeed] = 5,
        [StatType.Evasion] = 0.05f,
        [StatType.Parrying] = 0.1f,
        [StatType.Weapon_MultistrikeChance] = 0.3f,
    };

    /// <summary>Fights of the hero without any stat raised.</summary>
    private readonly ConcurrentDictionary<Situation, List<int>> _baselines = new();

    private static bool IsSame(List<int> baseline, Func<List<int>, List<int>> fightAgainst) =>
        fightAgainst(baseline) is var trace && trace.Count == baseline.Count && trace[^1] == baseline[^1];

    /// <summary>Raises chances, so that a short fight shows them.</summary>
    private static SkillData MakeLikely(SkillData skill, float luck)
    {
        var copy = skill.Clone();
        foreach (var line in copy.Stats)
        {
            if (line.StatType is StatType.Evasion or StatType.Parrying || line.StatType.ToString().Contains("Chance", StringComparison.Ordinal))
                line.BaseStat *= luck;
        }
        return copy;
    }

    private static SkillData Without(SkillData skill, StatType stat)
    {
        var copy = skill.Clone();
        foreach (var line in copy.Stats.Where(line => line.StatType == stat))
            (line.BaseStat, line.StatIncrease) = (0, 0);
        return copy;
    }

    /// <param name="skill">Determines the prerequisites.</param>
    /// <param name="learned">The version he learns, if any.</param>
    private List<int> Fight(Situation situation, SkillData skill, SkillData? learned, List<int>? other = null)
    {
        return Fight(situation with { Weapon = WeaponFor(skill, situation.Weapon) }, HeroStats, hero =>
        {
            LearnPrerequisites(hero, skill);
            if (learned is null)
                return;
            if (hero.GetSkillController(learned.SkillKey) is { } known)
                known.SkillData.Stats = learned.Clone().Stats;
            else
                hero.AddSkill(learned.Clone(), skill.MaxLevel);
            (hero.GetSkillController(learned.SkillKey) as AdBuff)?.Grant();
        }, other, skill.SkillKey);
    }

    private static SkillName WeaponFor(SkillData skill, SkillName otherwise) =>
        skill.SkillKey.IsWeaponSkill() ? skill.SkillKey : skill.ParentSkill.IsWeaponSkill() ? skill.ParentSkill : otherwise;

    /// <summary>Learns the skill's prerequisites only.</summary>
    private void LearnPrerequisites(Player hero, SkillData skill)
    {
        Learn(hero, skill.ParentSkill);
        foreach (var other in _extraPrerequisites.GetValueOrDefault(skill.SkillKey, []).Concat(skill.Prerequisite.Select(needed => needed.Key)))
            Learn(hero, other);
    }

    private static List<int> Fight(
        Situation situation, IReadOnlyDictionary<StatType, BigNumber> stats,
        Action<Player>? teach = null, List<int>? other = null, SkillName tested = SkillName.None)
    {
        if (situation.Seed == 0)
            stats = stats.Where(stat => !Chances.Contains(stat.Key) || situation.Sure.Contains(stat.Key)).ToDictionary();
        using var trial = new Trial(situation.Weapon, stats, situation.Seed) { TestedSkill = tested };
        teach?.Invoke(trial.Hero);
        foreach (var skill in situation.Skills)
            Learn(trial.Hero, skill);
        return trial.Run(situation.Rest, other);
    }

    private static void Learn(Player hero, SkillName skill)
    {
        if (skill == SkillName.None || hero.GetSkillController(skill) is not null)
            return;
        var definition = Trial.GameSkills.GetSkill(skill)!;
        Learn(hero, definition.ParentSkill);
        foreach (var needed in definition.Prerequisite)
            Learn(hero, needed.Key);
        hero.AddSkill(definition, 1);
    }

    /// <param name="Luck">Multiplies chances.</param>
    /// <param name="Rest">Seconds before the fight begins.</param>
    private sealed record Situation(SkillName Weapon, SkillName[] Skills, float Luck, float Rest, int Seed)
    {
        /// <summary>With constant rolls, these of the hero's own chances always come true, and the others never do.</summary>
        public StatType[] Sure { get; init; } = [];
    }
}
