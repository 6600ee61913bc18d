namespace Quorvane.Skills;

/// <summary>Hits everyone in its area in one quick burst.</summary>
public class BurstArea : AoeSkill
{
    private const float HitWindow = 0.1f;

    protected virtual int SizeIndex => 0;

    protected override void InitSkillValues() => (InactiveTime, SkillSize) = (HitWindow, SizeAt(SizeIndex));
}
