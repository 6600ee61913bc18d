namespace Quorvane.Skills;

/// <summary>What a weapon object is for.</summary>
public enum WeaponObjectUse
{
    /// <summary>Hovers beside its hero and keeps attacking.</summary>
    Hovering,

    /// <summary>Strikes back once.</summary>
    CounterAttack,

    /// <summary>Attacks once in place of a weapon that is still busy.</summary>
    Echo,

    /// <summary>One of several strikes of the same attack.</summary>
    Clone,
}

/// <summary>A weapon that hovers beside its hero and picks its own targets. Each kind has its own attack motion.</summary>
public abstract partial class BaseSkillObject : Skill
{
    private const float TargetSearchInterval = 0.2f;
    private const float IdleBobAmplitude = 0.08f;
    private const float IdleBobSpeed = 2;
    private const float OutlineThickness = 3;
    private const float SideDistance = 1.5f;
    private const float SideOffsetSpeed = 30;

    /// <summary>Behind its hero until it hovers beside him again, or it would flash across his body after each attack.</summary>
    private const int FlyingOrder = HeroTemplate.Order - 2;

    /// <summary>Resting position in the hero's local space.</summary>
    public Vector3 ReturnLocalPosition;

    protected float CooldownTimer;

    /// <summary>How far a shot pushes the sprite back.</summary>
    protected Vector3 Recoil;

    private bool _isAttacking;
    private float _targetSearchTimer;
    private float _idleMotionTime;
    private Vector3 _sideOffset;

    public WeaponObjectUse Use { get; private set; }

    public bool IsNormalAttackWeapon => Use == WeaponObjectUse.Hovering && !IsChainsaw && IsRunning;

    /// <summary>Whether an extra weapon may attack while this one is busy.</summary>
    protected virtual bool SupportsEchoClone => true;

    /// <summary>Whether an attack takes the weapon away from its hero.</summary>
    protected virtual bool LeavesHero => true;

    /// <summary>Sprite offset beside the hero, because the weapon's actual position lies within his sprite.</summary>
    protected Vector3 HeroSideOffset
    {
        get
        {
            var offset = Flat.OnGround(AnchorPosition - Owner.Position);
            var sideOffset = (offset.LengthSquared() < 0.01f ? Vector3.UnitX : Vector3.Normalize(offset)) * (SideDistance * Object.Scale.X);
            // Behind him, it hovers as far to the side as one right beside him, or his head would hide it.
            if (offset.Z > 0.01f)
                sideOffset.X = MathF.CopySign(offset.Length() + sideOffset.Length(), offset.X) - offset.X;
            return sideOffset;
        }
    }

    protected WeaponSkillController Controller => (WeaponSkillController)GetSkillController()!;

    /// <summary>A counter-attack goes ahead without a target, at the last aim point.</summary>
    protected bool IsForcedAttack => Use == WeaponObjectUse.CounterAttack;

    public bool TryStartScheduledNormalAttack() => !_isAttacking && CooldownTimer <= 0 && CanAct && TryStartAttackAtTarget();

    /// <summary>Activates an extra weapon for a single attack, then deactivates it.</summary>
    public void AttackOnce(WeaponObjectUse use, Character? target, Vector3 startPos)
    {
        Use = use;
        Object.IsActive = true;
        Object.Position = AtFlightHeight(startPos);
        Target = target.IsAlive() && target != Owner ? target : null;
        LastTargetPosition = AtFlightHeight(Target?.Position ?? Owner.Position + 3 * Owner.Object.Forward);
        StartRoutine(RunSingleAttack());
    }

    /// <summary>One attack from the hero's side and back. Calls <see cref="ActivateAttackPassive"/> before each strike.</summary>
    protected abstract IEnumerator<Wait> AttackRoutine();

    protected override void InitSkillValues() => IsInfinityDuration = true;

    protected override void Activated()
    {
        base.Activated();
        ShowWeapon();
        SetAttacking(false);
        (CooldownTimer, _targetSearchTimer, _idleMotionTime, CurrentBaseVisualZ) = (0, 0, 0, 0);
        _sideOffset = Recoil = Vector3.Zero;
        SetVisualOffset(Vector3.Zero);
        ResetToAnchor();
    }

    protected override void Deactivated()
    {
        // Also when the field is cleared in the middle of its attack.
        if (Use == WeaponObjectUse.Echo && GetSkillController() is WeaponSkillController dispatcher)
            dispatcher.OnEchoFinished();
        IsChainsaw = false;
        Use = WeaponObjectUse.Hovering;
        base.Deactivated();
    }

    /// <summary>Its size follows every change of the hero's stats.</summary>
    protected override void FixedStep()
    {
        Object.LocalScale = SkillData.GetSkillSize(SkillSize, Level, Owner);
        base.FixedStep();
    }

    protected override void FrameStep()
    {
        ShowWhileOwnerLives();
        if (IsChainsaw)
            return;
        CooldownTimer -= World.DeltaTime;
        _targetSearchTimer -= World.DeltaTime;
        if (_isAttacking)
        {
            ShowSideOffset(LeavesHero ? Vector3.Zero : HeroSideOffset);
            TryDispatchEchoAttack();
            return;
        }
        if (Use != WeaponObjectUse.Hovering)
            return;
        FollowAnchor();
        var restingOffset = HeroSideOffset;
        ShowSideOffset(restingOffset);
        if (_sideOffset == restingOffset)
            _visual?.Order = HeroTemplate.Order;
        if (!CanAct)
            return;
        _idleMotionTime += World.DeltaTime * IdleBobSpeed;
        SearchTarget();
        UpdateRotation();
        if (CooldownTimer <= 0 && !Controller.ControlsNormalAttack(this))
            TryStartAttackAtTarget();
    }

    /// <summary>Strikes per attack: from the hero's stats, plus pending multi-strikes.</summary>
    protected int GetAttackCount()
    {
        var count = SkillData.GetSkillAttackCount(Level, Owner) + Controller.RemainDoubleAttackCount;
        if (count > 1)
            FindSkill<EQ_MultiStrike>()?.RaiseWeaponSpeed();
        return Math.Max(1, count);
    }

    protected virtual void FollowAnchor()
    {
        Object.Position = AtFlightHeight(Flat.MoveTowards(Object.Position, AnchorPosition, Speed * 2 * MovementDeltaTime));
        SetVisualZRotation(0);
    }

    private bool CanAct => Owner.Battle?.IsBattleStop() == false && Owner is { IsDead: false, IsCCStopBehavior: false };

    private void SearchTarget()
    {
        if (_targetSearchTimer > 0)
            return;
        _targetSearchTimer = TargetSearchInterval;
        // The hero's range may have grown. Strikes refresh it, but bows never strike, and other weapons only do so within the old range.
        Range = Controller.GetSkillRange();
        Target = FindNearestTarget() ?? FindClosestEnemyInMap();
    }

    private bool TryStartAttackAtTarget()
    {
        if (!IsJoystickAim && !(Target.IsAlive() && Reaches(Target)))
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
        Object.IsActive = false;
    }

    private void SpendCooldown()
    {
        Controller.SetCooltime();
        RestartTimer();
    }

    /// <summary>Counts a late frame's delay towards the next attack.</summary>
    private void RestartTimer() =>
        CooldownTimer = Math.Max(CooldownTimer, -World.DeltaTime) + SkillData.GetSkillCooltime(Level, Owner);

    private void TryDispatchEchoAttack()
    {
        if (!SupportsEchoClone || Use != WeaponObjectUse.Hovering || CooldownTimer > 0 || !CanAct)
            return;
        var echoTarget = IsJoystickAim ? null : FindNearestTarget();
        if (!IsJoystickAim && (echoTarget is null || Flat.Distance(echoTarget.Position, Owner.Position) > Range))
            return;
        if (Controller.TryEchoAttack(echoTarget))
            SpendCooldown();
    }

    private void SetAttacking(bool isAttacking)
    {
        _isAttacking = isAttacking;
        _visual?.Order = FlyingOrder;
        SetVisualZRotation(0);
    }

    private void ShowSideOffset(Vector3 sideOffset)
    {
        _sideOffset = Flat.MoveTowards(_sideOffset, sideOffset, SideOffsetSpeed * World.DeltaTime);
        // Beside its hero, it rises with his body when he is thrown into the air.
        var height = Math.Min(1, _sideOffset.Length() / (SideDistance * Object.Scale.X)) * Owner.Altitude;
        SetVisualOffset(_sideOffset + Recoil + new Vector3(0, height + MathF.Sin(_idleMotionTime) * IdleBobAmplitude, 0));
    }
}
