namespace Quorvane.Skills;

/// <summary>A short burst of lightning around its owner.</summary>
public sealed class LightningNova_SkillObject : BurstArea
{
    protected override SFXType? StartSound => SFXType.Lightning_04;

    protected override void FrameStep()
    {
        Object.Position = Owner.Position;
        base.FrameStep();
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        FindSkill<LightningNova_1>()?.ApplyElectrocute(target);
    }
}

/// <summary>The lasting version. It marks each enemy only once, or the bolts its marks call would outdamage it.</summary>
public sealed class LightningNova_Dot_SkillObject : AreaDotSkill
{
    protected override SFXType? StartSound => SFXType.Lightning_04;

    protected override void FrameStep()
    {
        Object.Position = Owner.Position;
        base.FrameStep();
    }

    /// <summary>Its ticks add up to one burst's damage per second.</summary>
    protected override void CalcTickDamage()
    {
        base.CalcTickDamage();
        Damage.Damage *= OwnStat(StatType.DamageInterval);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        Damage.IsSkillEffectActivate = enemy.CheckIsFirstHitSkill(Damage);
        base.OnHitSuccess(enemy);
        if (Damage.IsSkillEffectActivate)
            FindSkill<LightningNova_1>()?.ApplyElectrocute(enemy);
    }
}
