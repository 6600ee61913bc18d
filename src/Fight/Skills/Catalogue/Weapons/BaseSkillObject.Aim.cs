namespace Quorvane.Skills;

// Picks the weapon's target and turns the weapon and its sprite there, all in one plane above the ground.
public abstract partial class BaseSkillObject
{
    private const float FlightHeight = 1;
    private const float ForwardLookRotateSpeed = 720;

    /// <summary>The point the current attack aims at.</summary>
    protected Vector3 LastTargetPosition;

    /// <summary>Degrees counter-clockwise; 0 points up the field.</summary>
    protected float CurrentBaseVisualZ;

    private SpriteView? _visual;

    protected bool IsJoystickAim => Owner is Player hero
        && (hero.AimedTarget.IsAlive()
            || hero.IsPressedJoystick && hero.JoystickTouchPos.LengthSquared() >= 1e-10f && Owner.Battle?.MoveMode == false);

    protected Vector3 AnchorPosition => AtFlightHeight(Owner.Object.ToWorld(ReturnLocalPosition));

    protected int TargetLayers => 1 << (IsHeroOwned ? BattleLayers.Enemy : BattleLayers.Player);

    /// <summary>Searches from the weapon, then from its hero, or nothing would attack archers on his far side.</summary>
    protected Character? FindNearestTarget() => FindTarget(Object.Position, Range) ?? FindTarget(Owner.Position, Range);

    protected static Vector3 AtFlightHeight(Vector3 position) => position with { Y = FlightHeight };

    /// <summary>The player's aim point, clamped to the reach.</summary>
    protected Vector3 GetAimPos()
    {
        var hero = (Player)Owner;
        var aimPosition = hero.AimedTarget.IsAlive() ? hero.AimedTarget.Position : hero.JoystickTouchPos;
        return AtFlightHeight(EnemyFinder.ClampAimPosition(Owner.Position, aimPosition, hero.GetAimRange(hero.AimedTarget)));
    }

    /// <summary>
    /// Aims the next strike at the player's aim point, else at the current target while it stays
    /// close, else at the nearest one. False without a target; the last aim point then stays.
    /// </summary>
    protected bool Aim()
    {
        if (IsJoystickAim)
        {
            (Target, LastTargetPosition) = (null, GetAimPos());
            return true;
        }
        if (!Target.IsAlive() || Flat.Distance(Target.Position, LastTargetPosition) > Range)
            Target = FindNearestTarget();
        if (Target is null)
            return false;
        LastTargetPosition = AtFlightHeight(Target.Position);
        return true;
    }

    protected void ResetToAnchor()
    {
        Object.Position = AnchorPosition;
        SetVisualZRotation(0);
    }

    /// <summary>Sprite angle for pointing from one position to another.</summary>
    protected virtual float GetImageZAngleFromRootToTarget(Vector3 root, Vector3 point)
    {
        var offset = Flat.OnGround(point - root);
        return offset.LengthSquared() <= 1e-6f ? CurrentBaseVisualZ : (360 - Flat.YawOf(offset)) % 360;
    }

    /// <summary>Turns the sprite to its current angle plus some degrees.</summary>
    protected void SetVisualZRotation(float extraDegrees) => _visual?.Rotation = -(CurrentBaseVisualZ + extraDegrees);

    protected void SetVisualOffset(Vector3 offset) => _visual?.Offset = Object.ToLocal(Object.Position + offset);

    protected void FaceDirection(Vector3 direction) =>
        CurrentBaseVisualZ = GetImageZAngleFromRootToTarget(Object.Position, Object.Position + direction);

    /// <summary>Points there from where the sprite is drawn, as a bow's arrows fly.</summary>
    protected void TurnTowards(Vector3 point, float speedFactor = 1) => CurrentBaseVisualZ = Flat.TurnTowards(
        CurrentBaseVisualZ, GetImageZAngleFromRootToTarget(Object.Position + _sideOffset, point), ForwardLookRotateSpeed * speedFactor * MovementDeltaTime);

    /// <summary>While returning, the weapon already faces the next target.</summary>
    protected void TurnTowardsNextTarget(float speedFactor)
    {
        if ((FindNearestTarget() ?? FindClosestEnemyInMap()) is { } nextTarget)
            TurnTowards(nextTarget.Position, speedFactor);
    }

    /// <summary>Runs a motion from 0 to 1; stops early when a step returns false.</summary>
    protected IEnumerator<Wait> Animate(float duration, Func<float, bool> step)
    {
        for (var elapsed = MovementDeltaTime; elapsed < duration; elapsed += MovementDeltaTime)
        {
            if (!step(elapsed / duration))
                yield break;
            yield return Wait.Frame;
        }
        step(1);
    }

    private Character? FindClosestEnemyInMap() => FindTarget(Object.Position, float.MaxValue);

    private Character? FindTarget(Vector3 center, float range) =>
        Owner.Battle?.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, center, range, useXZ: true);

    private bool Reaches(Character target) =>
        Flat.Distance(target.Position, Object.Position) <= Range || Flat.Distance(target.Position, Owner.Position) <= Range;

    private void UpdateRotation()
    {
        if (IsJoystickAim)
            TurnTowards(GetAimPos());
        else if (Target.IsAlive())
            TurnTowards(Target.Position);
        SetVisualZRotation(0);
    }

    /// <summary>Shows the equipped weapon's sprite, outlined in its tier color.</summary>
    private void ShowWeapon()
    {
        _visual ??= Get<SpriteView>();
        if (_visual is null || Owner is not Player { PlayerState: var state })
            return;
        ShowHeldWeapon();
        _visual.Outline = state.WeaponTier > Tier.D ? state.WeaponTier.GetColor() : SkiaSharp.SKColors.White;
        _visual.OutlineWidth = OutlineThickness;
    }
}
