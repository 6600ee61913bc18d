using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Caches the ground and other scenery as one picture while the camera stands still. Copying it is much cheaper than drawing it.</summary>
internal sealed class Backdrop : IDisposable
{
    private readonly SKPaint _copy = new() { BlendMode = SKBlendMode.Src };
    private SKImage? _picture;
    private int _seen;

    /// <summary>Draws the leading scenery views and returns how many there are.</summary>
    public int Draw(ScenePainter painter, ReadOnlySpan<View> views)
    {
        var count = 0;
        while (count < views.Length && views[count].IsScenery)
            count++;
        var scenery = views[..count];
        var place = SKRectI.Ceiling(painter.Canvas.TotalMatrix.MapRect(SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y)), outwards: true);
        var seen = Look(painter, scenery, place);
        (painter.Canvas as ChangeFinder)?.Add(SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y), seen);
        if (seen != _seen)
        {
            Forget();
            _seen = seen;
            DrawAll(painter, scenery);
            return count;
        }
        var canvas = painter.Canvas;
        _picture ??= Paint(painter, scenery, place);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(_picture, place.Left, place.Top, SKSamplingOptions.Default, _copy);
        canvas.Restore();
        return count;
    }

    public void Dispose()
    {
        Forget();
        _copy.Dispose();
    }

    private void Forget()
    {
        _picture?.Dispose();
        _picture = null;
    }

    private static void DrawAll(ScenePainter painter, ReadOnlySpan<View> scenery)
    {
        foreach (var view in scenery)
            view.Draw(painter);
    }

    private static SKImage Paint(ScenePainter painter, ReadOnlySpan<View> scenery, SKRectI place)
    {
        var (canvas, info) = (painter.Canvas, new SKImageInfo(place.Width, place.Height));
        using var picture = canvas.Context is GRContext card ? SKSurface.Create(card, true, info) : SKSurface.Create(info);
        picture.Canvas.SetMatrix(canvas.TotalMatrix.PostConcat(SKMatrix.CreateTranslation(-place.Left, -place.Top)));
        painter.Canvas = picture.Canvas;
        DrawAll(painter, scenery);
        painter.Flush();
        painter.Canvas = canvas;
        // Drawing the surface itself would copy all its pixels each time.
        return picture.Snapshot();
    }

    /// <summary>A hash of all that the picture depends on.</summary>
    private static int Look(ScenePainter painter, ReadOnlySpan<View> scenery, SKRectI place)
    {
        var (look, camera) = (new HashCode(), painter.Camera);
        look.Add(painter.Canvas.Context?.Handle);
        look.Add(painter.Canvas.TotalMatrix);
        look.Add(place);
        look.Add((camera.Object.Position, camera.Object.Yaw, camera.Pitch, camera.Zoom, camera.IsOrthographic));
        foreach (var view in scenery)
            look.Add((view.Picture, view.Opacity));
        return look.ToHashCode();
    }
}
