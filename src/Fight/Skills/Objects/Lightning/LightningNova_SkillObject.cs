namespace Quorvane.Skills;

/// <summary>A short burst of lightning around its owner.</summary>
public sealed class LightningNova_SkillObject : AoeSkill
{
    protected override void InitSkillValues() => (InactiveTime, SkillSize) = (0.1f, SizeAt(0));

    protected override void Activated()
    {
        base.Activated();
        PlaySound(SFXType.Lightning_04);
    }

    protected override void FrameStep()
    {
        Object.Position = Owner.Position;
        base.FrameStep();
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        Owned<LightningNova_1>()?.Touch(target);
    }
}
