namespace Quorvane.Skills;

public sealed class IceSpike_Projectile : Projectile_Skill
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        skillSize = SizeAt(0);
    }
}
