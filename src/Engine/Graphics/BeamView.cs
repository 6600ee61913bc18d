using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A pulsing beam through world points: dark rim, colour and hot core, with sheens running along it. A broken one flickers like lightning.</summary>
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
    private const float Bend = 44;

    private const float Stray = 15;
    private const float FlickersPerSecond = 22;

    private readonly List<Vector3> _points = [];
    private readonly List<Vector2> _way = [];
    private SpriteSlot _flare;

    /// <summary>World units.</summary>
    public float Width { get; set; } = 1;

    public SKColor Deep { get; set; }
    public SKColor Main { get; set; }
    public SKColor Hot { get; set; }

    /// <summary>The sprite of a flare that spins at the beam's start; empty for none.</summary>
    public string Flare { get; set; } = "";

    /// <summary>Zigzags, with bends that keep changing.</summary>
    public bool IsBroken { get; init; }

    internal override Vector3 Place => _points.Count > 0 ? _points[0] : base.Place;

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
        FindWay(painter.Camera);
        // Only thin lightning glows: around a broad beam, a glow would cost too many pixels.
        if (IsBroken)
            DrawLayer(painter, 1.7f * width, Main.WithAlpha(70));
        DrawLayer(painter, width, Deep);
        DrawLayer(painter, 0.76f * width, Main);
        if (!IsBroken)
            DrawSheens(painter, 0.76f * width);
        DrawLayer(painter, 0.4f * width, Hot);
        DrawLayer(painter, 0.16f * width, SKColors.White);
        if (_flare.Get(painter.Sprites, Flare) is { } flare)
            painter.Add(flare, Matrix3x2.CreateRotation((float)(World.Time * 5 % MathF.Tau)) * Matrix3x2.CreateScale(1.6f * width / flare.Size.X)
                * Matrix3x2.CreateTranslation(_way[0]), ScenePainter.Fade(SKColors.White, Opacity));
    }

    private void FindWay(Camera camera)
    {
        _way.Clear();
        _way.Add(camera.ToScreen(_points[0]));
        var flicker = (int)(World.Time * FlickersPerSecond);
        for (var i = 1; i < _points.Count; i++)
        {
            var (from, to) = (_way[^1], camera.ToScreen(_points[i]));
            var way = to - from;
            var bends = IsBroken ? Math.Min(24, (int)(way.Length() / Bend)) : 0;
            for (var bend = 1; bend <= bends; bend++)
            {
                var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * (Stray * Noise(flicker, i * 31 + bend));
                _way.Add(from + way * (bend / (bends + 1f)) + side);
            }
            _way.Add(to);
        }
    }

    private void DrawLayer(ScenePainter painter, float width, SKColor colour)
    {
        colour = ScenePainter.Fade(colour, Opacity);
        for (var i = 1; i < _way.Count; i++)
        {
            var (from, to) = (_way[i - 1], _way[i]);
            // Segments overlap, so that bends have no gaps.
            var beyond = _way.Count > 2 && to != from ? Vector2.Normalize(to - from) * (width * 0.3f) : default;
            painter.AddRibbon(from - beyond, to + beyond, width, width, colour, colour);
        }
    }

    /// <summary>Bright segments that run outwards.</summary>
    private void DrawSheens(ScenePainter painter, float width)
    {
        var way = _points[^1] - _points[0];
        var length = way.Length();
        if (length < SheenGap)
            return;
        way /= length;
        var colour = ScenePainter.Fade(Hot.WithAlpha(190), Opacity);
        var clear = colour.WithAlpha(0);
        var start = (float)(World.Time * SheenSpeed % SheenGap);
        for (var i = 0; i < MaxSheens && start + i * SheenGap < length; i++)
        {
            var head = start + i * SheenGap;
            painter.AddRibbon(painter.Camera.ToScreen(_points[0] + way * Math.Max(0, head - SheenLength)), painter.Camera.ToScreen(_points[0] + way * head),
                0.3f * width, width, clear, colour);
        }
    }

    /// <summary>Deterministic noise from -1 to 1.</summary>
    private static float Noise(int a, int b)
    {
        var mixed = unchecked((uint)(a * 374761393 + b * 668265263));
        mixed = unchecked((mixed ^ (mixed >> 13)) * 1274126177);
        return (mixed >> 8) / (float)(1 << 23) - 1;
    }
}
