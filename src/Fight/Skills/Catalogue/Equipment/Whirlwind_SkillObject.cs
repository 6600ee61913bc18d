namespace Quorvane.Skills;

/// <summary>A weapon that whirls from enemy to enemy, with one hit per turn.</summary>
public sealed class Whirlwind_SkillObject : AreaDotSkill
{
    private const float DegreesPerSecond = 1080;

    private float TurnSpeed => DegreesPerSecond * (1 + Owner.Stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat());

    protected override float GetCurrentInterval() => 360 / TurnSpeed;

    protected override void Activated()
    {
        base.Activated();
        ShowHeldWeapon();
    }

    protected override void FrameStep()
    {
        Object.Yaw += TurnSpeed * MovementDeltaTime;
        if (Target is not { IsDead: false, IsDestroyed: false })
            Target = Owner.Battle?.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, Object.Position, float.MaxValue);
        Object.Position = Flat.MoveTowards(Object.Position, (Target ?? Owner).Position, Speed * MovementDeltaTime);
        base.FrameStep();
    }
}
