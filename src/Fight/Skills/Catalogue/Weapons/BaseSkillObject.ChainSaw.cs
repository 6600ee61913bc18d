namespace Quorvane.Skills;

// A chainsaw weapon doesn't attack by itself: it orbits its target, and the blades attached to it cut.
public abstract partial class BaseSkillObject
{
    private const float SawRange = 30;
    private const float SawSize = 2;
    private const float ChainSawOrbitDiameter = 3;
    private const float OrbitVisualRotateSpeed = 1440;
    private const float OrbitTurnSpeed = 720;

    /// <summary>How far the saw has turned; the same for all of its hero's saws.</summary>
    private float _chainSawOrbitAngle;

    public bool IsChainsaw { get; private set; }

    /// <summary>Lasts until the object is deactivated.</summary>
    public void SetChainSawMode()
    {
        if (IsChainsaw)
            return;
        IsChainsaw = true;
        StopAllRoutines();
        SetAttacking(false);
        SetVisualOffset(Vector3.Zero);
        _visual?.Sprite = "ChainSaw";
        (CooldownTimer, _chainSawOrbitAngle) = (0, Controller.Weapons[0]._chainSawOrbitAngle);
        SkillData.Range = SawRange;
        if (Controller.CreateOwnedSpinningSkillObject("ChainSawWeapon_SkillObject", Object) is { } saw)
        {
            Controller.SetupOwnedSpinningSkillObject(saw, new SkillShot(saw.Name, Object.Position, 0) { UniqueId = UniqueId });
            saw.IsActive = true;
            saw.LocalScale = new Vector3(SawSize);
        }
        StartRoutine(SawRoutine());
    }

    /// <summary>Called once per cooldown in chainsaw mode.</summary>
    protected virtual void OnOrbitSkillTrigger() { }

    private IEnumerator<Wait> SawRoutine()
    {
        while (true)
        {
            if (Owner is { IsDead: false, Battle: { } battle } && !battle.IsBattleStop())
            {
                var center = FindOrbitCenter();
                LastTargetPosition = center;
                FollowOrbit(center);
                StrikeOncePerCooldown();
            }
            yield return Wait.Frame;
        }
    }

    private Vector3 FindOrbitCenter()
    {
        if (IsJoystickAim)
        {
            Target = ((Player)Owner).AimedTarget.IsAlive() ? ((Player)Owner).AimedTarget : null;
            return GetAimPos();
        }
        Target = Owner.Battle!.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, AnchorPosition, Range, useXZ: true);
        return ClampToReach(Target?.Position ?? AnchorPosition, Range);
    }

    private void FollowOrbit(Vector3 center)
    {
        _chainSawOrbitAngle = (_chainSawOrbitAngle - OrbitTurnSpeed / SkillData.GetSkillCooltime(Level, Owner) * MovementDeltaTime) % 360;
        // Spreads the saws around their target as they rest around the hero. On the same spot, they would look like one.
        var angle = _chainSawOrbitAngle + Flat.YawOf(AnchorPosition - Owner.Position);
        var point = ClampToReach(center + Flat.Direction(angle) * (ChainSawOrbitDiameter / 2), Range + ChainSawOrbitDiameter);
        Object.Position = Flat.MoveTowards(Object.Position, point, Speed * MovementDeltaTime);
        CurrentBaseVisualZ = (CurrentBaseVisualZ - OrbitVisualRotateSpeed * MovementDeltaTime) % 360;
        SetVisualZRotation(0);
    }

    private void StrikeOncePerCooldown()
    {
        CooldownTimer -= World.DeltaTime;
        if (CooldownTimer > 0)
            return;
        SpendCooldown();
        ActivateAttackPassive();
        OnOrbitSkillTrigger();
    }

    private Vector3 ClampToReach(Vector3 position, float reach) =>
        AtFlightHeight(Flat.MoveTowards(Flat.OnGround(Owner.Position), Flat.OnGround(position), reach));
}
