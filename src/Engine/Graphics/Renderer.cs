using System.Runtime.CompilerServices;
using Engine.Scene;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Draws a world as its camera sees it, on a canvas of the reference size.</summary>
public sealed class Renderer(SpriteStore sprites) : IDisposable
{
    private const int CrowdSize = 150;

    private readonly ScenePainter _painter = new(sprites);
    private readonly Backdrop _backdrop = new();
    private View[] _views = new View[512];
    private ulong[] _sortKeys = new ulong[512];

    // Optimized at once: otherwise the JIT recompiles it mid-fight, with every kind of view inlined, for 10 ms.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Draw(SKCanvas canvas, World world, Camera camera)
    {
        var (count, fighterCount) = Sort(world.Views, camera);
        _painter.Begin(canvas, camera, fighterCount > CrowdSize);
        var areShadowsDrawn = false;
        for (var i = _backdrop.Draw(_painter, _views.AsSpan(0, count)); i < count; i++)
        {
            if (!areShadowsDrawn && _views[i] is { LiesOnGround: false, Order: >= 0 })
            {
                areShadowsDrawn = true;
                DrawShadows(i, count);
            }
            _views[i].Draw(_painter);
        }
        _painter.Flush();
        Array.Clear(_views, 0, count);
    }

    public void Dispose()
    {
        _painter.Dispose();
        _backdrop.Dispose();
    }

    /// <summary>All shadows are drawn first, so none darkens another fighter.</summary>
    private void DrawShadows(int from, int to)
    {
        for (var i = from; i < to; i++)
        {
            if (_views[i] is FigureView figure)
                FigurePainter.DrawShadow(_painter, figure);
        }
    }

    private (int Count, int FighterCount) Sort(ViewList views, Camera camera)
    {
        if (_views.Length < views.Count)
            (_views, _sortKeys) = (new View[views.Count * 2], new ulong[views.Count * 2]);
        var (count, fighterCount) = (0, 0);
        for (var i = 0; i < views.Count; i++)
        {
            var view = views[i];
            if (view.Opacity <= 0)
                continue;
            if (view is FigureView)
                fighterCount++;
            _sortKeys[count] = KeyOf(view, camera);
            _views[count++] = view;
        }
        Array.Sort(_sortKeys, _views, 0, count);
        return (count, fighterCount);
    }

    /// <summary>By order, then flat before upright, then farthest first, then the first one shown. Ties would flicker.</summary>
    private static ulong KeyOf(View view, Camera camera)
    {
        var order = (ulong)(view.Order - short.MinValue) << 48;
        var depth = view.LiesOnGround ? 0 : int.MaxValue - (int)(camera.ToCamera(Flat.OnGround(view.WorldPosition)).Z * 1024);
        return order | (ulong)Math.Max(0, depth) << 16 | view.ActivationNumber;
    }
}
