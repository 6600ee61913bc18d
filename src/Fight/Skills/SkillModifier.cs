namespace Quorvane.Skills;

public sealed record SkillModifierStat(StatType Stat, BigNumber StatValue);

/// <summary>Stat changes for one skill.</summary>
public sealed class SkillModifier(SkillName skill, List<SkillModifierStat>? stats = null)
{
    public SkillName Skill { get; } = skill;
    public List<SkillModifierStat> Stats { get; } = stats ?? [];

    public float GetStat(StatType stat)
    {
        foreach (var own in Stats)
        {
            if (own.Stat == stat)
                return own.StatValue.ToFloat();
        }
        return 0;
    }

    /// <summary>Adds to the skill's current value of that stat.</summary>
    public void SetStat(StatType stat, BigNumber value)
    {
        var place = Stats.FindIndex(own => own.Stat == stat);
        if (place < 0)
            Stats.Add(new SkillModifierStat(stat, value));
        else
            Stats[place] = new SkillModifierStat(stat, Stats[place].StatValue + value);
    }
}
