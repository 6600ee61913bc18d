namespace Quorvane.Skills;

/// <summary>Pierces everyone as it bounces around.</summary>
public abstract class PiercingBouncer : BouncingProjectile
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        IsProjectileTypeSkill = IsPiercingProjectile = true;
    }
}

public sealed class ArrowEvolve_Projectile : PiercingBouncer;

public sealed class FlameSpear_Projectile : PiercingBouncer
{
    protected override SFXType? StartSound => SFXType.Flash;
}
