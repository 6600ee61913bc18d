namespace Quorvane.Economy;

/// <summary>The monsters' definitions.</summary>
public sealed class MonsterManager : IManager
{
    private const float BaseAttack = 1.3f;
    private const float BaseHp = 13;

    private readonly Dictionary<MonsterKey, MonsterDataTable> _rows = [];

    public MonsterManager()
    {
        MonsterDataTables = DataLoader.DataLoad<MonsterDataTable>("Data/Monster");
        foreach (var row in MonsterDataTables)
            _rows.TryAdd(row.Key, row);
        MonsterStatDic = _rows.Values.ToDictionary(row => row.Key, StatsOf);
    }

    public IReadOnlyList<MonsterDataTable> MonsterDataTables { get; }

    /// <summary>Each monster's base stats; copy them before changing anything.</summary>
    public IReadOnlyDictionary<MonsterKey, Dictionary<StatType, BigNumber>> MonsterStatDic { get; }

    public MonsterDataTable? GetMonsterStatTable(MonsterKey key) => _rows.GetValueOrDefault(key);

    private static Dictionary<StatType, BigNumber> StatsOf(MonsterDataTable row) => new()
    {
        [StatType.Attack] = BaseAttack * row.Attack,
        [StatType.Hp] = BaseHp * row.Hp,
        [StatType.Defence] = row.Defence,
        [StatType.Penetration] = row.Penetration,
        [StatType.SkillRange] = row.AttackRange,
        [StatType.MoveSpeed] = row.MoveSpeed,
        [StatType.AttackDelay] = row.AttackDelay,
    };
}
