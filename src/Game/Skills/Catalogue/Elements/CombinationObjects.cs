namespace Quorvane.Skills;

/// <summary>Hurts in turns with two elements.</summary>
public abstract class TwofoldArea(SkillAttribute first, SkillAttribute second) : LastingArea
{
    private bool _isSecondTurn;

    protected override void CalcTickDamage()
    {
        damage.attribute = _isSecondTurn ? second : first;
        base.CalcTickDamage();
        _isSecondTurn = !_isSecondTurn;
    }
}

public sealed class Fire_Dark_SkillObject() : TwofoldArea(SkillAttribute.Dark, SkillAttribute.Fire);

public sealed class Fire_Ice_Explosion : BurstArea
{
    protected override void Activated()
    {
        base.Activated();
        PlaySound(SFXType.skill_flame_bigbang_combo_01);
    }
}

/// <summary>Curses everyone whom it touches, and does nothing else.</summary>
public sealed class Ice_Dark_Explosion : BurstArea
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        isNoDamageProjectile = true;
    }

    protected override void OnHitSuccess(Character target) => Owned<CurseOfExplosion>(SkillName.CurseOfExplosion)?.ActivateCurse(target);
}

/// <summary>The look of frost on ground that another object covers.</summary>
public sealed class Ice_Light_SkillObject : Skill
{
    public SceneObject? originSkill;

    protected override void FrameStep()
    {
        if (originSkill.Exists())
            Object.LocalScale = originSkill.LocalScale;
    }
}

/// <summary>The look of a blizzard around its owner.</summary>
public sealed class Ice_Wind_SkillObject : Skill
{
    protected override void FrameStep() => Object.Position = owner.Position;
}

public sealed class Lightning_Wind_SkillObject : BurstArea
{
    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        target.KnockBack(owner, target.Position - Object.Position, OwnStat(StatType.Knockback));
    }
}
