namespace Quorvane.Skills;

/// <summary>
/// A beam that ends at the first enemy or pierces all of them. It is retraced every frame
/// and damages everyone on it at intervals. <c>Laser_2</c> splits it at the first enemy.
/// </summary>
public sealed class Laser_Projectile : AreaDotSkill
{
    private const float Length = 1000;
    private const float MinAimLengthSquared = 0.0001f;
    private const float SplitAngle = 45;
    private const float SideWidthShare = 0.5f;

    /// <summary>Degrees a second.</summary>
    private const float SparkTurnSpeed = 300;

    /// <summary>Drawn at this height; hits are tested on the ground plane.</summary>
    private static readonly Vector3 BeamOffset = new(0, 0.8f, 0);

    private const float BaseWidth = 1.1f;

    /// <summary>Where it points; a target overrides it.</summary>
    public Vector3 FireDirection;

    public Character? AimedTarget;

    private readonly BeamTrace _trace = new();
    private readonly List<Character> _takenTargets = [];
    private readonly Laser_Projectile?[] _sideBeams = new Laser_Projectile?[2];
    private readonly BeamView _beam = new() { Order = 8 };
    private readonly SpriteView _impact = new() { Order = 9, Size = 0.5f };

    /// <summary>Split off from another beam, which controls it.</summary>
    private bool _isSideBeam;

    public Laser_Projectile() => UseGridDetection = false;

    /// <summary>Keeps its target, or picks the nearest one no other beam has taken.</summary>
    public void SetFireDirection()
    {
        if (AimedTarget is { IsDead: false, IsDestroyed: false } || FindSkill<Laser>() is not { } laser)
            return;
        _takenTargets.Clear();
        foreach (var beam in laser.Lasers)
        {
            if (beam != this && beam.AimedTarget is { } takenTarget)
                _takenTargets.Add(takenTarget);
        }
        AimedTarget = Owner.Battle?.EnemyFinder.FindClosestOneEnemy(
            Owner.Opponents, laser.Object.Position, laser.GetSkillRange(), excludeTargets: _takenTargets);
    }

    protected override SFXType? StartSound => SFXType.Hermes;

    protected override void InitSkillValues()
    {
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
        FindSkill<Laser>()?.Lasers.Add(this);
        AimedTarget = Target;
        _beam.Width = BaseWidth * Object.LocalScale.X;
        _beam.SetPoints(Object.Position);
        // Hidden until the beam is traced, or it would flash where the last one ended.
        _impact.Enabled = false;
    }

    protected override void FrameStep()
    {
        if (!_isSideBeam)
        {
            Aim();
            Shoot();
            FindSkill<SacredHammer>()?.Throw();
        }
        base.FrameStep();
    }

    /// <summary>The main beam sets a side beam's damage.</summary>
    protected override void CalcTickDamage()
    {
        if (!_isSideBeam)
            base.CalcTickDamage();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        FindSkill<Laser>()?.Lasers.Remove(this);
        (AimedTarget, _isSideBeam) = (null, false);
        HideSideBeams();
    }

    private bool PassesThrough => FindSkill<Laser_1>() is not null;

    private void Aim()
    {
        Object.LocalPosition = Vector3.Zero;
        if (AimedTarget is null)
            return;
        var offset = Flat.OnGround(AimedTarget.Position - Object.Position);
        if (offset.LengthSquared() > MinAimLengthSquared)
            FireDirection = Vector3.Normalize(offset);
    }

    private void Shoot()
    {
        var direction = FireDirection.LengthSquared() > MinAimLengthSquared ? Vector3.Normalize(FireDirection) : Object.Forward;
        Trace(Object.Position, direction, null);
        if (Enemies.Count > 0 && FindSkill<Laser_2>() is { } prism)
            Split(Enemies[0], direction, Damage.Damage * prism.Value);
        else
            HideSideBeams();
    }

    private void Trace(Vector3 origin, Vector3 direction, Character? ignored)
    {
        var end = _trace.Follow(Owner.Opponents, origin, direction, Length, PassesThrough, ignored, Enemies);
        _beam.SetPoints(origin + BeamOffset, end + BeamOffset);
        _impact.Enabled = true;
        _impact.Rotation = (float)(World.Time * SparkTurnSpeed % 360);
        _impact.Offset = Object.ToLocal(Enemies.Count > 0 ? BeamTrace.ClosestPointOn(origin, direction, Enemies[^1]) + BeamOffset : end);
    }

    private void Split(Character firstEnemy, Vector3 direction, BigNumber sideDamage)
    {
        var origin = BeamTrace.ClosestPointOn(Object.Position, direction, firstEnemy);
        for (var i = 0; i < _sideBeams.Length; i++)
        {
            if (_sideBeams[i] is not { Object.IsActive: true })
                _sideBeams[i] = CreateSideBeam();
            if (_sideBeams[i] is not { } sideBeam)
                continue;
            sideBeam.Damage.Damage = sideDamage;
            sideBeam.Trace(origin, Flat.Rotate(direction, i == 0 ? SplitAngle : -SplitAngle), firstEnemy);
        }
    }

    private Laser_Projectile? CreateSideBeam()
    {
        if (Spawn(nameof(Laser_Projectile), Object.Position, Damage.Damage) is not Laser_Projectile sideBeam)
            return null;
        FindSkill<Laser>()?.Lasers.Remove(sideBeam);
        sideBeam._isSideBeam = true;
        sideBeam.Object.LocalScale = Object.LocalScale;
        sideBeam._beam.Width = BaseWidth * Object.LocalScale.X * SideWidthShare;
        return sideBeam;
    }

    private void HideSideBeams()
    {
        for (var i = 0; i < _sideBeams.Length; i++)
        {
            _sideBeams[i]?.Object.IsActive = false;
            _sideBeams[i] = null;
        }
    }
}
