/*
 * Spins a weapon that chases the closest opponent and returns to its owner when there is none.
 * Each frame turns it, settles the target and moves it before the base class does its own step.
 */
namespace Quorvane.Skills;

/// <summary>A weapon that whirls after one enemy after the other. Each turn is one hit.</summary>
public sealed class Whirlwind_SkillObject : LastingArea
{
    private const float DegreesPerSecond = 1080;

    private float TurnSpeed => DegreesPerSecond * (1 + owner.stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat());

    /// <summary>
    /// The time of one full turn, so faster weapons also hit more often: a third of a second
    /// without a bonus, about 0.22 with a bonus of 0.5.
    /// </summary>
    protected override float GetCurrentInterval() => 360 / TurnSpeed;

    protected override void Activated()
    {
        base.Activated();
        ShowHeldWeapon("Sword");
    }

    protected override void FrameStep()
    {
        Object.Yaw += TurnSpeed * MovementDeltaTime;
        // A living target is kept even if another comes closer; only a missing, dead or destroyed
        // one is replaced, at any distance.
        if (target is not { isDead: false, IsDestroyed: false })
            target = owner.Battle?.enemyFinder.FindClosestOneEnemy(owner.opponents, Object.Position, float.MaxValue);
        Object.Position = Flat.MoveTowards(Object.Position, (target ?? owner).Position, speed * MovementDeltaTime);
        base.FrameStep();
    }
}
