/*
 * Sets a strike window of 0.25 seconds and leaves finding and hitting fighters to AOE_Skill,
 * adding only a sound.
 */
using Quorvane.Ui;

namespace Quorvane.Skills;

/// <summary>The cold that leaves a fallen fighter.</summary>
public sealed class FrostExplosion_SkillObject : AOE_Skill
{
    protected override void InitSkillValues() => (inactiveTime, skillSize) = (0.25f, SizeAt(0));

    protected override void Activated()
    {
        base.Activated();
        PlaySound(SFXType.ice_break_01);
    }
}
