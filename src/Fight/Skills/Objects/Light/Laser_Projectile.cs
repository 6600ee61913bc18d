namespace Quorvane.Skills;

/// <summary>
/// A beam that ends at the first enemy or pierces all of them. It is retraced every frame
/// and damages everyone on it at intervals. <c>Laser_2</c> splits it at the first enemy.
/// </summary>
public sealed class Laser_Projectile : AreaDotSkill
{
    private const float Length = 1000;
    private const float AimSmoothing = 0.0001f;
    private const float SplitAngle = 45;
    private const float SideShare = 0.5f;

    /// <summary>Degrees a second.</summary>
    private const float SparkTurn = 300;

    /// <summary>Drawn at this height; hits are tested on the ground plane.</summary>
    private static readonly Vector3 BeamOffset = new(0, 0.8f, 0);

    private const float BaseWidth = 1.1f;

    /// <summary>Where it points; a target overrides it.</summary>
    public Vector3 FireDirection;

    public Character? AimedTarget;

    private readonly BeamTrace _trace = new();
    private readonly List<Character> _taken = [];
    private readonly Laser_Projectile?[] _sides = new Laser_Projectile?[2];
    private readonly BeamView _beam = new() { Order = 8 };
    private readonly SpriteView _impact = new() { Order = 9, Size = 0.5f };

    /// <summary>Split off from another beam, which controls it.</summary>
    private bool _isSide;

    public Laser_Projectile() => UseGridDetection = false;

    /// <summary>Keeps its target, or picks the nearest one no other beam has taken.</summary>
    public void SetFireDirection()
    {
        if (AimedTarget is { IsDead: false, IsDestroyed: false } || GetSkillController() is not { } controller)
            return;
        _taken.Clear();
        foreach (var beam in ((Laser)controller).Lasers)
        {
            if (beam != this && beam.AimedTarget is { } taken)
                _taken.Add(taken);
        }
        AimedTarget = Owner.Battle?.EnemyFinder.FindClosestOneEnemy(
            Owner.Opponents, controller.Object.Position, controller.GetSkillRange(), excludeTargets: _taken);
    }

    protected override void InitSkillValues()
    {
        SkillSize = SizeAt(0);
        var controller = GetSkillController()!;
        Object.SetParent(controller.Object);
        Object.LocalPosition = Vector3.Zero;
        _beam.SetElement(SkillData.SkillAttribute);
        _impact.Sprite = "burst_" + SkillData.SkillAttribute;
        Object.Add(_beam);
        Object.Add(_impact);
    }

    protected override void Activated()
    {
        base.Activated();
        (GetSkillController() as Laser)?.Lasers.Add(this);
        AimedTarget = Target;
        _beam.Width = BaseWidth * Object.LocalScale.X;
        _beam.SetPoints(Object.Position);
        PlaySound(SFXType.Hermes);
    }

    protected override void FrameStep()
    {
        if (!_isSide)
        {
            Aim();
            Shoot();
            Owned<SacredHammer>()?.Throw();
        }
        base.FrameStep();
    }

    /// <summary>The main beam sets a side beam's damage.</summary>
    protected override void CalcTickDamage()
    {
        if (!_isSide)
            base.CalcTickDamage();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        (GetSkillController() as Laser)?.Lasers.Remove(this);
        (AimedTarget, _isSide) = (null, false);
        HideSides();
    }

    private bool PassesThrough => Owned<Laser_1>() is not null;

    private void Aim()
    {
        Object.LocalPosition = Vector3.Zero;
        if (AimedTarget is null)
            return;
        var way = Flat.OnGround(AimedTarget.Position - Object.Position);
        if (way.LengthSquared() > AimSmoothing)
            FireDirection = Vector3.Normalize(way);
    }

    private void Shoot()
    {
        var direction = FireDirection.LengthSquared() > AimSmoothing ? Vector3.Normalize(FireDirection) : Object.Forward;
        Trace(Object.Position, direction, null);
        if (Enemies.Count > 0 && Owned<Laser_2>() is { } prism)
            Split(Enemies[0], direction, Damage.Damage * prism.Value);
        else
            HideSides();
    }

    private void Trace(Vector3 from, Vector3 direction, Character? ignored)
    {
        var end = _trace.Follow(Owner.Opponents, from, direction, Length, PassesThrough, ignored, Enemies);
        _beam.SetPoints(from + BeamOffset, end + BeamOffset);
        _impact.Turn = (float)(World.Time * SparkTurn % 360);
        _impact.Offset = Object.ToLocal(Enemies.Count > 0 ? BeamTrace.PlaceOn(from, direction, Enemies[^1]) + BeamOffset : end);
    }

    private void Split(Character at, Vector3 direction, BigNumber sideDamage)
    {
        var from = BeamTrace.PlaceOn(Object.Position, direction, at);
        for (var i = 0; i < _sides.Length; i++)
        {
            if (_sides[i] is not { Object.IsActive: true })
                _sides[i] = CreateSide();
            if (_sides[i] is not { } side)
                continue;
            side.Damage.Damage = sideDamage;
            side.Trace(from, Flat.Rotate(direction, i == 0 ? SplitAngle : -SplitAngle), at);
        }
    }

    private Laser_Projectile? CreateSide()
    {
        if (Spawn(nameof(Laser_Projectile), Object.Position, Damage.Damage) is not Laser_Projectile side)
            return null;
        (GetSkillController() as Laser)?.Lasers.Remove(side);
        side._isSide = true;
        side.Object.LocalScale = Object.LocalScale;
        side._beam.Width = BaseWidth * Object.LocalScale.X * SideShare;
        return side;
    }

    private void HideSides()
    {
        for (var i = 0; i < _sides.Length; i++)
        {
            if (_sides[i] is { } side)
                side.Object.IsActive = false;
            _sides[i] = null;
        }
    }
}
