namespace Quorvane.Skills;

/// <summary>Alternates between two elements.</summary>
public abstract class TwofoldArea(SkillAttribute firstElement, SkillAttribute secondElement) : AreaDotSkill
{
    private bool _isSecondTurn;

    protected override void CalcTickDamage()
    {
        Damage.Attribute = _isSecondTurn ? secondElement : firstElement;
        base.CalcTickDamage();
        _isSecondTurn = !_isSecondTurn;
    }
}

public sealed class Fire_Dark_SkillObject() : TwofoldArea(SkillAttribute.Dark, SkillAttribute.Fire);

public sealed class Fire_Ice_Explosion : BurstArea
{
    protected override SFXType? StartSound => SFXType.skill_flame_bigbang_combo_01;
}

/// <summary>Curses everyone it touches and deals no damage.</summary>
public sealed class Ice_Dark_Explosion : BurstArea
{
    protected override void InitSkillValues() => IsNoDamageProjectile = true;

    protected override void OnHitSuccess(Character target) => FindSkill<CurseOfExplosion>()?.ActivateCurse(target);
}

/// <summary>A frost visual that takes its size from another area.</summary>
public sealed class Ice_Light_SkillObject : Skill
{
    public SceneObject? OriginSkill;

    protected override void FrameStep()
    {
        if (OriginSkill.Exists())
            Object.LocalScale = OriginSkill.LocalScale;
    }
}

/// <summary>A blizzard visual around its owner.</summary>
public sealed class Ice_Wind_SkillObject : Skill
{
    protected override void FrameStep() => Object.Position = Owner.Position;
}

public sealed class Lightning_Wind_SkillObject : BurstArea
{
    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        PushAway(target);
    }
}
