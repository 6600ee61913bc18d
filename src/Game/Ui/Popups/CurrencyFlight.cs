using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>Icons that scatter from a place, wait a moment, and fly to their counter.</summary>
internal sealed class CurrencyFlight : Node
{
    private const float IconSize = 72;
    private const float MoveTime = 0.3f;

    private readonly Action? _onLanded;
    private readonly Action? _onFinished;
    private int _flyingCount;

    public CurrencyFlight(string icon, SKRect from, Node target, int count, bool isSpread, int layer, Action? onLanded, Action? onFinished)
    {
        // When the counter's screen closes, the icons fade with it instead of hanging over the next one.
        this.Filling().Ordered(layer).Bound(() => target.IsShown ? OpacityOf(target) : 0, static (flight, opacity) => flight.Opacity = opacity);
        (_onLanded, _onFinished, _flyingCount) = (onLanded, onFinished, count);
        this.WhenShown(flight =>
        {
            var start = new Vector2(from.MidX, from.MidY);
            for (var i = 0; i < count; i++)
                flight.Launch(Icon(icon, IconSize).CenterAt(start.X, start.Y), start, target, isSpread);
        });
    }

    /// <summary>Includes the screen it lies on, which fades as a whole.</summary>
    private static float OpacityOf(Node? node) => node is null ? 1 : node.Opacity * OpacityOf(node.Parent);

    private void Launch(Image icon, Vector2 start, Node target, bool isSpread)
    {
        Add(icon);
        var random = Tree!.World.Random;
        var scatterPosition = start;
        var delay = 0f;
        if (isSpread)
        {
            var angle = random.Range(0, MathF.Tau);
            scatterPosition += new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * random.Range(50, 300);
            var scatterTime = random.Range(0.5f, 0.7f);
            icon.Animate(scatterTime, Easing.SineOut, progress => icon.Shift = (scatterPosition - start) * progress);
            delay = scatterTime + random.Range(0, 0.3f);
        }
        icon.Animate(MoveTime, Easing.QuadIn, progress => Move(icon, progress, start, scatterPosition, target)).After(delay).Then(() => Land(icon));
    }

    private static void Move(Image icon, float progress, Vector2 start, Vector2 scatterPosition, Node target)
    {
        if (progress <= 0 || !target.IsShown)
            return;
        var targetBounds = target.RectOnCanvas();
        icon.Shift = Vector2.Lerp(scatterPosition, new Vector2(targetBounds.MidX, targetBounds.MidY), progress) - start;
        icon.Scale = new Vector2(float.Lerp(1, 0.7f, progress));
    }

    private void Land(Image icon)
    {
        _onLanded?.Invoke();
        icon.Animate(0.16f, Easing.CubicOut, progress => (icon.Opacity, icon.Scale) = (1 - progress, new Vector2(0.7f + progress))).Then(() =>
        {
            if (--_flyingCount > 0)
                return;
            Parent?.Remove(this);
            _onFinished?.Invoke();
        });
    }
}
