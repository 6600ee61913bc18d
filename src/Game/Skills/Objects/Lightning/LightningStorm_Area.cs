/*
 * Moves a cloud in FrameStep while the Strikes routine, started on activation, drops bolts from
 * wherever the cloud then is. The bolts are separate Thunderbolt_SkillObject instances that deal
 * the damage themselves; the cloud only picks the place, target and strength.
 */
namespace Quorvane.Skills;

/// <summary>A cloud that follows the enemies, or the player's finger, and drops bolts on whoever is below it.</summary>
public sealed class LightningStorm_Area : Skill
{
    private const float RepeatedStrikeShare = 0.3f;

    private Character? _lastHitTarget;

    protected override void InitSkillValues() => skillSize = SizeAt(1);

    protected override void Activated()
    {
        base.Activated();
        _lastHitTarget = null;
        // The interval is read once here, so a change to it during the cast doesn't alter the
        // rhythm.
        StartRoutine(Strikes(skillData.GetSkillDamageInterval(level, owner)));
    }

    protected override void FrameStep()
    {
        if (GetSkillController() is not { } controller)
            return;
        if (controller.IsAiming())
            DriftTo(((Player)owner).joystickTouchPos);
        else if (target is { isDead: false, Object.IsActiveInScene: true })
            DriftTo(target.Position);
        else
            target = FindNextTarget(controller);
    }

    private Character? FindNextTarget(SkillController controller)
    {
        // While an elite is the primary target, the search starts from the owner, not from the
        // cloud.
        var from = owner.Battle?.isElitePrimaryTarget == true ? owner.Position : Object.Position;
        return owner.Battle?.enemyFinder.FindClosestOneEnemy(owner.opponents, from, controller.GetSkillRange());
    }

    private void DriftTo(Vector3 place) => Object.Position = Flat.MoveTowards(Object.Position, Flat.OnGround(place), speed * MovementDeltaTime);

    private IEnumerator<Wait> Strikes(float interval)
    {
        while (true)
        {
            // Without a battle or controller this bolt is skipped, but the routine goes on.
            if (owner.Battle is { } battle && GetSkillController() is { } controller)
                DropBolt(battle, controller);
            yield return Wait.Seconds(interval);
        }
    }

    private void DropBolt(IBattle battle, SkillController controller)
    {
        var strength = skillData.GetSkillDamage(owner, level, elapsedTime);
        // The scale is a width, so a cloud of scale 3 reaches 1.5 from its middle.
        var below = battle.enemyFinder.FindRandomEnemies(owner.opponents, Object.Position, Object.LocalScale.X / 2, 1, ignoreElitePriority: true);
        if (below.Count == 0)
        {
            // A bolt that finds nobody leaves _lastHitTarget as it was, so it doesn't restore full
            // strength against that fighter.
            SpawnFrom(controller, nameof(Thunderbolt_SkillObject), battle.GetRandomPointInCircle(Object.Position, controller.GetSkillRange() / 2), strength);
            return;
        }
        var struck = below[0];
        // At strength 100, striking A, A, B, A deals 100, 30, 100, 100.
        if (struck == _lastHitTarget)
            strength *= RepeatedStrikeShare;
        _lastHitTarget = struck;
        SpawnFrom(controller, nameof(Thunderbolt_SkillObject), struck.Position, strength, struck);
        Owned(SkillName.LightningStorm_2)?.Activate_PassiveEffect(struck);
    }
}
