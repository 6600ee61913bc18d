namespace Quorvane.Skills;

/// <summary>A cloud that follows enemies or the player's aim and drops bolts on those below.</summary>
public sealed class LightningStorm_Area : Skill
{
    public const float RepeatedStrikeShare = 0.3f;

    private Character? _lastHitTarget;

    protected override int SizeIndex => 1;

    protected override void Activated()
    {
        base.Activated();
        _lastHitTarget = null;
        StartRoutine(StrikeAtIntervals(SkillData.GetSkillDamageInterval(Level, Owner)));
    }

    protected override void FrameStep()
    {
        if (GetSkillController() is not { } controller)
            return;
        if (controller.IsAiming() && Owner is Player hero)
            DriftTo(hero.AimedTarget?.Position ?? hero.JoystickTouchPos);
        else if (Target is { IsDead: false, Object.IsActiveInScene: true })
            DriftTo(Target.Position);
        else
            Target = FindNextTarget(controller);
    }

    private Character? FindNextTarget(SkillController controller)
    {
        var searchCenter = Owner.Battle?.IsElitePrimaryTarget == true ? Owner.Position : Object.Position;
        return Owner.Battle?.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, searchCenter, controller.GetSkillRange());
    }

    private void DriftTo(Vector3 position) => Object.Position = Flat.MoveTowards(Object.Position, Flat.OnGround(position), Speed * MovementDeltaTime);

    private IEnumerator<Wait> StrikeAtIntervals(float interval)
    {
        while (true)
        {
            if (Owner.Battle is { } battle && GetSkillController() is { } controller)
                DropBolt(battle, controller);
            yield return Wait.Seconds(interval);
        }
    }

    private void DropBolt(IBattle battle, SkillController controller)
    {
        var damage = SkillData.GetSkillDamage(Owner, Level, ElapsedTime);
        var targets = battle.EnemyFinder.FindRandomEnemies(Owner.Opponents, Object.Position, Object.LocalScale.X / 2, 1, ignoreElitePriority: true);
        if (targets.Count == 0)
        {
            controller.Spawn(nameof(Thunderbolt_SkillObject), battle.GetRandomPointInCircle(Object.Position, controller.GetSkillRange() / 2), damage: damage);
            return;
        }
        var target = targets[0];
        if (target == _lastHitTarget)
            damage *= RepeatedStrikeShare;
        _lastHitTarget = target;
        controller.Spawn(nameof(Thunderbolt_SkillObject), target.Position, target, damage);
        FindSkill<LightningStorm_2>()?.Burst(target);
    }
}
