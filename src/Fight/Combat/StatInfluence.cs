namespace Quorvane.Combat;

/// <summary>Which stats count towards others. Used to sum up a stat, and to recalculate what a change affects.</summary>
public static class StatInfluence
{
    /// <summary>General attack speed counts for both weapons and skills.</summary>
    public static IReadOnlyList<(StatType Source, StatType Target)> Additions { get; } =
    [
        (StatType.All_AttackSpeed, StatType.Weapon_AttackSpeed),
        (StatType.All_AttackSpeed, StatType.Skill_AttackSpeed),
        (StatType.All_AttackSpeed_Mult, StatType.Weapon_AttackSpeed),
        (StatType.All_AttackSpeed_Mult, StatType.Skill_AttackSpeed),
    ];

    private static readonly StatType[][] Added = BuildTable(stat =>
        [.. Additions.Where(pair => pair.Target == stat).Select(pair => pair.Source)]);

    private static readonly StatType[][] Dependents = BuildTable(stat =>
        [.. Additions.Where(pair => pair.Source == stat).Select(pair => pair.Target), .. MultipliedBy(stat)]);

    /// <summary>Stats whose sources are added to this one's.</summary>
    public static StatType[] AddedTo(StatType stat) => Added[(int)stat];

    /// <summary>Which stats change with this one.</summary>
    public static StatType[] DependentsOf(StatType stat) => Dependents[(int)stat];

    private static StatType[] MultipliedBy(StatType stat) =>
        stat.ConvertMultEnumToBase() is var multiplied && multiplied != stat ? [multiplied] : [];

    private static StatType[][] BuildTable(Func<StatType, StatType[]> find) =>
        [.. Enumerable.Range(0, (int)Enum.GetValues<StatType>().Max() + 1).Select(stat => find((StatType)stat))];
}
