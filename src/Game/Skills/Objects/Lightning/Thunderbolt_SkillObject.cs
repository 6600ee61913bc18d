using Quorvane.Ui;

namespace Quorvane.Skills;

/// <summary>A bolt that strikes its target at once, and sets off whatever its owner has combined with lightning.</summary>
public sealed class Thunderbolt_SkillObject : Skill
{
    protected override void InitSkillValues() => skillSize = SizeAt(0);

    protected override void Activated()
    {
        base.Activated();
        SkillEffects.Show("fx_Thunderbolt", Object.Position, Object.LocalScale.X);
        PlaySound(SFXType.Zeus);
        if (target is { } struck)
            Strike(struck);
        Owned<IStrikeBurst>(SkillName.Lightning_Wind)?.Activate_PassiveEffect(Object.Position, damage);
    }

    private void Strike(Character struck)
    {
        struck.Damaged(damage);
        Owned(SkillName.Lightning_Light)?.Activate_PassiveEffect(struck);
        Owned(SkillName.Lightning_Dark)?.Activate_PassiveEffect(struck);
        if (Owned(SkillName.Fire_Lightning) is not null)
            Owned<IBurner>(SkillName.Burn)?.BurnTarget(struck);
    }
}
