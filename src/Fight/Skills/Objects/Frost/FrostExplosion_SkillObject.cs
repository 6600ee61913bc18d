namespace Quorvane.Skills;

/// <summary>Bursts from an enemy that dies frozen.</summary>
public sealed class FrostExplosion_SkillObject : AoeSkill
{
    protected override void InitSkillValues() => (InactiveTime, SkillSize) = (0.25f, SizeAt(0));

    protected override void Activated()
    {
        base.Activated();
        PlaySound(SFXType.ice_break_01);
    }
}
