namespace Quorvane.Skills;

/// <summary>A nova that stays around its owner.</summary>
public sealed class LightningNova_Dot_SkillObject : AreaDotSkill
{
    protected override void InitSkillValues() => SkillSize = SizeAt(0);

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
