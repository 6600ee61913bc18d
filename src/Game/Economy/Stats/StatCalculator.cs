namespace Quorvane.Economy;

/// <summary>Turns what a player has grown into the final stats of a fighter.</summary>
public static partial class StatCalculator
{
    /// <summary>How strong the player's hero is, in one number.</summary>
    public static ReactiveProperty<BigNumber> BattlePower => Own.BattlePower;

    private static PlayerStats Own => Session.State<PlayerStats>();

    public static Dictionary<StatType, BigNumber> CreateBaseStats() => new()
    {
        [StatType.Attack] = 2,
        [StatType.Hp] = 500,
        [StatType.Defence] = 0,
        [StatType.Penetration] = 0,
        [StatType.CritDamage] = 0.5f,
        [StatType.MoveSpeed] = 5,
    };

    /// <summary>The final stats of that player. Multipliers stay among them.</summary>
    public static Dictionary<StatType, BigNumber> Calc(UserStatSourceData source, Dictionary<StatType, BigNumber>? abilityStats = null)
    {
        var stats = CreateBaseStats();
        using var contents = Main.Instance.Get<StatManager>().CalcStat(source);
        foreach (var share in contents.StatDictionaries)
            ApplyStatSource(stats, share);
        if (abilityStats is not null)
            ApplyStatSource(stats, abilityStats);
        Multiply(stats);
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
            // Has a picture of its own, unlike those that GetStatType knows.
            var stat = type is AbilityType.BattleExp ? StatType.ExpGain : type.GetStatType();
            if (stat is not StatType.None && ability.Stat > 0)
                stats[stat] = stats.GetValueOrDefault(stat) + ability.Stat;
        }
        return stats;
    }

    /// <summary>Brings the hero's stats up to date; see <see cref="StatManager.Changed"/>.</summary>
    public static void CalcPlayerStat(bool isShowChange)
    {
        var before = BattlePower.Value;
        Own.Stats = Calc(Main.Instance.Get<SaveManager>().GetSaveData(), GetAbilityStats());
        BattlePower.Value = CalcBattlePower(Own.Stats);
        if (isShowChange)
            Notices.Current?.PowerChange(before, BattlePower.Value);
    }

    public static void InitPlayerBaseStat() => CalcPlayerStat(isShowChange: false);

    /// <summary>The next game may be another hero's.</summary>
    internal static void ForgetPlayer() => Own.Stats = null;

    /// <summary>The hero's final stats themselves, null before they are first formed; copy them before changing anything.</summary>
    public static Dictionary<StatType, BigNumber>? GetPlayerStat() => Own.Stats;

    public static BigNumber GetStat(StatType type) => Own.Stats is { } stats ? GetStatInDic(stats, type) : 0;

    public static BigNumber GetStatInDic(Dictionary<StatType, BigNumber> dic, StatType type) => dic.GetValueOrDefault(type);

    /// <summary>Whether the stat multiplies another one together with all contents' shares.</summary>
    public static bool IsMultStat(StatType type) =>
        type is not StatType.None && type.ConvertBaseEnumToMult() == type && !ContentStatMap.IsContentMult(type);

    /// <summary>Adds one content's share.</summary>
    public static void ApplyStatSource(Dictionary<StatType, BigNumber> target, Dictionary<StatType, BigNumber> source)
    {
        foreach (var (stat, value) in source)
            target[stat] = target.GetValueOrDefault(stat) + value;
    }

    public static BigNumber CalculateStat(Dictionary<StatType, BigNumber> statDic, StatType type) =>
        GetStatInDic(statDic, type) * (1 + GetStatInDic(statDic, type.ConvertBaseEnumToMult()));

    private static void Multiply(Dictionary<StatType, BigNumber> stats)
    {
        // Setting the value of a key that is there doesn't disturb the walk.
        foreach (var stat in stats.Keys)
        {
            if (!IsMultStat(stat) && !ContentStatMap.IsContentMult(stat))
                stats[stat] = CalculateStat(stats, stat);
        }
        foreach (var (multiplier, stat) in ContentStatMap.Map)
        {
            if (GetStatInDic(stats, multiplier) is var share && share > 0 && stats.TryGetValue(stat, out var value))
                stats[stat] = value * (1 + share);
        }
    }

    private sealed class PlayerStats : IDisposable
    {
        public Dictionary<StatType, BigNumber>? Stats { get; set; }

        public ReactiveProperty<BigNumber> BattlePower { get; } = new();

        public void Dispose() => BattlePower.Dispose();
    }
}
