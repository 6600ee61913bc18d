namespace Quorvane.Skills;

/// <summary>Hits everyone in its area in one quick burst.</summary>
public class BurstArea : AoeSkill
{
    public BurstArea() => InactiveTime = 0.1f;
}
