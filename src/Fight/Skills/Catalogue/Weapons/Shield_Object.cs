namespace Quorvane.Skills;

/// <summary>Flies at its target, ricochets to others and returns.</summary>
public sealed class Shield_Object : BaseSkillObject
{
    private const float RotationSpeed = 720;
    private const float HitThreshold = 1;
    private const float ClonePause = 0.1f;
    private const int SawShieldFactor = 5;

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
        var startPos = Object.Position;
        if (Target is null)
            yield return Wait.Through(FlyUntilContact());
        if (Use is WeaponObjectUse.Hovering or WeaponObjectUse.Echo && GetAttackCount() - 1 is var cloneCount and > 0)
            Controller.StartRoutine(SendClones(cloneCount, isAiming ? null : Target, startPos));
        while (Target is not null)
        {
            yield return Wait.Through(FlyTo(AtFlightHeight(Target.Position)));
            if (FindHitEnemy(Target) is not { } hitEnemy)
                break;
            Hit(hitEnemy);
            yield return Wait.Frame;
            Target = FindNextTarget(hitEnemy);
        }
        yield return Wait.Through(Return());
    }

    protected override void OnOrbitSkillTrigger() => AddShield(SawShieldFactor);

    private void AddShield(float mult) => FindSkill<Shield_2>()?.GetShieldPassive(mult);

    private void Hit(Character fighter)
    {
        DealDamage(fighter);
        AddShield(1);
        _hitCache.Add(fighter);
        LastHitTarget = fighter;
    }

    /// <summary>Extra strikes are extra shields, thrown in turn from the same position.</summary>
    private IEnumerator<Wait> SendClones(int count, Character? target, Vector3 startPos)
    {
        var controller = Controller;
        for (var i = 0; i < count; i++)
        {
            yield return Wait.Seconds(ClonePause);
            controller.SpawnExtraWeapon(WeaponObjectUse.Clone, target, startPos);
        }
    }

    private IEnumerator<Wait> FlyUntilContact()
    {
        var offset = Flat.OnGround(LastTargetPosition - Object.Position);
        var direction = offset.LengthSquared() >= 0.001f ? Vector3.Normalize(offset) : Owner.Object.Forward;
        return Fly(Object.Position + direction * Range, () => (Target = FindTouched()) is null);
    }

    /// <summary>Flies to where the target is now, without tracking it; anyone in the way is hit instead.</summary>
    private IEnumerator<Wait> FlyTo(Vector3 position) => Fly(position, () => FindTouched() is null);

    private IEnumerator<Wait> Fly(Vector3 destination, Func<bool> shouldContinue)
    {
        var startPos = Object.Position;
        return Animate(Vector3.Distance(startPos, destination) / Speed, progress =>
        {
            Object.Position = Vector3.Lerp(startPos, destination, progress);
            Spin();
            return shouldContinue();
        });
    }

    private IEnumerator<Wait> Return()
    {
        var startPos = Object.Position;
        return Animate(Vector3.Distance(startPos, AnchorPosition) / Speed, progress =>
        {
            Object.Position = Vector3.Lerp(startPos, AnchorPosition, progress);
            Spin();
            return true;
        });
    }

    private void Spin()
    {
        _currentSpinAngle += RotationSpeed * MovementDeltaTime;
        SetVisualZRotation(_currentSpinAngle);
    }

    private Character? FindHitEnemy(Character target) => FindTouched()
        ?? (target.IsAlive() && Vector3.Distance(target.Position, Object.Position) <= SkillSize + HitThreshold ? target : null);

    private Character? FindTouched() => FindNearestUnhit(Object.Position, SkillSize * 0.5f);

    /// <summary>The ricochet's target if this throw hasn't hit it yet, else the nearest unhit enemy around the hero.</summary>
    private Character? FindNextTarget(Character justHit)
    {
        if (!RicochetProjectile())
            return null;
        return Target.IsAlive() && Target != justHit && !_hitCache.Contains(Target) ? Target : FindNearestUnhit(AnchorPosition, Range * 2);
    }

    private Character? FindNearestUnhit(Vector3 center, float radius)
    {
        Character? nearest = null;
        var minDistance = float.MaxValue;
        foreach (var fighter in Owner.Opponents)
        {
            if (!fighter.IsAlive() || _hitCache.Contains(fighter) || !IsWithin(fighter, center, radius))
                continue;
            var distance = Flat.DistanceSquared(fighter.Position, Object.Position);
            if (distance < minDistance)
                (nearest, minDistance) = (fighter, distance);
        }
        return nearest;
    }

    private static bool IsWithin(Character fighter, Vector3 center, float radius) =>
        fighter.BoxCollider?.Touches(center, radius) ?? Flat.Distance(fighter.Position, center) <= radius;
}
