namespace Quorvane.Skills;

/// <summary>Stays with its target, and when that falls goes over to whoever is nearest to it.</summary>
public abstract class LinkedProjectile : Skill
{
    protected override void InitSkillValues() => IsProjectileTypeSkill = false;

    protected override void FixedStep()
    {
        base.FixedStep();
        if (Target is null || Target.IsAlive())
            return;
        Target = Owner.Battle?.EnemyFinder.FindClosestOneEnemy(
            Owner.Opponents, Target.Object.Position, GetSkillController()?.GetSkillRange() ?? Range);
    }
}
