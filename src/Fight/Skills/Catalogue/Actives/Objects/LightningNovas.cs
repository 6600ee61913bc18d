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

/// <summary>The same as a storm that stays. It leaves marks on everyone once, or its own thunderbolts would outdo it.</summary>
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

    /// <summary>With all its strikes it deals in a second what a burst deals at once.</summary>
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
            Owned<LightningNova_1>()?.Touch(enemy);
    }
}
