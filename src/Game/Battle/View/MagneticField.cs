using SkiaSharp;

namespace Quorvane.Battle;

/// <summary>The ring that marks the edge of the battle. It grows when it appears and shrinks when it goes.</summary>
public sealed class MagneticField : Component
{
    private const int CornerCount = 48;
    private const float UnitRadius = 2.6f;
    private const float Duration = 0.5f;

    private static readonly SKColor MainColor = new(0xFF, 0xD2, 0x5A);
    private static readonly SKColor DungeonColor = new(0x9A, 0x7B, 0xE8);

    private readonly Vector3[] _points = new Vector3[CornerCount + 1];
    private float _startScale;
    private float _endScale;
    private float _progress;

    /// <summary>Null without a window.</summary>
    public static MagneticField? Instance
    {
        get => Session.State<Holder<MagneticField>>().Value is { } ring && ring.Exists() ? ring : null;
        private set => Session.State<Holder<MagneticField>>().Value = value;
    }

    public LineView Line { get; init; } = null!;

    /// <summary>Hidden, or about to be.</summary>
    public bool IsInactive => _endScale == 0;

    /// <summary>World units; 0 while there is none.</summary>
    public float Radius { get; private set; }

    /// <summary>Shows or resizes the ring in the middle of the field; at <paramref name="scale"/> 1, its radius is <see cref="UnitRadius"/>.</summary>
    public void PlayForward(float scale)
    {
        ResizeTo(scale);
        Line.Color = BattleManager.Instance?.IsMainBattleMode == false ? DungeonColor : MainColor;
    }

    /// <summary>Marks how far the hero may go, around the middle of the field.</summary>
    public void ShowEdge(float diameter) => PlayForward(diameter / 2 / UnitRadius);

    public void PlayReverse()
    {
        if (!IsInactive)
            ResizeTo(0);
    }

    protected override void Wake()
    {
        Instance = this;
        Line.Enabled = false;
    }

    protected override void FrameStep()
    {
        if (_progress >= 1)
            return;
        _progress = Math.Min(1, _progress + World.RealDeltaTime / Duration);
        Radius = UnitRadius * float.Lerp(_startScale, _endScale, 1 - (1 - _progress) * (1 - _progress));
        for (var corner = 0; corner <= CornerCount; corner++)
            _points[corner] = Object.Position + Flat.Direction(corner * 360f / CornerCount) * Radius;
        Line.SetPoints(_points);
        Line.Opacity = IsInactive ? 1 - _progress : _startScale > 0 ? 1 : _progress;
        Line.Enabled = !IsInactive || _progress < 1;
    }

    private void ResizeTo(float scale) => (_startScale, _endScale, _progress) = (_endScale, scale, 0);
}
