namespace Quorvane.Economy;

public sealed record SkillModifierStat(StatType stat, BigNumber statValue);

/// <summary>Stat changes for one skill.</summary>
public sealed class SkillModifier(SkillName skill, List<SkillModifierStat>? stats = null)
{
    public SkillName skill { get; } = skill;
    public List<SkillModifierStat> stats { get; } = stats ?? [];

    public float GetStat(StatType stat)
    {
        foreach (var own in stats)
        {
            if (own.stat == stat)
                return own.statValue.ToFloat();
        }
        return 0;
    }

    /// <summary>Adds to what the skill already has of that stat.</summary>
    public void SetStat(StatType stat, BigNumber value)
    {
        var place = stats.FindIndex(own => own.stat == stat);
        if (place < 0)
            stats.Add(new SkillModifierStat(stat, value));
        else
            stats[place] = new SkillModifierStat(stat, stats[place].statValue + value);
    }
}
