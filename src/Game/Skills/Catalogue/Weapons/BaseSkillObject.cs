namespace Quorvane.Skills;

/// <summary>What a weapon object is there for.</summary>
public enum WeaponObjectUse
{
    /// <summary>Hovers beside its hero and attacks again and again.</summary>
    Hovering,

    /// <summary>Strikes back once.</summary>
    CounterAttack,

    /// <summary>Attacks once in place of a weapon that is still busy.</summary>
    Echo,

    /// <summary>One of several strikes of the same attack.</summary>
    Clone,
}

/// <summary>
/// A weapon in the air. It hovers beside its hero, looks for a target of its own, and each kind attacks with a motion
/// of its own.
/// </summary>
public abstract partial class BaseSkillObject : Skill
{
    private const float TargetSearchInterval = 0.2f;
    private const float idleBobAmplitude = 0.08f;
    private const float idleBobSpeed = 2;
    private const float OutlineThickness = 3;
    private const int BusyOrder = 10;

    /// <summary>The place beside its hero, as he sees it.</summary>
    public Vector3 returnLocalPosition;

    protected float _cooldownTimer;

    private bool _isAttacking;
    private float _targetSearchTimer;
    private float _idleMotionTime;

    public WeaponObjectUse Use { get; private set; }

    public bool IsNormalAttackWeapon => Use == WeaponObjectUse.Hovering && !IsChainSaw && IsRunning;

    /// <summary>Whether an extra weapon may attack while this one is busy.</summary>
    protected virtual bool SupportsEchoClone => true;

    protected WeaponSkillController Controller => (WeaponSkillController)GetSkillController()!;

    /// <summary>Extra weapons attack even without a target, towards where it was.</summary>
    protected bool IsForcedAttack => Use != WeaponObjectUse.Hovering;

    public bool TryStartScheduledNormalAttack() => !_isAttacking && _cooldownTimer <= 0 && CanAct && TryStartAttackAtTarget();

    /// <summary>Switches an extra weapon on for a single attack; after it the weapon is gone.</summary>
    public void AttackOnce(WeaponObjectUse use, Character? against, Vector3 from)
    {
        Use = use;
        Object.IsActive = true;
        Object.Position = AtFlightHeight(from);
        target = IsAlive(against) && against != owner ? against : null;
        _lastTargetPosition = AtFlightHeight(target?.Position ?? owner.Position + 3 * owner.Object.Forward);
        StartRoutine(RunSingleAttack());
    }

    /// <summary>One attack from the hero's side and back, for each strike of which <see cref="ActivateAttackPassive"/> comes first.</summary>
    protected abstract IEnumerator<Wait> AttackRoutine();

    protected override void InitSkillValues() => isInfinityDuration = true;

    protected override void Activated()
    {
        if (skillData.size.Length > 0)
            skillSize = skillData.size[0];
        base.Activated();
        ShowWeapon();
        SetAttacking(false);
        (_cooldownTimer, _targetSearchTimer, _idleMotionTime, _currentBaseVisualZ) = (0, 0, 0, 0);
        ResetToAnchor();
    }

    protected override void Deactivated()
    {
        IsChainSaw = false;
        Use = WeaponObjectUse.Hovering;
        base.Deactivated();
    }

    /// <summary>Its size follows every change of the hero's stats.</summary>
    protected override void FixedStep()
    {
        Object.LocalScale = skillData.GetSkillSize(skillSize, level, owner);
        base.FixedStep();
    }

    protected override void FrameStep()
    {
        if (IsChainSaw)
            return;
        _cooldownTimer -= World.DeltaTime;
        _targetSearchTimer -= World.DeltaTime;
        if (_isAttacking)
        {
            TryDispatchEchoAttack();
            return;
        }
        if (Use != WeaponObjectUse.Hovering)
            return;
        FollowAnchor();
        if (!CanAct)
        {
            SetVisualOffset(Vector3.Zero);
            return;
        }
        Bob();
        SearchTarget();
        UpdateRotation();
        if (_cooldownTimer <= 0 && !Controller.ControlsNormalAttack(this))
            TryStartAttackAtTarget();
    }

    /// <summary>Strikes of one attack: what the hero's stats give and what multi-strikes are owed.</summary>
    protected int GetAttackCount()
    {
        var count = skillData.GetSkillAttackCount(level, owner) + Controller.remainDoubleAttackCount;
        if (count > 1)
            owner.GetSkillController(SkillName.EQ_MultiStrike)?.Activate_PassiveEffect(owner);
        return Math.Max(1, count);
    }

    protected virtual void FollowAnchor()
    {
        Object.Position = AtFlightHeight(Flat.MoveTowards(Object.Position, AnchorPosition, speed * 2 * MovementDeltaTime));
        SetVisualZRotation(0);
    }

    private bool CanAct => owner.Battle?.IsBattleStop() == false && owner is { isDead: false, isCC_StopBehaviour: false };

    private void SearchTarget()
    {
        if (_targetSearchTimer > 0)
            return;
        _targetSearchTimer = TargetSearchInterval;
        target = FindNearestTarget() ?? FindClosestEnemyInMap();
    }

    private bool TryStartAttackAtTarget()
    {
        if (!IsJoystickAim && !(IsAlive(target) && Flat.Distance(target.Position, Object.Position) <= range))
            return false;
        StartRoutine(RunNormalAttack());
        return true;
    }

    private IEnumerator<Wait> RunNormalAttack()
    {
        SetAttacking(true);
        SpendCooldown();
        yield return Wait.Through(AttackRoutine());
        SetAttacking(false);
    }

    private IEnumerator<Wait> RunSingleAttack()
    {
        SetAttacking(true);
        yield return Wait.Through(AttackRoutine());
        if (Use == WeaponObjectUse.Echo && GetSkillController() is WeaponSkillController dispatcher)
            dispatcher.OnEchoFinished();
        Object.IsActive = false;
    }

    private void SpendCooldown()
    {
        Controller.SetCooltime();
        _cooldownTimer = skillData.GetSkillCooltime(level, owner);
    }

    private void TryDispatchEchoAttack()
    {
        if (!SupportsEchoClone || Use != WeaponObjectUse.Hovering || _cooldownTimer > 0 || !CanAct)
            return;
        var echoTarget = IsJoystickAim ? null : FindNearestTarget();
        if (!IsJoystickAim && (echoTarget is null || Flat.Distance(echoTarget.Position, owner.Position) > range))
            return;
        if (Controller.TryEchoAttack(echoTarget))
            SpendCooldown();
    }

    private void SetAttacking(bool isAttacking)
    {
        _isAttacking = isAttacking;
        if (_picture is not null)
            _picture.Order = isAttacking || IsChainSaw ? BusyOrder : 0;
        SetVisualZRotation(0);
        SetVisualOffset(Vector3.Zero);
    }

    private void Bob()
    {
        _idleMotionTime += World.DeltaTime * idleBobSpeed;
        SetVisualOffset(new Vector3(0, MathF.Sin(_idleMotionTime) * idleBobAmplitude, 0));
    }
}
