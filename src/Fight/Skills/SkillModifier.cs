namespace Quorvane.Skills;

public sealed record SkillModifierStat(StatType Stat, BigNumber StatValue);

/// <summary>Stat changes for one skill.</summary>
public sealed class SkillModifier(SkillName skill, List<SkillModifierStat>? stats = null)
{
    public SkillName Skill { get; } = skill;
    public List<SkillModifierStat> Stats { get; } = stats ?? [];

    /// <summary>The list's entry for that skill, added if missing.</summary>
    public static SkillModifier FindOrAdd(List<SkillModifier> modifiers, SkillName skill)
    {
        if (modifiers.Find(modifier => modifier.Skill == skill) is { } existing)
            return existing;
        modifiers.Add(new SkillModifier(skill));
        return modifiers[^1];
    }

    public float GetStat(StatType stat)
    {
        foreach (var entry in Stats)
        {
            if (entry.Stat == stat)
                return entry.StatValue.ToFloat();
        }
        return 0;
    }

    /// <summary>Adds to the skill's current value of that stat.</summary>
    public void SetStat(StatType stat, BigNumber value)
    {
        var index = Stats.FindIndex(entry => entry.Stat == stat);
        if (index < 0)
            Stats.Add(new SkillModifierStat(stat, value));
        else
            Stats[index] = new SkillModifierStat(stat, Stats[index].StatValue + value);
    }
}
