/*
 * Does all its work on activation: shows the bolt, damages the target if there is one, then
 * triggers the owner's combined skills. Lightning_Wind is set off at the bolt's position even
 * without a target.
 */
using Quorvane.Ui;

namespace Quorvane.Skills;

/// <summary>A bolt that strikes its target at once, and sets off whatever its owner has combined with lightning.</summary>
public sealed class Thunderbolt_SkillObject : Skill
{
    protected override void InitSkillValues() => SkillSize = SizeAt(0);

    protected override void Activated()
    {
        base.Activated();
        SkillEffects.Show("fx_Thunderbolt", Object.Position, Object.LocalScale.X);
        PlaySound(SFXType.Zeus);
        if (Target is { } struck)
            Strike(struck);
        Owned<IStrikeBurst>(SkillName.Lightning_Wind)?.ActivatePassiveEffect(Object.Position, Damage);
    }

    private void Strike(Character struck)
    {
        struck.Damaged(Damage);
        Owned(SkillName.Lightning_Light)?.ActivatePassiveEffect(struck);
        Owned(SkillName.Lightning_Dark)?.ActivatePassiveEffect(struck);
        // Burning needs both skills: Fire_Lightning permits it and Burn carries it out.
        if (Owned(SkillName.Fire_Lightning) is not null)
            Owned<IBurner>(SkillName.Burn)?.BurnTarget(struck);
    }
}
