namespace Quorvane.Skills;

/// <summary>Stays linked to its target; when that dies, switches to the enemy nearest to it.</summary>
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
