/*
 * Turns the weapon into a chainsaw for as long as it stays active. SetChainSawMode ends the
 * running routines, attaches the spinning blades and starts Saw, which then drives everything
 * while the normal FrameStep returns early. In each frame Saw picks a middle, moves the weapon
 * around it and counts down to the next strike.
 */
namespace Quorvane.Skills;

// As a chainsaw the weapon no longer attacks by itself: it circles its target, and the blades that it carries cut.
public abstract partial class BaseSkillObject
{
    private const float SawRange = 30;
    private const float SawSize = 2;
    private const float chainSawOrbitDiameter = 3;
    private const float orbitVisualRotateSpeed = 1440;
    private const float OrbitTurn = 720;

    private float _chainSawOrbitAngle;

    public bool IsChainSaw { get; private set; }

    /// <summary>There is no way back.</summary>
    public void SetChainSawMode()
    {
        if (IsChainSaw)
            return;
        // Set before SetAttacking, which reads it to keep the picture at the busy drawing order.
        IsChainSaw = true;
        StopAllRoutines();
        SetAttacking(false);
        _cooldownTimer = 0;
        skillData.range = SawRange;
        if (Controller.CreateOwnedSpinningSkillObject("ChainSawWeapon_SkillObject", Object) is { } saw)
        {
            Controller.SetupOwnedSpinningSkillObject(saw, new SkillShot(saw.Name, Object.Position, 0) { UniqueID = uniqueID });
            saw.IsActive = true;
            saw.LocalScale = new Vector3(SawSize);
        }
        StartRoutine(Saw());
    }

    /// <summary>What a chainsaw does once in each cooldown.</summary>
    protected virtual void OnOrbitSkillTrigger() { }

    private IEnumerator<Wait> Saw()
    {
        while (true)
        {
            // While the owner is dead or the battle stands still, neither the orbit nor the
            // cooldown advances, but the routine lives on.
            if (owner is { isDead: false, Battle: { } battle } && !battle.IsBattleStop())
            {
                var middle = FindOrbitMiddle();
                _lastTargetPosition = middle;
                FollowOrbit(middle);
                StrikeOncePerCooldown();
            }
            yield return Wait.Frame;
        }
    }

    private Vector3 FindOrbitMiddle()
    {
        if (IsJoystickAim)
        {
            target = IsAlive(((Player)owner).aimedTarget) ? ((Player)owner).aimedTarget : null;
            return GetAimPos();
        }
        target = owner.Battle!.enemyFinder.FindClosestOneEnemy(owner.opponents, AnchorPosition, range, useXZ: true);
        // With nobody in range the weapon circles its own anchor.
        return ClampToReach(target?.Position ?? AnchorPosition, range);
    }

    private void FollowOrbit(Vector3 middle)
    {
        // Two full turns per cooldown: a cooldown of 2 seconds gives 360 degrees a second, and a
        // shorter one a faster orbit.
        _chainSawOrbitAngle = (_chainSawOrbitAngle - OrbitTurn / skillData.GetSkillCooltime(level, owner) * MovementDeltaTime) % 360;
        var point = ClampToReach(middle + Flat.Direction(_chainSawOrbitAngle) * (chainSawOrbitDiameter / 2), range + chainSawOrbitDiameter);
        Object.Position = Flat.MoveTowards(Object.Position, point, speed * MovementDeltaTime);
        _currentBaseVisualZ = (_currentBaseVisualZ - orbitVisualRotateSpeed * MovementDeltaTime) % 360;
        SetVisualZRotation(0);
    }

    private void StrikeOncePerCooldown()
    {
        // SetChainSawMode leaves the timer at 0, so the first strike comes at once; strikes need
        // no target.
        _cooldownTimer -= World.DeltaTime;
        if (_cooldownTimer > 0)
            return;
        _cooldownTimer = skillData.GetSkillCooltime(level, owner);
        ActivateAttackPassive();
        OnOrbitSkillTrigger();
    }

    /// <summary>
    /// Steps from the owner towards the place by at most the reach: with a reach of 5, a place 8
    /// away becomes one 5 away, and a nearer one stays.
    /// </summary>
    private Vector3 ClampToReach(Vector3 place, float reach) =>
        AtFlightHeight(Flat.MoveTowards(Flat.OnGround(owner.Position), Flat.OnGround(place), reach));
}
