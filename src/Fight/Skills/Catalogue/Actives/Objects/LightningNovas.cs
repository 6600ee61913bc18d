namespace Quorvane.Skills;

/// <summary>A short burst of lightning around its owner.</summary>
public sealed class LightningNova_SkillObject : BurstArea
{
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

/// <summary>The same as a storm that stays.</summary>
public sealed class LightningNova_Dot_SkillObject : LastingArea
{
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

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        Owned<LightningNova_1>()?.Touch(enemy);
    }
}
