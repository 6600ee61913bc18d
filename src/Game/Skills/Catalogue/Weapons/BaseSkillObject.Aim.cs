using System.Diagnostics.CodeAnalysis;

namespace Quorvane.Skills;

// Whom the weapon aims at, and how it and its picture turn there. All of it lies in one plane above the ground.
public abstract partial class BaseSkillObject
{
    private const float FlightHeight = 1;
    private const float forwardLookRotateSpeed = 720;

    /// <summary>The point that the present attack aims at.</summary>
    protected Vector3 _lastTargetPosition;

    /// <summary>Degrees, counter-clockwise; 0 is a weapon that points up the field.</summary>
    protected float _currentBaseVisualZ;

    private SpriteView? _picture;

    protected bool IsJoystickAim => owner is Player hero
        && (IsAlive(hero.aimedTarget)
            || hero.isPressedJoystick && hero.joystickTouchPos.LengthSquared() >= 1e-10f && owner.Battle?.moveMode == false);

    protected Vector3 AnchorPosition => AtFlightHeight(owner.Object.ToWorld(returnLocalPosition));

    protected int TargetLayers => 1 << (IsHeroes ? BattleLayers.Enemy : BattleLayers.Player);

    protected Character? FindNearestTarget() => FindTarget(range);

    protected static Vector3 AtFlightHeight(Vector3 place) => place with { Y = FlightHeight };

    protected static bool IsAlive([NotNullWhen(true)] Character? fighter) =>
        fighter is { isDead: false, IsDestroyed: false, Object.IsActiveInScene: true };

    /// <summary>Where the player aims, as far as the weapon reaches.</summary>
    protected Vector3 GetAimPos()
    {
        var hero = (Player)owner;
        var aimed = IsAlive(hero.aimedTarget) ? hero.aimedTarget.Position : hero.joystickTouchPos;
        return AtFlightHeight(EnemyFinder.ClampAimPosition(owner.Position, aimed, range));
    }

    /// <summary>
    /// Points the next strike where the player aims, else at the present target while it stays near, else at the
    /// nearest one. False when there is nobody; the strike then goes where the last one went.
    /// </summary>
    protected bool Aim()
    {
        if (IsJoystickAim)
        {
            (target, _lastTargetPosition) = (null, GetAimPos());
            return true;
        }
        if (!IsAlive(target) || Flat.Distance(target.Position, _lastTargetPosition) > range)
            target = FindNearestTarget();
        if (target is null)
            return false;
        _lastTargetPosition = AtFlightHeight(target.Position);
        return true;
    }

    protected void ResetToAnchor()
    {
        Object.Position = AnchorPosition;
        SetVisualZRotation(0);
    }

    /// <summary>The angle of the picture when it points from one place to another.</summary>
    protected virtual float GetImageZAngleFromRootToTarget(Vector3 root, Vector3 point)
    {
        var way = Flat.OnGround(point - root);
        return way.LengthSquared() <= 1e-6f ? _currentBaseVisualZ : (360 - Flat.YawOf(way)) % 360;
    }

    /// <summary>Shows the picture at its present angle and some degrees more.</summary>
    protected void SetVisualZRotation(float extra)
    {
        if (_picture is not null)
            _picture.Turn = -(_currentBaseVisualZ + extra);
    }

    protected void SetVisualOffset(Vector3 offset)
    {
        if (_picture is not null)
            _picture.Offset = offset;
    }

    protected void FaceDirection(Vector3 direction) =>
        _currentBaseVisualZ = GetImageZAngleFromRootToTarget(Object.Position, Object.Position + direction);

    protected void TurnTowards(Vector3 point, float pace = 1) => _currentBaseVisualZ = Flat.TurnTowards(
        _currentBaseVisualZ, GetImageZAngleFromRootToTarget(Object.Position, point), forwardLookRotateSpeed * pace * MovementDeltaTime);

    /// <summary>On its way home the weapon already looks for the next one.</summary>
    protected void TurnTowardsNextTarget(float pace)
    {
        if ((FindNearestTarget() ?? FindClosestEnemyInMap()) is { } next)
            TurnTowards(next.Position, pace);
    }

    /// <summary>Lets a motion pass from 0 to 1; it ends early when a step says false.</summary>
    protected IEnumerator<Wait> Play(float duration, Func<float, bool> step)
    {
        for (var elapsed = MovementDeltaTime; elapsed < duration; elapsed += MovementDeltaTime)
        {
            if (!step(elapsed / duration))
                yield break;
            yield return Wait.Frame;
        }
        step(1);
    }

    private Character? FindClosestEnemyInMap() => FindTarget(float.MaxValue);

    private Character? FindTarget(float within) =>
        owner.Battle?.enemyFinder.FindClosestOneEnemy(owner.opponents, Object.Position, within, useXZ: true);

    private void UpdateRotation()
    {
        if (IsJoystickAim)
            TurnTowards(GetAimPos());
        else if (IsAlive(target))
            TurnTowards(target.Position);
        SetVisualZRotation(0);
    }

    /// <summary>The picture of the weapon that the hero wears, with a rim in the colour of its tier.</summary>
    private void ShowWeapon()
    {
        _picture ??= Get<SpriteView>();
        if (_picture is null || owner is not Player { playerState: var state })
            return;
        if (ImageUtil.Sprites?.Knows(state.weaponKey.ToString()) == true)
            _picture.Sprite = state.weaponKey.ToString();
        _picture.Outline = state.weaponTier > Tier.D ? state.weaponTier.GetColor() : SkiaSharp.SKColors.White;
        _picture.OutlineWidth = OutlineThickness;
    }
}
