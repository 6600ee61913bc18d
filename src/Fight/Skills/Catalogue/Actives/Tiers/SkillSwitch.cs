namespace Quorvane.Skills;

/// <summary>Changes how its parent skill behaves; that skill's objects read its value.</summary>
public abstract class SkillSwitch(StatType stat) : Improvement
{
    public float Value => OwnStat(stat);
}
