using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Caches the ground and other scenery as one picture while the camera stands still. Copying it is much cheaper than drawing it.</summary>
internal sealed class Backdrop : IDisposable
{
    private readonly SKPaint _copyPaint = new() { BlendMode = SKBlendMode.Src };
    private SKImage? _picture;
    private int _hash;

    /// <summary>Draws the leading scenery views and returns how many there are.</summary>
    public int Draw(ScenePainter painter, ReadOnlySpan<View> views)
    {
        var count = 0;
        while (count < views.Length && views[count].IsScenery)
            count++;
        var scenery = views[..count];
        var bounds = SKRectI.Ceiling(painter.Canvas.TotalMatrix.MapRect(SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y)), outwards: true);
        var hash = HashOf(painter, scenery, bounds);
        (painter.Canvas as ChangeFinder)?.Add(SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y), hash);
        if (hash != _hash)
        {
            DisposePicture();
            _hash = hash;
            DrawAll(painter, scenery);
            return count;
        }
        var canvas = painter.Canvas;
        _picture ??= Paint(painter, scenery, bounds);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(_picture, bounds.Left, bounds.Top, SKSamplingOptions.Default, _copyPaint);
        canvas.Restore();
        return count;
    }

    public void Dispose()
    {
        DisposePicture();
        _copyPaint.Dispose();
    }

    private void DisposePicture()
    {
        _picture?.Dispose();
        _picture = null;
    }

    private static void DrawAll(ScenePainter painter, ReadOnlySpan<View> scenery)
    {
        foreach (var view in scenery)
            view.Draw(painter);
    }

    private static SKImage Paint(ScenePainter painter, ReadOnlySpan<View> scenery, SKRectI bounds)
    {
        var (canvas, info) = (painter.Canvas, new SKImageInfo(bounds.Width, bounds.Height));
        using var surface = canvas.Context is GRContext gpu ? SKSurface.Create(gpu, true, info) : SKSurface.Create(info);
        surface.Canvas.SetMatrix(canvas.TotalMatrix.PostConcat(SKMatrix.CreateTranslation(-bounds.Left, -bounds.Top)));
        painter.Canvas = surface.Canvas;
        DrawAll(painter, scenery);
        painter.Flush();
        painter.Canvas = canvas;
        // Drawing the surface itself would copy all its pixels each time.
        return surface.Snapshot();
    }

    /// <summary>A hash of all that the picture depends on.</summary>
    private static int HashOf(ScenePainter painter, ReadOnlySpan<View> scenery, SKRectI bounds)
    {
        var (hash, camera) = (new HashCode(), painter.Camera);
        hash.Add(painter.Canvas.Context?.Handle);
        hash.Add(painter.Sprites.GpuSheets.Generation);
        hash.Add(painter.Canvas.TotalMatrix);
        hash.Add(bounds);
        hash.Add((camera.Object.Position, camera.Object.Yaw, camera.Pitch, camera.Zoom, camera.IsOrthographic));
        foreach (var view in scenery)
            hash.Add((view.SpriteName, view.Opacity));
        return hash.ToHashCode();
    }
}
