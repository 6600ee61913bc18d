namespace Quorvane.Skills;

/// <summary>Stays with its target, and when that falls goes over to whoever is nearest to it.</summary>
public abstract class Linked_Projectile : Skill
{
    protected override void InitSkillValues() => isProjectileTypeSkill = false;

    protected override void FixedStep()
    {
        base.FixedStep();
        if (target is null || target is { isDead: false, IsDestroyed: false, Object.IsActiveInScene: true })
            return;
        target = owner.Battle?.enemyFinder.FindClosestOneEnemy(
            owner.opponents, target.Object.Position, GetSkillController()?.GetSkillRange() ?? range);
    }
}
