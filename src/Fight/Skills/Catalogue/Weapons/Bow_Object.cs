namespace Quorvane.Skills;

/// <summary>Stays beside its hero and shoots arrows, which do the damage.</summary>
public sealed class Bow_Object : BaseSkillObject
{
    private const float ShotPause = 0.1f;
    private const float RecoilDistance = 0.4f;
    private const float RecoilBackTime = 0.03f;
    private const float RecoilReturnTime = 0.1f;

    private Routine? _recoil;

    /// <summary>Tells this bow's arrows from those of others.</summary>
    public ArrowEmissionSource EmissionSource { get; private set; } = null!;

    protected override bool SupportsEchoClone => false;

    protected override bool LeavesHero => false;

    protected override void Activated()
    {
        EmissionSource = new ArrowEmissionSource { IsCounterAttack = Use is WeaponObjectUse.CounterAttack };
        base.Activated();
    }

    protected override IEnumerator<Wait> AttackRoutine()
    {
        for (int i = 0, count = GetAttackCount(); i < count; i++)
        {
            if (i > 0)
                yield return Wait.Seconds(ShotPause);
            _recoil?.Stop();
            _recoil = StartRoutine(PlayRecoil());
            AddAttackRage();
            var target = IsJoystickAim ? ((Player)Owner).AimedTarget : FindNearestTarget();
            // Bows shoot too often to interrupt him: he would tremble, and slide instead of walking.
            if (Owner.Animator.Motion == Motion.Idle)
                Owner.Animator.Play(Motion.Shoot);
            ((Arrow)Controller).FireArrow(target, Object.Position + HeroSideOffset, EmissionSource);
        }
        yield return Wait.Frame;
    }

    /// <summary>The sprite faces left, not up.</summary>
    protected override float GetImageZAngleFromRootToTarget(Vector3 root, Vector3 point) =>
        (base.GetImageZAngleFromRootToTarget(root, point) + 270) % 360;

    private IEnumerator<Wait> PlayRecoil()
    {
        var maxRecoil = -Flat.Direction(-CurrentBaseVisualZ - 90) * RecoilDistance;
        for (var elapsed = World.DeltaTime; elapsed < RecoilBackTime; elapsed += World.DeltaTime)
        {
            Recoil = maxRecoil * MathF.Sin(elapsed / RecoilBackTime * (MathF.PI / 2));
            yield return Wait.Frame;
        }
        for (var elapsed = 0f; elapsed < RecoilReturnTime; elapsed += World.DeltaTime)
        {
            var remaining = 1 - elapsed / RecoilReturnTime;
            Recoil = maxRecoil * (remaining * remaining);
            yield return Wait.Frame;
        }
        Recoil = Vector3.Zero;
    }
}
