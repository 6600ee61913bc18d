namespace Quorvane.Skills;

/// <summary>Bursts from an enemy that dies frozen.</summary>
public sealed class FrostExplosion_SkillObject : AoeSkill
{
    protected override SFXType? StartSound => SFXType.ice_break_01;

    protected override void InitSkillValues() => InactiveTime = 0.25f;
}
