namespace Quorvane.Skills;

/// <summary>Passes through everyone on its way to and fro.</summary>
public sealed class FlameSpear_Projectile : Bouncing_Projectile
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        isProjectileTypeSkill = isPiercingProjectile = true;
        skillSize = SizeAt(0);
    }

    protected override void Activated()
    {
        base.Activated();
        PlaySound(SFXType.Flash);
    }
}
