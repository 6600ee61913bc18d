namespace Quorvane.Battle;

// The camera leans to where the hero aims, and to what deserves a look.
public sealed partial class CameraManager
{
    private const float SmallOffset = 0.0001f;

    private Vector3 _aimOffset;
    private Vector3 _lookOffset;
    private bool _isAiming;
    private Character? _lookTarget;
    private float _lookWeight = 1;

    public void SetLookTarget(Character lookTarget, float weight)
    {
        (_lookTarget, _lookWeight) = (lookTarget, Math.Clamp(weight, 0, 1));
        if (!_isAiming)
            TransferAimOffset();
    }

    public void ClearLookTarget(bool immediate)
    {
        (_lookTarget, _lookWeight) = (null, 0);
        if (immediate)
            _lookOffset = Vector3.Zero;
    }

    private void LeanToAim(BattleManager? battle, float seconds)
    {
        var aim = battle is { MoveMode: false } && _target is Player { IsDead: false, IsPressedJoystick: true } hero
            ? Flat.OnGround(hero.JoystickTouchPos - hero.Position)
            : Vector3.Zero;
        _isAiming = aim.LengthSquared() > 1e-6f;
        if (_isAiming)
        {
            _aimOffset = Ease(_aimOffset, CompensateAspect(Lean(aim, 1.5f, 10, 1.6f), 1.1f), 9, seconds);
            return;
        }
        if (_lookTarget is not null)
            TransferAimOffset();
        _aimOffset = EaseBack(_aimOffset, 9, seconds);
    }

    private void LeanToLookTarget(BattleManager? battle, float seconds)
    {
        if (_isAiming)
        {
            _lookOffset = EaseBack(_lookOffset, 1, seconds);
            return;
        }
        if (_lookTarget is { } gone && (!gone.Exists() || !gone.Object.IsActive))
            ClearLookTarget(false);
        var offset = battle is not null && _lookTarget is { } lookTarget && _target is { } target
            ? Flat.OnGround(lookTarget.Position - target.Position)
            : Vector3.Zero;
        _lookOffset = offset.LengthSquared() > 1e-6f
            ? Ease(_lookOffset, CompensateAspect(Lean(offset, 2, 12, 1.2f) * _lookWeight, 1.08f), 1, seconds)
            : EaseBack(_lookOffset, 1, seconds);
    }

    /// <summary>Avoids a jolt when the hero stops aiming.</summary>
    private void TransferAimOffset()
    {
        if (_aimOffset.LengthSquared() <= SmallOffset)
            return;
        (_lookOffset, _aimOffset) = (_aimOffset, Vector3.Zero);
    }

    private static Vector3 EaseBack(Vector3 offset, float speed, float seconds)
    {
        offset = Ease(offset, Vector3.Zero, speed, seconds);
        return offset.LengthSquared() < SmallOffset ? Vector3.Zero : offset;
    }

    private static Vector3 Lean(Vector3 offset, float minDistance, float maxDistance, float maxLean)
    {
        var distance = offset.Length();
        return offset * (Math.Clamp((distance - minDistance) / (maxDistance - minDistance), 0, 1) * maxLean / distance);
    }

    /// <summary>A tall picture shows little to the sides, so the camera must lean further there.</summary>
    private static Vector3 CompensateAspect(Vector3 offset, float depthFactor)
    {
        var tallness = Math.Clamp((1 - Camera.Aspect) / (4 / 7f), 0, 1);
        offset = new Vector3(offset.X * (1 + 3 * tallness), 0, offset.Z * (1 + (depthFactor - 1) * tallness));
        var length = offset.Length();
        return length > 4 ? offset * (4 / length) : offset;
    }
}
