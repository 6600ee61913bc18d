namespace Quorvane.Skills;

public sealed class IceSpike_Projectile : ProjectileSkill
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        SkillSize = SizeAt(0);
    }
}
