using Newtonsoft.Json;

namespace Quorvane.Progression;

/// <summary>What a mastery node raises: a stat, a skill, or a stat of a skill.</summary>
public sealed class MasteryStat(StatType statType, SkillName skillName)
{
    public StatType StatType { get; } = statType;
    public SkillName SkillName { get; } = skillName;

    [JsonIgnore]
    public MasteryStatType Type { get; } = (statType, skillName) switch
    {
        (StatType.None, SkillName.None) => MasteryStatType.None,
        (_, SkillName.None) => MasteryStatType.Stat,
        (StatType.None, _) => MasteryStatType.Skill,
        _ => MasteryStatType.SkillModifier,
    };
}
