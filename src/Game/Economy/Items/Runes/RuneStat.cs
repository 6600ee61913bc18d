namespace Quorvane.Economy;

/// <summary>A stat that a rune raises while it is owned.</summary>
public class RuneStat
{
    public StatType StatType { get; set; }
    public float StatBase { get; set; }
    public float StatInc { get; set; }

    /// <summary>Levels below 1 count as 1.</summary>
    public float GetStat(int level) => StatBase + StatInc * (Math.Max(1, level) - 1);
}

/// <summary>A stat that a rune raises while it is worn: the hero's, or that of one skill.</summary>
public sealed class RuneEquipStat : RuneStat
{
    public SkillName SkillName { get; set; } = SkillName.None;
}
