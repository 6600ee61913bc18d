namespace Quorvane.Combat;

/// <summary>
/// Turns touches on the battle screen, or keys, into the hero's movement, or into aim
/// where he can't move. Points are in the reference canvas; button presses never get here.
/// </summary>
public sealed class JoystickController3D(Camera camera)
{
    private const float JoystickRadius = 130;

    /// <summary>Cosine of half the angle between two of the eight key directions.</summary>
    private const float MinKeyCosine = 0.92f;

    /// <summary>Where the joystick is drawn; null while there is nothing to steer.</summary>
    public Vector2? Center { get; private set; }

    /// <summary>The handle's offset from the center, at most the radius.</summary>
    public Vector2 Handle { get; private set; }

    private bool _isDragging;
    private Vector3 _keyDirection;
    private Vector2 _dragStart;

    private static IBattle? Battle => BattleContext.Current;

    private static Player? Hero => Battle?.Player;

    public void OnPointerDown(Vector2 point)
    {
        if (Hero is not { } hero)
            return;
        _isDragging = true;
        _dragStart = point;
        hero.IsPressedJoystick = true;
        Center = Battle!.MoveMode ? point : null;
        Steer(hero, point);
    }

    public void OnDrag(Vector2 point)
    {
        if (_isDragging && Hero is { } hero)
            Steer(hero, point);
    }

    /// <summary>Also called when the battle screen closes. The aimed enemy stays the target.</summary>
    public void OnPointerUp()
    {
        _isDragging = false;
        (Center, Handle) = (null, Vector2.Zero);
        if (Hero is { } hero)
            (hero.IsPressedJoystick, hero.JoystickDragDir, hero.JoystickTouchPos) = (false, Vector3.Zero, Vector3.Zero);
    }

    /// <summary>
    /// Once a frame. If the hero can't move, pressing a key aims at the nearest enemy on that side. Holding it
    /// doesn't, because the player may still be holding it from walking. Two keys are never released at once; the
    /// one that is left doesn't aim either.
    /// </summary>
    /// <param name="direction">Unit vector, or zero if no key is held.</param>
    public void OnKeys(Vector3 direction)
    {
        if (_isDragging || Hero is not { } hero || direction == Vector3.Zero && _keyDirection == Vector3.Zero)
            return;
        var isPress = IsPress(direction.X, _keyDirection.X) || IsPress(direction.Z, _keyDirection.Z);
        _keyDirection = direction;
        if (direction == Vector3.Zero)
        {
            hero.StopWalking();
            return;
        }
        hero.Walk(direction);
        if (isPress && !Battle!.MoveMode)
            AimAt(hero, FindTarget(hero, direction));
    }

    private static bool IsPress(float now, float before) => now != 0 && Math.Sign(now) != Math.Sign(before);

    private void Steer(Player hero, Vector2 point)
    {
        hero.JoystickTouchPos = camera.GroundAt(point);
        if (!Battle!.MoveMode)
            AimAt(hero, FindTarget(point));
        var offset = point - _dragStart;
        Handle = offset.Length() > JoystickRadius ? Vector2.Normalize(offset) * JoystickRadius : offset;
        // Up on the screen is away from the camera.
        hero.JoystickDragDir = Handle.LengthSquared() < 1 ? Vector3.Zero : Vector3.Normalize(new Vector3(Handle.X, 0, -Handle.Y));
    }

    private static void AimAt(Player hero, Character? target)
    {
        if (target is not null && target != hero.AimedTarget)
            target.Animator.Flinch();
        hero.AimedTarget = target;
    }

    /// <summary>The enemy under the finger; of several, the one in front.</summary>
    private Character? FindTarget(Vector2 point)
    {
        Character? nearest = null;
        foreach (var enemy in Battle!.Enemies)
        {
            if (IsTarget(enemy) && enemy.Animator.Covers(point, camera)
                && (nearest is null || camera.ToScreen(enemy.Position).Y > camera.ToScreen(nearest.Position).Y))
                nearest = enemy;
        }
        return nearest;
    }

    private static Character? FindTarget(Player hero, Vector3 direction)
    {
        Character? nearest = null;
        foreach (var enemy in Battle!.Enemies)
        {
            if (IsTarget(enemy) && IsAhead(hero, enemy, direction)
                && (nearest is null || Flat.DistanceSquared(enemy.Position, hero.Position) < Flat.DistanceSquared(nearest.Position, hero.Position)))
                nearest = enemy;
        }
        return nearest;
    }

    private static bool IsTarget(Character enemy) => !enemy.IsDead && enemy.Type is not (CharacterType.Object or CharacterType.ProjectileObject);

    /// <summary>Whether the enemy is in range and on that side.</summary>
    private static bool IsAhead(Player hero, Character enemy, Vector3 direction) =>
        Flat.OnGround(enemy.Position - hero.Position) is var offset
        && offset.Length() <= hero.GetAimRange(enemy)
        && Vector3.Dot(offset, direction) >= MinKeyCosine * offset.Length();
}
