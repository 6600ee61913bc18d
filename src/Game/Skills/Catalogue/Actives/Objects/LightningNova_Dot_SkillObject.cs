namespace Quorvane.Skills;

/// <summary>A nova that stays around its owner.</summary>
public sealed class LightningNova_Dot_SkillObject : AreaDot_Skill
{
    protected override void InitSkillValues() => skillSize = skillData.size[0];

    protected override void Activated()
    {
        base.Activated();
        owner.Battle?.Sound?.PlaySound(SFXType.Lightning_04, true);
    }

    protected override void FrameStep()
    {
        Object.Position = owner.Position;
        base.FrameStep();
    }

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        owner.GetSkillController(SkillName.LightningNova_1)?.Activate_PassiveEffect(enemy);
    }
}
