using System.Collections.Concurrent;
using Newtonsoft.Json.Linq;
using Quorvane.Battle;
using Quorvane.Bench;
using Quorvane.Economy;
using Quorvane.Progression;

namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>
/// Whatever a player can get must change a fight: every line of every skill, and every stat that his belongings raise.
/// Each is tried with and without it; what leaves no trace in any situation is named.
/// </summary>
public class EveryPromiseTests
{
    private const string ForGear = "strengthens pieces of that kind before the fight";

    /// <summary>What fights don't show, and why that is right.</summary>
    private static readonly Dictionary<string, string> Exceptions = new()
    {
        ["EternalIce Hp_Mult"] = "only the text names it; the wall stands by MaxHp_Ratio",
        ["GoldGain_Battle"] = "raises the gold of the result",
        ["GoldGain_Idle"] = "raises the gold of the time between battles",
        ["Increase_Sword"] = ForGear,
        ["Increase_Bow"] = ForGear,
        ["Increase_Shield"] = ForGear,
        ["Increase_Dagger"] = ForGear,
        ["Increase_Helmet"] = ForGear,
        ["Increase_Armor"] = ForGear,
        ["Increase_Glove"] = ForGear,
        ["Increase_Ring"] = ForGear,
        ["Increase_Amulet"] = ForGear,
    };

    /// <summary>What shows no difference in the first situation may in another, or when the dice fall in another way.</summary>
    private static readonly Situation[] Situations = [.. Enumerable.Range(1, 3).SelectMany(seed => new Situation[]
    {
        new(SkillName.Arrow, [SkillName.IceSpike, SkillName.BurningGround], 1, 0.4f, seed),
        new(SkillName.Sword, [SkillName.LightningNova, SkillName.Tornado, SkillName.Firebolt], 5, 6, seed),
        new(SkillName.Shield, [SkillName.Laser, SkillName.DarkOrb], 10, 6, seed),
        new(SkillName.Dagger, [SkillName.ChainLightning, SkillName.FrostWave], 10, 0.4f, seed),
    })];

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

    /// <summary>What a skill builds on beyond its own row: gear teaches one skill after the other.</summary>
    private readonly Dictionary<SkillName, SkillName[]> _company = new()
    {
        [SkillName.EQ_Light] = [SkillName.LightMine],
        [SkillName.EQ_Dark] = [SkillName.CounterDark],
        [SkillName.Bow_Slow] = [SkillName.Arrow_1],
    };

    /// <summary>Fights of a hero without anything to try.</summary>
    private readonly ConcurrentDictionary<Situation, List<int>> _usual = new();

    [Fact]
    public void It_takes_effect_and_can_be_had()
    {
        using var game = new HeadlessGame(1);
        var gear = DataLoader.DataLoad<EquipmentData>("Data/Equipments")
            .ConvertAll(piece => piece.TierStats.Select(tier => tier.SkillName).Where(skill => skill != SkillName.None).ToArray());
        foreach (var skills in gear)
        {
            for (var i = 1; i < skills.Length; i++)
                _company.TryAdd(skills[i], skills[..i]);
        }
        var masteries = Main.Instance.Get<MasteryManager>().Trees.SelectMany(tree => tree.Nodes).Select(node => node.Stat).ToList();
        var runes = Main.Instance.Get<RuneManager>().GetRuneList();
        var taught = gear.SelectMany(skills => skills).Concat(masteries.Select(node => node.SkillName))
            .Concat(runes.Select(rune => rune.UniqueSkill)).Concat(Enum.GetNames<RelicKey>().Select(SkillNameCache.Find)).ToHashSet();
        var improved = masteries.Select(node => (node.SkillName, node.StatType))
            .Concat(runes.SelectMany(rune => rune.EquipStats).Select(stat => (stat.SkillName, stat.StatType)))
            .Where(pair => pair is { SkillName: not SkillName.None, StatType: not StatType.None }).Distinct();

        var trials = Skills().Select<SkillData, Func<IEnumerable<string>>>(skill => () => FaultsOf(skill))
            .Concat(improved.Select<(SkillName, StatType), Func<IEnumerable<string>>>(pair => () => FaultsOf(pair.Item1, pair.Item2)))
            .Concat(GrownStats().Distinct().Select(FaultsOf)).ToList();
        var faults = new ConcurrentBag<string>(new[] { "Equipment_Skills", "Talent_Skills" }
            .SelectMany(table => DataLoader.DataLoad<SkillData>($"Data/{table}"))
            .Where(skill => !taught.Contains(skill.SkillKey)).Select(skill => $"{skill.SkillKey}: nobody can get it")
            .Concat(FindIdlePotions(game)));
        Parallel.ForEach(trials, new ParallelOptions { MaxDegreeOfParallelism = 4 }, trial =>
        {
            foreach (var fault in trial())
                faults.Add(fault);
        });

        var unexpected = faults.Where(fault => !Exceptions.ContainsKey(fault)).Order().ToList();
        Assert.True(unexpected.Count == 0, string.Join('\n', unexpected));
    }

    /// <summary>All that heroes can learn, and each kind of upgrade for each skill that takes it.</summary>
    private static IEnumerable<SkillData> Skills() => Trial.Definitions.GetAllSkills().Values
        .Where(skill => !skill.IsModular && skill.SkillCategory != SkillCategory.Monster && skill.SkillKey != SkillName.Summon)
        .Concat(ModularSkillData.Parents.SelectMany(parent => ModularSkillData.GetModularSkill(parent)
            .Select(upgrade => Trial.Definitions.GetSkill(upgrade)!)
            .DistinctBy(upgrade => string.Join(' ', upgrade.Stats.Select(line => line.StatType)))
            .Select(upgrade =>
            {
                upgrade.ParentSkill = parent;
                return upgrade;
            })));

    /// <summary>What the player's belongings and his growth raise, and what he can raise in the middle of a battle.</summary>
    private static IEnumerable<StatType> GrownStats()
    {
        foreach (var row in Resources.ReadTexts("Data").Concat(Resources.ReadTexts("Data/Artifact")).Select(JArray.Parse).SelectMany(table => table))
        {
            if (row is not JObject belonging || belonging.ContainsKey("skillType") || belonging["Category"]?.ToString() == "Monster")
                continue;
            foreach (var value in belonging.Descendants().OfType<JProperty>())
            {
                if (value.Name.Contains("stat", StringComparison.OrdinalIgnoreCase) && value.Value.Type == JTokenType.String
                    && Enum.TryParse<StatType>(value.Value.ToString(), out var stat) && Enum.IsDefined(stat) && stat != StatType.None)
                    yield return stat;
            }
        }
        foreach (var statue in Main.Instance.Get<StatueManager>().StatueStorage)
            yield return statue.Stat;
        foreach (var ability in Enum.GetValues<AbilityType>())
        {
            if (ability.GetStatType() is var stat and not StatType.None)
                yield return stat;
        }
        foreach (var upgrade in BattleUpgradeManager.UpgradeBaseStatData)
            yield return upgrade.StatType;
    }

    /// <summary>Potions act at once, so one battle shows them all.</summary>
    private static List<string> FindIdlePotions(HeadlessGame game)
    {
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 5);
        var (hero, merchant) = (game.Hero, new BattlePotionManager(battle));
        game.Run(60, () => battle.Enemies.Exists(enemy => enemy.Type == CharacterType.Monster_Normal));
        foreach (var (stat, value) in HeroStats)
            hero.Stats.SetBaseStat(stat, value);
        hero.Stats.CurrentHp = 1;
        var idle = new List<string>();
        foreach (var potion in Enum.GetValues<PotionData.PotionType>())
        {
            var before = Look();
            merchant.Drink(new PotionData(potion, 0.5f, 0));
            if (Look() == before)
                idle.Add($"potion {potion}");
        }
        return idle;

        string Look() => string.Join(' ', [
            hero.Stats.CurrentHp, hero.UltimateGauge, hero.OwnSkills.Count, hero.Stats.SkillLevels.Values.Sum(), battle.Enemies.Count(enemy => enemy.IsCCStopBehaviour),
            .. Enum.GetValues<StatType>().Select(stat => hero.Stats.GetStat(stat)),
        ]);
    }

    private Func<IEnumerable<string>> FaultsOf(StatType stat)
    {
        var (without, with) = (StatsWith(stat, 0), StatsWith(stat, stat is StatType.Attack or StatType.Hp ? 50_000 : stat.IsPercentageExposeStat() ? 0.5f : 2));
        return () => Situations.All(situation => IsSame(
            _usual.GetOrAdd(situation, static (own, stats) => Fight(own, stats), without), usual => Fight(situation, with, other: usual))) ? [$"{stat}"] : [];
    }

    private static Dictionary<StatType, BigNumber> StatsWith(StatType stat, float value) =>
        StatCalculator.Calc(new UserStatSourceData(), new(HeroStats) { [stat] = HeroStats.GetValueOrDefault(stat) + value });

    private static IEnumerable<string> FaultsOf(SkillName skill, StatType stat)
    {
        if (Situations.All(situation => IsSame(Run(false, situation), usual => Run(true, situation, usual))))
            yield return $"{skill} {stat} by mastery or rune";

        List<int> Run(bool isImproved, Situation situation, List<int>? other = null) => Fight(situation, HeroStats, hero =>
        {
            if (isImproved)
                hero.Stats.SetMasterySkillStat(skill, [new(stat, 0.5f)]);
            Learn(hero, skill);
        }, other);
    }

    private IEnumerable<string> FaultsOf(SkillData skill)
    {
        // A stone's strength is its own, whatever its level.
        for (var level = 1; level < skill.MaxLevel && skill.SkillCategory != SkillCategory.EquipStone; level++)
        {
            if (skill.Stats.Length > 0 && skill.Stats.All(line => line.IncreaseAt(level) == line.IncreaseAt(level - 1)))
                yield return $"{skill.Name} step {level + 1}";
        }
        var idle = skill.Stats.Where(line => line.BaseStat != 0 || line.StatIncrease != 0).Select(line => line.StatType).Distinct().ToList();
        var isIdle = idle.Count == 0;
        foreach (var situation in Situations)
        {
            if (idle.Count == 0 && !isIdle)
                break;
            var tried = MakeLikely(skill, situation.Luck);
            var whole = Fight(situation, tried, tried);
            isIdle = isIdle && IsSame(whole, usual => Fight(situation, tried, null, usual));
            idle.RemoveAll(stat => !IsSame(whole, usual => Fight(situation, tried, Without(tried, stat), usual)));
        }
        if (isIdle)
            yield return skill.Name;
        foreach (var stat in idle)
            yield return $"{skill.Name} {stat}";
    }

    private static bool IsSame(List<int> usual, Func<List<int>, List<int>> fightAgainst) =>
        fightAgainst(usual) is var trace && trace.Count == usual.Count && trace[^1] == usual[^1];

    /// <summary>What happens by chance happens more often, so that a short fight shows it.</summary>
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

    /// <param name="skill">Decides what the hero needs to know.</param>
    /// <param name="learnt">What he learns of it, if anything.</param>
    private List<int> Fight(Situation situation, SkillData skill, SkillData? learnt, List<int>? other = null)
    {
        var weapon = skill.SkillKey.IsWeaponSkill() ? skill.SkillKey : skill.ParentSkill.IsWeaponSkill() ? skill.ParentSkill : situation.Weapon;
        return Fight(situation with { Weapon = weapon }, HeroStats, hero =>
        {
            Learn(hero, skill.ParentSkill);
            foreach (var other in _company.GetValueOrDefault(skill.SkillKey, []).Concat(skill.Prerequisite.Select(needed => needed.Key)))
                Learn(hero, other);
            if (learnt is null)
                return;
            if (hero.GetSkillController(learnt.SkillKey) is { } known)
                known.SkillData.Stats = learnt.Clone().Stats;
            else
                hero.AddSkill(learnt.Clone(), skill.MaxLevel);
            (hero.GetSkillController(learnt.SkillKey) as AdBuff)?.Grant();
        }, other);
    }

    private static List<int> Fight(
        Situation situation, IReadOnlyDictionary<StatType, BigNumber> stats, Action<Player>? teach = null, List<int>? other = null)
    {
        using var trial = new Trial(situation.Weapon, stats, situation.Seed);
        teach?.Invoke(trial.Hero);
        foreach (var skill in situation.Skills)
            Learn(trial.Hero, skill);
        return trial.Run(situation.Rest, other);
    }

    private static void Learn(Player hero, SkillName skill)
    {
        if (skill == SkillName.None || hero.GetSkillController(skill) is not null)
            return;
        var definition = Trial.Definitions.GetSkill(skill)!;
        Learn(hero, definition.ParentSkill);
        foreach (var needed in definition.Prerequisite)
            Learn(hero, needed.Key);
        hero.AddSkill(definition, 1);
    }

    /// <param name="Luck">How often things happen that happen by chance.</param>
    /// <param name="Rest">Seconds before the fight begins.</param>
    private sealed record Situation(SkillName Weapon, SkillName[] Skills, float Luck, float Rest, int Seed);
}
