namespace Quorvane.Skills;

/// <summary>Flies at its target, ricochets to others and returns.</summary>
public sealed class Shield_Object : BaseSkillObject
{
    private const float RotationSpeed = 720;
    private const float HitThreshold = 1;
    private const float ClonePause = 0.1f;
    private const int ShieldsPerSaw = 5;

    private readonly HashSet<Character> _hitCache = [];
    private float _currentSpinAngle;

    protected override IEnumerator<Wait> AttackRoutine()
    {
        var isAiming = IsJoystickAim;
        if (!Aim() && !IsForcedAttack)
            yield break;
        // Rolls the ricochets of the throw.
        ResetState();
        ActivateAttackPassive();
        _hitCache.Clear();
        _currentSpinAngle = 0;
        var from = Object.Position;
        if (Target is null)
            yield return Wait.Through(FlyUntilSomeoneIsNear());
        if (Use is WeaponObjectUse.Hovering or WeaponObjectUse.Echo && GetAttackCount() - 1 is var clones and > 0)
            Controller.StartRoutine(SendClones(clones, isAiming ? null : Target, from));
        while (Target is not null)
        {
            yield return Wait.Through(FlyTo(AtFlightHeight(Target.Position)));
            if (FindHit(Target) is not { } hit)
                break;
            Hit(hit);
            yield return Wait.Frame;
            Target = FindNextTarget(hit);
        }
        yield return Wait.Through(Return());
    }

    protected override void OnOrbitSkillTrigger() => GiveShield(ShieldsPerSaw);

    private void GiveShield(float mult) => Owned<Shield_2>()?.GetShieldPassive(mult);

    private void Hit(Character fighter)
    {
        DealDamage(fighter);
        GiveShield(1);
        _hitCache.Add(fighter);
        LastHitTarget = fighter;
    }

    /// <summary>Extra strikes are extra shields, thrown in turn from the same place.</summary>
    private IEnumerator<Wait> SendClones(int count, Character? against, Vector3 from)
    {
        var controller = Controller;
        for (var i = 0; i < count; i++)
        {
            yield return Wait.Seconds(ClonePause);
            controller.CallExtraWeapon(WeaponObjectUse.Clone, against, from);
        }
    }

    private IEnumerator<Wait> FlyUntilSomeoneIsNear()
    {
        var way = Flat.OnGround(LastTargetPosition - Object.Position);
        var direction = way.LengthSquared() >= 0.001f ? Vector3.Normalize(way) : Owner.Object.Forward;
        return Fly(Object.Position + direction * Range, () => (Target = FindTouched()) is null);
    }

    /// <summary>Flies to where the target is now, without tracking it; anyone in the way is hit instead.</summary>
    private IEnumerator<Wait> FlyTo(Vector3 place) => Fly(place, () => FindTouched() is null);

    private IEnumerator<Wait> Fly(Vector3 to, Func<bool> shouldContinue)
    {
        var from = Object.Position;
        return Play(Vector3.Distance(from, to) / Speed, t =>
        {
            Object.Position = Vector3.Lerp(from, to, t);
            Spin();
            return shouldContinue();
        });
    }

    private IEnumerator<Wait> Return()
    {
        var from = Object.Position;
        return Play(Vector3.Distance(from, AnchorPosition) / Speed, t =>
        {
            Object.Position = Vector3.Lerp(from, AnchorPosition, t);
            Spin();
            return true;
        });
    }

    private void Spin()
    {
        _currentSpinAngle += RotationSpeed * MovementDeltaTime;
        SetVisualZRotation(_currentSpinAngle);
    }

    private Character? FindHit(Character wanted) => FindTouched()
        ?? (wanted.IsAlive() && Vector3.Distance(wanted.Position, Object.Position) <= SkillSize + HitThreshold ? wanted : null);

    private Character? FindTouched() => FindNearestUnhit(Object.Position, SkillSize * 0.5f);

    /// <summary>The ricochet's target if this throw hasn't hit it yet, else the nearest unhit enemy around the hero.</summary>
    private Character? FindNextTarget(Character justHit)
    {
        if (!RicochetProjectile())
            return null;
        return Target.IsAlive() && Target != justHit && !_hitCache.Contains(Target) ? Target : FindNearestUnhit(AnchorPosition, Range * 2);
    }

    private Character? FindNearestUnhit(Vector3 middle, float radius)
    {
        Character? nearest = null;
        var minDistance = float.MaxValue;
        foreach (var fighter in Owner.Opponents)
        {
            if (!fighter.IsAlive() || _hitCache.Contains(fighter) || !IsWithin(fighter, middle, radius))
                continue;
            var distance = Flat.DistanceSquared(fighter.Position, Object.Position);
            if (distance < minDistance)
                (nearest, minDistance) = (fighter, distance);
        }
        return nearest;
    }

    private static bool IsWithin(Character fighter, Vector3 middle, float radius) =>
        fighter.BoxCollider?.Touches(middle, radius) ?? Flat.Distance(fighter.Position, middle) <= radius;
}
