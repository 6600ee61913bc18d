using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A moving fighter, drawn in parts or, in the crowd, as one baked sprite per pose. Its motion only advances when it is read.</summary>
public sealed class FigureView : View
{
    /// <summary>In real seconds, even at double speed: more than three flashes a second from a huge fighter can cause seizures.</summary>
    private const float FlinchCooldown = 0.35f;

    /// <summary>Drawings fill most of a circle in the middle of the common canvas, feet included.</summary>
    private const float DrawnRadius = 115;

    private Motion _motion;
    private Motion _restingMotion;
    private bool _isUnscaled;
    private float _elapsed;
    private double _updatedAt;
    private float _speed = 1;
    private double _hitAt = double.NegativeInfinity;

    /// <summary>The name of the drawing.</summary>
    public string FigureName { get; set; } = "";

    /// <summary>At 1, a hundred units of the common canvas are one world unit. Larger drawings only show more detail.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Drawings face left; a mirrored one faces right.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>Moves in parts even when the drawing has baked poses: for heroes, elites and bosses.</summary>
    public bool IsDetailed { get; set; }

    public bool HasRedEyes { get; set; }

    /// <summary>Parts that have come off.</summary>
    public PartKind HiddenParts { get; set; }

    /// <summary>How far its eyes have turned from the middle, in canvas units of the drawing; few drawings have such eyes.</summary>
    public Vector2 Gaze { get; set; }

    /// <summary>Laid over the picture; its alpha says how strongly.</summary>
    public SKColor Flash { get; set; }

    public SKColor Outline { get; set; } = SKColors.White;

    /// <summary>In canvas units of the drawing; 0 draws none.</summary>
    public float OutlineWidth { get; set; }

    /// <summary>Unaffected by pausing the game.</summary>
    public bool IsUnscaled
    {
        get => _isUnscaled;
        set
        {
            Advance();
            _isUnscaled = value;
            _updatedAt = Now;
        }
    }

    /// <summary>0 freezes the fighter in its pose.</summary>
    public float Speed
    {
        get => _speed;
        set
        {
            Advance();
            _speed = value;
        }
    }

    /// <summary>How fast it walks, 1 being the drawing's own pace.</summary>
    public float MoveSpeed { get; set; } = 1;

    /// <summary>How fast it strikes, shoots and casts.</summary>
    public float AttackSpeed { get; set; } = 1;

    public Motion Motion
    {
        get
        {
            Advance();
            return _motion;
        }
    }

    /// <summary>Seconds into the motion.</summary>
    public float Elapsed
    {
        get
        {
            Advance();
            return _elapsed;
        }
    }

    internal FigureSlot CachedFigure;

    private double Now => IsUnscaled ? World.RealTime : World.Time;

    /// <summary>Seconds since the last hit; flinching is added to any motion.</summary>
    internal float TimeSinceHit => (float)(Now - _hitAt);

    public void Flinch()
    {
        if (TimeSinceHit >= FlinchCooldown * Math.Max(1, World.TimeScale))
            _hitAt = Now;
    }

    public void Play(Motion motion)
    {
        Advance();
        if (Motions.IsLooping(motion))
        {
            _restingMotion = motion;
            // An attack finishes before the fighter walks on; only the dead get up at once.
            if (motion == _motion || !(Motions.IsLooping(_motion) || _motion == Motion.Death))
                return;
        }
        (_motion, _elapsed) = (motion, 0);
    }

    /// <summary>Whether a screen point is on the picture.</summary>
    public bool Covers(Vector2 screenPoint, Camera camera)
    {
        var scale = camera.ScaleAt(Object.Position) * Size * Object.Scale.X * ScenePainter.DrawingScale;
        var middle = camera.ToScreen(Object.Position) + (new Vector2(Figure.CommonCanvas / 2) - Figure.CommonFeet) * scale;
        return Vector2.Distance(screenPoint, middle) <= DrawnRadius * scale;
    }

    internal override void Draw(ScenePainter painter) => FigurePainter.Draw(painter, this);

    protected override void Activated()
    {
        base.Activated();
        (_motion, _restingMotion) = (Motion.Idle, Motion.Idle);
        (_elapsed, _updatedAt, _hitAt) = (0, Now, double.NegativeInfinity);
    }

    /// <summary>Advances the motion to the current time; an attack ends in standing or walking.</summary>
    private void Advance()
    {
        if (Object is null)
            return;
        var now = Now;
        var motionSpeed = _motion switch
        {
            Motion.Walk => MoveSpeed,
            Motion.Strike or Motion.Shoot or Motion.Cast => AttackSpeed,
            _ => 1,
        };
        _elapsed += (float)(now - _updatedAt) * _speed * motionSpeed;
        _updatedAt = now;
        if (Motions.IsLooping(_motion))
            _elapsed %= Motions.Length(_motion);
        else if (_motion != Motion.Death && _elapsed >= Motions.Length(_motion))
            (_motion, _elapsed) = (_restingMotion, 0);
    }
}
