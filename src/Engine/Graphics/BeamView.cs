using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A pulsing beam through world points: dark rim, color and hot core, with sheens running along it. A zigzag one flickers like lightning.</summary>
public sealed class BeamView : View
{
    private const float PulseWidth = 0.08f;
    private const float PulseSpeed = 38;
    private const float SheenGap = 2.4f;
    private const float SheenLength = 0.9f;
    private const float SheenSpeed = 22;

    /// <summary>No beam on screen has room for more.</summary>
    private const int MaxSheens = 18;

    /// <summary>Canvas units between the bends of lightning, and how far they stray to the side.</summary>
    private const float BendSpacing = 44;

    private const float BendOffset = 15;
    private const float FlickersPerSecond = 22;

    private readonly List<Vector3> _points = [];
    private readonly List<Vector2> _screenPoints = [];
    private SpriteSlot _flare;

    /// <summary>World units.</summary>
    public float Width { get; set; } = 1;

    public SKColor Deep { get; set; }
    public SKColor Main { get; set; }
    public SKColor Hot { get; set; }

    /// <summary>The sprite of a flare that spins at the beam's start; empty for none.</summary>
    public string Flare { get; set; } = "";

    /// <summary>Zigzags, with bends that keep changing.</summary>
    public bool IsZigzag { get; init; }

    internal override Vector3 WorldPosition => _points.Count > 0 ? _points[0] : base.WorldPosition;

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        _points.Clear();
        _points.AddRange(points);
    }

    internal override void Draw(ScenePainter painter)
    {
        if (_points.Count < 2 || Width <= 0)
            return;
        var width = Width * painter.Camera.ScaleAt(_points[0]) * (1 + PulseWidth * MathF.Sin((float)(World.Time * PulseSpeed % MathF.Tau)));
        FindScreenPoints(painter.Camera);
        // Only thin lightning glows: around a broad beam, a glow would cost too many pixels.
        if (IsZigzag)
            DrawLayer(painter, 1.7f * width, Main.WithAlpha(70));
        DrawLayer(painter, width, Deep);
        DrawLayer(painter, 0.76f * width, Main);
        if (!IsZigzag)
            DrawSheens(painter, 0.76f * width);
        DrawLayer(painter, 0.4f * width, Hot);
        DrawLayer(painter, 0.16f * width, SKColors.White);
        if (_flare.Get(painter.Sprites, Flare) is { } flare)
            painter.Add(flare, Matrix3x2.CreateRotation((float)(World.Time * 5 % MathF.Tau)) * Matrix3x2.CreateScale(1.6f * width / flare.Size.X)
                * Matrix3x2.CreateTranslation(_screenPoints[0]), ScenePainter.Fade(SKColors.White, Opacity));
    }

    private void FindScreenPoints(Camera camera)
    {
        _screenPoints.Clear();
        _screenPoints.Add(camera.ToScreen(_points[0]));
        var flicker = (int)(World.Time * FlickersPerSecond);
        for (var i = 1; i < _points.Count; i++)
        {
            var (from, to) = (_screenPoints[^1], camera.ToScreen(_points[i]));
            var segment = to - from;
            var bends = IsZigzag ? Math.Min(24, (int)(segment.Length() / BendSpacing)) : 0;
            for (var bend = 1; bend <= bends; bend++)
            {
                var offset = Vector2.Normalize(new Vector2(-segment.Y, segment.X)) * (BendOffset * (2 * RandomSource.Noise(flicker, i * 31 + bend) - 1));
                _screenPoints.Add(from + segment * (bend / (bends + 1f)) + offset);
            }
            _screenPoints.Add(to);
        }
    }

    private void DrawLayer(ScenePainter painter, float width, SKColor color)
    {
        color = ScenePainter.Fade(color, Opacity);
        for (var i = 1; i < _screenPoints.Count; i++)
        {
            var (from, to) = (_screenPoints[i - 1], _screenPoints[i]);
            // Segments overlap, so that bends have no gaps.
            var overlap = _screenPoints.Count > 2 && to != from ? Vector2.Normalize(to - from) * (width * 0.3f) : default;
            painter.AddRibbon(from - overlap, to + overlap, width, width, color, color);
        }
    }

    /// <summary>Bright segments that run outwards.</summary>
    private void DrawSheens(ScenePainter painter, float width)
    {
        var direction = _points[^1] - _points[0];
        var length = direction.Length();
        if (length < SheenGap)
            return;
        direction /= length;
        var color = ScenePainter.Fade(Hot.WithAlpha(190), Opacity);
        var transparent = color.WithAlpha(0);
        var start = (float)(World.Time * SheenSpeed % SheenGap);
        for (var i = 0; i < MaxSheens && start + i * SheenGap < length; i++)
        {
            var head = start + i * SheenGap;
            painter.AddRibbon(
                painter.Camera.ToScreen(_points[0] + direction * Math.Max(0, head - SheenLength)),
                painter.Camera.ToScreen(_points[0] + direction * head),
                0.3f * width, width, transparent, color);
        }
    }
}
