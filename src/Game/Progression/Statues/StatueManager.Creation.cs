namespace Quorvane.Progression;

/// <summary>Statue creation: results, prices and chances.</summary>
public sealed partial class StatueManager
{
    public const CurrencyType CreationCurrency = CurrencyType.StatueStone;

    private const int ReelCount = 3;

    /// <summary>The copies for one, two and three equal statues of a creation.</summary>
    private static readonly int[] Copies = [1, 4, 10];

    private static readonly TierRating[] TierChart = [new(Tier.D, 0.7f), new(Tier.C, 0.25f), new(Tier.B, 0.05f)];

    /// <summary>The price in statue stones at that total level.</summary>
    public static BigInteger GetPrice(int totalLevel) => totalLevel == 0 ? 0 : 10 * Math.Max(1, totalLevel / 10);

    public static int GetStatuePairAmount(int statueCount) => Copies[statueCount - 1];

    /// <summary>The price of the next creation. Only the very first is free.</summary>
    public BigInteger GetPrice() => GetPrice(IsFirstCreate() ? 0 : Math.Max(1, GetTotalLevel()));

    /// <summary>Buys three statues of one tier and updates the hero's stats; null when the player can't pay or nothing is left to raise.</summary>
    public StatueCreation? Create()
    {
        var price = GetPrice();
        if (IsAllMaxLevel() || !itemManager.CheckAmount(CreationCurrency, price, showNotice: true))
            return null;
        itemManager.Use(CreationCurrency, price, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.StatueCreate);
        var pool = GetRandomTierStatueList();
        var reels = Enumerable.Range(0, ReelCount).Select(_ => pool[Gambler.Gamble(pool.Count)]).ToArray();
        var creation = new StatueCreation(pool, reels, Array.ConvertAll(reels, LevelOf), StatCalculator.BattlePower.Value);
        foreach (var (statue, count) in reels.CountBy(statue => statue))
        {
            itemManager.Add(statue.SubType, GetStatuePairAmount(count), ActionLogType.Action, ActionLogDetailType.Acquire, ItemTrace.StatueCreate);
        }
        _saveData.RollCount++;
        questManager.UpdateProgress(QuestType.CreateStatue, 1);
        EventTracker.StatueCreate(stageManager.GetHighestStageChapter(), RollingCount);
        statManager.ScheduleUpdate(showsChange: false);
        _ = saveManager.Save();
        return creation;
    }

    /// <summary>The upgradable statues of one tier, drawn from the tiers that have any.</summary>
    public List<StatueItem> GetRandomTierStatueList()
    {
        var available = Array.FindAll(TierChart, rating => GetStatueList(rating.Tier).Count > 0);
        var sum = MathF.Round(available.Sum(rating => rating.Rate), 3);
        return Gambler.Gamble(available, 0, sum) is { } drawn ? GetStatueList(drawn.Tier) : [];
    }

    /// <summary>The chances of all statues that can still be raised, for display.</summary>
    public List<ItemBase> GetStatueChanceTable()
    {
        var available = TierChart.Select(rating => (rating.Rate, Statues: GetStatueList(rating.Tier))).Where(tier => tier.Statues.Count > 0).ToList();
        var sum = available.Sum(tier => tier.Rate);
        return [.. available.SelectMany(tier => tier.Statues.Select(statue =>
        {
            var item = statue.ForDisplay(1);
            item.DropChance = tier.Rate / sum / tier.Statues.Count;
            return item;
        }))];
    }

    private static List<StatueItem> CreateStatues() =>
    [
        new(StatueType.AttackPowerIncrease, StatType.Attack, Tier.D, 60),
        new(StatueType.HealthIncrease, StatType.Hp, Tier.D, 300),
        new(StatueType.DefenseIncrease, StatType.Defence, Tier.D, 0.005f),
        new(StatueType.PenetrationIncrease, StatType.Penetration, Tier.D, 0.005f),
        new(StatueType.CriticalChanceIncrease, StatType.CritChance, Tier.C, 0.01f),
        new(StatueType.CriticalDamageIncrease, StatType.CritDamage, Tier.C, 0.05f),
        new(StatueType.WeaponSkillDamageIncrease, StatType.Weapon_Damage_Mult, Tier.C, 0.05f),
        new(StatueType.GeneralSkillDamageIncrease, StatType.Skill_Damage_Mult, Tier.C, 0.05f),
        new(StatueType.FireDamageIncrease, StatType.Fire_AttributeDamage, Tier.C, 0.05f),
        new(StatueType.IceDamageIncrease, StatType.Ice_AttributeDamage, Tier.C, 0.05f),
        new(StatueType.LightningDamageIncrease, StatType.Lightning_AttributeDamage, Tier.C, 0.05f),
        new(StatueType.WindDamageIncrease, StatType.Wind_AttributeDamage, Tier.C, 0.05f),
        new(StatueType.LightDamageIncrease, StatType.Light_AttributeDamage, Tier.C, 0.05f),
        new(StatueType.DarkDamageIncrease, StatType.Dark_AttributeDamage, Tier.C, 0.05f),
        new(StatueType.NormalMonsterDamageIncrease, StatType.AddDamage_Normal, Tier.B, 0.1f),
        new(StatueType.BossMonsterDamageIncrease, StatType.AddDamage_Boss, Tier.B, 0.1f),
        new(StatueType.AttackPowerAmplification, StatType.Attack_Mult, Tier.B, 0.1f),
        new(StatueType.HealthAmplification, StatType.Hp_Mult, Tier.B, 0.1f),
        new(StatueType.DefenseAmplification, StatType.Defence_Mult, Tier.B, 0.05f),
        new(StatueType.PenetrationAmplification, StatType.Penetration_Mult, Tier.B, 0.05f),
        new(StatueType.WeaponAttackSpeedIncrease, StatType.Weapon_AttackSpeed, Tier.B, 0.025f),
        new(StatueType.SkillCastSpeedIncrease, StatType.Skill_AttackSpeed, Tier.B, 0.025f),
        new(StatueType.SkillMultiCastChanceIncrease, StatType.Skill_MultistrikeChance, Tier.B, 0.01f),
        new(StatueType.ExperienceGainIncrease, StatType.ExpGain, Tier.B, 0.05f),
    ];

    /// <summary>The statues of a tier that can still be raised.</summary>
    private List<StatueItem> GetStatueList(Tier tier) => [.. StatueStorage.Where(statue => statue.Tier == tier && !statue.IsMaxLevel())];

    private sealed record TierRating(Tier Tier, float Rate) : IGambleData;
}
