using System.Collections.Concurrent;
using Newtonsoft.Json.Linq;

namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>
/// Whatever a player can get must change a fight: every line of every skill, and every stat his belongings raise. Each
/// fight runs with and without it; what makes no difference anywhere is reported.
/// </summary>
public partial class EveryPromiseTests
{
    private const string ForGear = "strengthens pieces of that kind before the fight";

    /// <summary>What has no effect in fights, and why.</summary>
    private static readonly Dictionary<string, string> Exceptions = new()
    {
        ["CounterAttack WeaponCounterAttackDamage with Arrow"] = "bows strike back with plain arrows, and no card promises them more",
        ["GoldGain_Battle"] = "raises the gold for clearing a stage",
        ["GoldGain_Idle"] = "raises the gold earned while idle",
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

    /// <summary>They change chances, or depend on random events, so constant rolls would hide their effect.</summary>
    private static readonly SkillName[] NeedRandomRolls =
    [
        SkillName.TriggerChance, SkillName.Alchemist, SkillName.EQ_CritDamageUp, SkillName.EQ_Dark, SkillName.EQ_HitCounterAttack_Recovery,
        SkillName.EQ_HitCounterAttackChance, SkillName.EQ_HitCounterAttackChance_Increase, SkillName.EQ_HitCounterAttackChance_Stack,
    ];

    /// <summary>What they do to enemies never ends, as their cards say.</summary>
    private static readonly SkillName[] PermanentHarm = [SkillName.EQ_ShieldPierce_Defence, SkillName.EQ_MoriboundShield];

    private static readonly SkillName[] Weapons = [SkillName.Sword, SkillName.Arrow, SkillName.Shield, SkillName.Dagger];

    /// <summary>Prerequisites outside the skill's own row: gear teaches skills in sequence.</summary>
    private readonly Dictionary<SkillName, SkillName[]> _extraPrerequisites = new()
    {
        [SkillName.EQ_Light] = [SkillName.LightMine],
        [SkillName.EQ_Dark] = [SkillName.CounterDark],
        [SkillName.Bow_Slow] = [SkillName.Arrow_1],
        [SkillName.EQ_RicochetFixedDamage] = [SkillName.ProjectileRicochetIncrease],
    };

    [Fact]
    public void It_takes_effect_and_can_be_obtained()
    {
        using var game = new HeadlessGame(1);
        var gear = FindGearSkills();
        var masteries = Main.Instance.Get<MasteryManager>().Trees.SelectMany(tree => tree.Nodes).Select(node => node.Stat).ToList();
        var runes = Main.Instance.Get<RuneManager>().GetRuneList();
        var taught = gear.Select(static gearSkill => gearSkill.Skill).Concat(masteries.Select(node => node.SkillName))
            .Concat(runes.Select(rune => rune.UniqueSkill)).Concat(Enum.GetNames<RelicKey>().Select(SkillNameCache.Find)).ToHashSet();
        var improved = masteries.Select(node => (node.SkillName, node.StatType))
            .Concat(runes.SelectMany(rune => rune.EquipStats).Select(stat => (stat.SkillName, stat.StatType)))
            .Where(pair => pair is { SkillName: not SkillName.None, StatType: not StatType.None }).Distinct();

        var trials = Skills()
            .Where(skill => skill.SkillCategory != SkillCategory.Augment && !gear.Exists(gearSkill => gearSkill.Skill == skill.SkillKey))
            .Select<SkillData, Func<IEnumerable<string>>>(skill => () => FaultsOf(skill))
            .Concat(improved.Select<(SkillName, StatType), Func<IEnumerable<string>>>(pair => () => FaultsOf(pair.Item1, pair.Item2)))
            .Concat(GrownStats().Distinct().Select(FaultsOf)).ToList();
        var faults = new ConcurrentBag<string>(new[] { "Equipment_Skills", "Talent_Skills" }
            .SelectMany(table => DataLoader.DataLoad<SkillData>($"Data/{table}"))
            .Where(skill => !taught.Contains(skill.SkillKey)).Select(skill => $"{skill.SkillKey}: nothing teaches it")
            .Concat(FindIneffectivePotions(game)));
        Try(trials, faults);
    }

    /// <summary>Any hero can get augments, and all gear skills but those of weapons.</summary>
    [Fact]
    public void It_takes_effect_with_every_weapon()
    {
        using var game = new HeadlessGame(1);
        var augments = Trial.GameSkills.GetAllSkills().Values.Where(static skill => skill.SkillCategory == SkillCategory.Augment)
            .SelectMany(static skill => Weapons.Where(weapon => skill.Prerequisite.All(needed => !needed.Key.IsWeaponSkill() || needed.Key == weapon))
                .Select(weapon => (skill.SkillKey, weapon)));
        var gearSkills = FindGearSkills().SelectMany(static gearSkill => Weapons
            .Where(weapon => gearSkill.Weapon is SkillName.None || gearSkill.Weapon == weapon).Select(weapon => (gearSkill.Skill, weapon)));
        Try(augments.Concat(gearSkills).Distinct().Select<(SkillName, SkillName), Func<IEnumerable<string>>>(pair => () =>
            FaultsOf(Trial.GameSkills.GetSkill(pair.Item1)!, pair.Item2)), []);
    }

    [Fact]
    public void Its_harm_wears_off()
    {
        using var game = new HeadlessGame(1);
        var skills = Skills().Concat(FindGearSkills().Select(static gearSkill => Trial.GameSkills.GetSkill(gearSkill.Skill)!))
            .Where(static skill => !skill.IsModular).DistinctBy(static skill => skill.SkillKey);
        Try(skills.Select<SkillData, Func<IEnumerable<string>>>(skill => () => FindLastingHarm(skill)), []);
    }

    private List<string> FindLastingHarm(SkillData skill)
    {
        using var trial = new Trial(WeaponFor(skill, SkillName.Sword), HeroStats, 1);
        LearnPrerequisites(trial.Hero, skill);
        Learn(trial.Hero, skill.SkillKey);
        return PermanentHarm.Any(key => trial.Hero.GetSkillController(key) is not null)
            ? [] : trial.FindLastingHarm().ConvertAll(harm => $"{skill.GetSkillKey()}: {harm}");
    }

    private static void Try(IEnumerable<Func<IEnumerable<string>>> trials, ConcurrentBag<string> faults)
    {
        Parallel.ForEach(trials, new ParallelOptions { MaxDegreeOfParallelism = 4 }, trial =>
        {
            foreach (var fault in trial())
                faults.Add(fault);
        });
        var unexpected = faults.Where(static fault => !Exceptions.ContainsKey(fault)).Order().ToList();
        Assert.True(unexpected.Count == 0, string.Join('\n', unexpected));
    }

    private List<GearSkill> FindGearSkills()
    {
        var gearSkills = GearSkill.FindAll();
        foreach (var gearSkill in gearSkills.Where(static gearSkill => gearSkill.Prerequisites.Length > 0))
            _extraPrerequisites.TryAdd(gearSkill.Skill, gearSkill.Prerequisites);
        return gearSkills;
    }

    /// <summary>All that heroes can learn, and each kind of upgrade for each skill that takes it.</summary>
    private static IEnumerable<SkillData> Skills() => Trial.GameSkills.GetAllSkills().Values
        .Where(skill => !skill.IsModular && skill.SkillCategory != SkillCategory.Monster && skill.SkillKey != SkillName.Summon)
        .Concat(ModularSkillData.Parents.SelectMany(parent => ModularSkillData.GetModularSkill(parent)
            .Select(upgrade => Trial.GameSkills.GetSkill(upgrade)!)
            .DistinctBy(upgrade => string.Join(' ', upgrade.Stats.Select(line => line.StatType)))
            .Select(upgrade =>
            {
                upgrade.ParentSkill = parent;
                return upgrade;
            })));

    /// <summary>Stats raised by belongings and growth, and those he can raise during a battle.</summary>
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
    private static List<string> FindIneffectivePotions(HeadlessGame game)
    {
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 5);
        var (hero, merchant) = (game.Hero, new BattlePotionManager(battle));
        game.Run(60, () => battle.Enemies.Exists(enemy => enemy.Type == CharacterType.Monster_Normal));
        foreach (var (stat, value) in HeroStats)
            hero.Stats.SetBaseStat(stat, value);
        hero.Stats.CurrentHp = 1;
        var ineffective = new List<string>();
        foreach (var potion in Enum.GetValues<PotionData.PotionType>())
        {
            var before = DescribeState();
            merchant.Drink(new PotionData(potion, 0.5f, 0));
            if (DescribeState() == before)
                ineffective.Add($"potion {potion} has no effect");
        }
        return ineffective;

        string DescribeState() => string.Join(' ', [
            hero.Stats.CurrentHp, hero.RageSeconds, hero.OwnSkills.Count, hero.Stats.SkillLevels.Values.Sum(),
            battle.Enemies.Count(enemy => enemy.IsCCStopBehavior),
            .. Enum.GetValues<StatType>().Select(stat => hero.Stats.GetStat(stat)),
        ]);
    }

    private Func<IEnumerable<string>> FaultsOf(StatType stat)
    {
        var (without, with) = (StatsWith(stat, 0), StatsWith(stat, stat is StatType.Attack or StatType.Hp ? 50_000 : stat.IsPercentageExposeStat() ? 0.5f : 2));
        return () => Situations.All(situation => IsSame(
            _baselines.GetOrAdd(situation, static (own, stats) => Fight(own, stats), without),
            baseline => Fight(situation, with, other: baseline))) ? [$"{stat}"] : [];
    }

    private static Dictionary<StatType, BigNumber> StatsWith(StatType stat, float value) =>
        StatCalculator.Calc(new UserStatSourceData(), new(HeroStats) { [stat] = HeroStats.GetValueOrDefault(stat) + value });

    private static IEnumerable<string> FaultsOf(SkillName skill, StatType stat)
    {
        if (Situations.All(situation => IsSame(Run(false, situation), baseline => Run(true, situation, baseline))))
            yield return $"{skill} {stat} by mastery or rune";

        List<int> Run(bool isImproved, Situation situation, List<int>? other = null) => Fight(situation, HeroStats, hero =>
        {
            if (isImproved)
                hero.Stats.SetMasterySkillStat(skill, [new(stat, 0.5f)]);
            Learn(hero, skill);
        }, other);
    }

    /// <param name="weapon">None for any.</param>
    private IEnumerable<string> FaultsOf(SkillData skill, SkillName weapon = SkillName.None)
    {
        var where = weapon is SkillName.None ? "" : $" with {weapon}";
        var situations = weapon is SkillName.None ? Situations
            : Array.ConvertAll(NeedRandomRolls.Contains(skill.SkillKey) ? Situations : FixedSituations, situation => situation with { Weapon = weapon });
        // Stones ignore the skill's level.
        for (var level = 1; level < skill.MaxLevel && skill.SkillCategory != SkillCategory.EquipStone; level++)
        {
            if (skill.Stats.Length > 0 && skill.Stats.All(line => line.IncreaseAt(level) == line.IncreaseAt(level - 1)))
                yield return $"{skill.GetSkillKey()}: level {level + 1} adds nothing";
        }
        var ineffective = skill.Stats.Where(line => line.BaseStat != 0 || line.StatIncrease != 0).Select(line => line.StatType).Distinct().ToList();
        var isIneffective = ineffective.Count == 0;
        foreach (var situation in situations)
        {
            if (ineffective.Count == 0 && !isIneffective)
                break;
            var tested = MakeLikely(skill, situation.Luck);
            var whole = Fight(situation, tested, tested);
            isIneffective = isIneffective && IsSame(whole, baseline => Fight(situation, tested, null, baseline));
            ineffective.RemoveAll(stat => !IsSame(whole, baseline => Fight(situation, tested, Without(tested, stat), baseline)));
        }
        if (isIneffective)
            yield return skill.GetSkillKey() + where;
        foreach (var stat in ineffective)
            yield return $"{skill.GetSkillKey()} {stat}{where}";
    }
}
