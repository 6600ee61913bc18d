namespace Quorvane.Economy;

/// <summary>Turns a player's progress into a fighter's final stats.</summary>
public static partial class StatCalculator
{
    /// <summary>How strong the player's hero is, in one number.</summary>
    public static ReactiveProperty<BigNumber> BattlePower => LocalPlayer.BattlePower;

    private static PlayerStats LocalPlayer => Session.State<PlayerStats>();

    public static Dictionary<StatType, BigNumber> CreateBaseStats() => new()
    {
        [StatType.Attack] = 2,
        [StatType.Hp] = 500,
        [StatType.Defence] = 0,
        [StatType.Penetration] = 0,
        [StatType.CritDamage] = 0.5f,
        [StatType.MoveSpeed] = 5,
    };

    /// <summary>The player's final stats, multipliers included.</summary>
    public static Dictionary<StatType, BigNumber> Calc(UserStatSourceData source, Dictionary<StatType, BigNumber>? abilityStats = null)
    {
        var stats = CreateBaseStats();
        using var contentStat = Main.Instance.Get<StatManager>().CalcStat(source);
        foreach (var addedStats in contentStat.StatDictionaries)
            ApplyStatSource(stats, addedStats);
        if (abilityStats is not null)
            ApplyStatSource(stats, abilityStats);
        ApplyMultipliers(stats);
        return stats;
    }

    public static Dictionary<StatType, BigNumber> Calc(SaveData saveData, Dictionary<StatType, BigNumber>? abilityStats = null) =>
        Calc(GetUserStatData(saveData), abilityStats);

    public static UserStatSourceData GetUserStatData(SaveData saveData) => UserStatSourceDataFactory.From(saveData);

    public static Dictionary<StatType, BigNumber> GetAbilityStats()
    {
        var stats = new Dictionary<StatType, BigNumber>();
        foreach (var (type, ability) in Main.Instance.Get<AbilityManager>().Abilities)
        {
            // GetStatType leaves it out, so that it keeps its own icon.
            var stat = type is AbilityType.BattleExp ? StatType.ExpGain : type.GetStatType();
            if (stat is not StatType.None && ability.Stat > 0)
                stats[stat] = stats.GetValueOrDefault(stat) + ability.Stat;
        }
        return stats;
    }

    /// <summary>Recalculates the hero's stats; see <see cref="StatManager.ScheduleUpdate"/>.</summary>
    public static void CalcPlayerStat(bool isShowChange)
    {
        var powerBefore = BattlePower.Value;
        LocalPlayer.Stats = Calc(Main.Instance.Get<SaveManager>().GetSaveData(), GetAbilityStats());
        BattlePower.Value = CalcBattlePower(LocalPlayer.Stats);
        if (isShowChange)
            Notices.Current?.ShowPowerChange(powerBefore, BattlePower.Value);
    }

    public static void InitPlayerBaseStat() => CalcPlayerStat(isShowChange: false);

    /// <summary>The next game may use another hero.</summary>
    internal static void ClearPlayerStats() => LocalPlayer.Stats = null;

    /// <summary>The hero's live final stats, null until first calculated; copy them before changing anything.</summary>
    public static Dictionary<StatType, BigNumber>? GetPlayerStat() => LocalPlayer.Stats;

    public static BigNumber GetStat(StatType type) => LocalPlayer.Stats is { } stats ? GetStatInDic(stats, type) : 0;

    public static BigNumber GetStatInDic(Dictionary<StatType, BigNumber> stats, StatType type) => stats.GetValueOrDefault(type);

    /// <summary>Whether the stat is a common multiplier, not specific to one content.</summary>
    public static bool IsMultStat(StatType type) =>
        type is not StatType.None && type.ConvertBaseEnumToMult() == type && !ContentStatMap.IsContentMult(type);

    /// <summary>Adds one content's stats.</summary>
    public static void ApplyStatSource(Dictionary<StatType, BigNumber> target, Dictionary<StatType, BigNumber> source)
    {
        foreach (var (stat, value) in source)
            target[stat] = target.GetValueOrDefault(stat) + value;
    }

    public static BigNumber CalculateStat(Dictionary<StatType, BigNumber> statDic, StatType type) =>
        GetStatInDic(statDic, type) * (1 + GetStatInDic(statDic, type.ConvertBaseEnumToMult()));

    private static void ApplyMultipliers(Dictionary<StatType, BigNumber> stats)
    {
        // Updating an existing key doesn't invalidate the enumerator.
        foreach (var stat in stats.Keys)
        {
            if (!IsMultStat(stat) && !ContentStatMap.IsContentMult(stat))
                stats[stat] = CalculateStat(stats, stat);
        }
        foreach (var (multiplier, stat) in ContentStatMap.Map)
        {
            if (GetStatInDic(stats, multiplier) is var bonus && bonus > 0 && stats.TryGetValue(stat, out var value))
                stats[stat] = value * (1 + bonus);
        }
    }

    private sealed class PlayerStats : IDisposable
    {
        public Dictionary<StatType, BigNumber>? Stats { get; set; }

        public ReactiveProperty<BigNumber> BattlePower { get; } = new();

        public void Dispose() => BattlePower.Dispose();
    }
}
