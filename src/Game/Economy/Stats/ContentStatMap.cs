namespace Quorvane.Economy;

/// <summary>Content-specific multipliers, applied after all others, and the stat that each multiplies.</summary>
public static class ContentStatMap
{
    public static IReadOnlyDictionary<StatType, StatType> Map { get; } = new OrderedDictionary<StatType, StatType>
    {
        [StatType.Artifact_Attack_Mult] = StatType.Attack,
        [StatType.Artifact_Hp_Mult] = StatType.Hp,
        [StatType.Rune_Attack_Mult] = StatType.Attack,
        [StatType.Rune_Hp_Mult] = StatType.Hp,
        [StatType.Rune_Defence_Mult] = StatType.Defence,
        [StatType.Rune_Penetration_Mult] = StatType.Penetration,
        [StatType.Relic_Attack_Mult] = StatType.Attack,
        [StatType.Relic_Hp_Mult] = StatType.Hp,
    };

    public static bool IsContentMult(StatType type) => Map.ContainsKey(type);
}
