using System.Numerics;
using Engine.Text;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Short texts that pop up in the world, rise and fade: damage, gains, the outcome of a hit.</summary>
public sealed class FloatingTexts : View
{
    private const int MaxTexts = 128;
    private const float Lifetime = 0.6f;
    private const float PopTime = 0.12f;
    private const float FadeTime = 0.2f;
    private const float Rise = 70;
    private const float BaseSize = 34;
    private const string StarSprite = "crit";

    /// <summary>Within this many world units, a word isn't repeated.</summary>
    private const float MinRepeatDistance = 5;

    /// <summary>Older texts are about to fade, and new ones may cover them.</summary>
    private const float ReadableTime = 0.35f;

    private const float LineHeight = 38;
    private const float LetterWidth = 20;

    /// <summary>Any higher, nobody could tell whom a text is about.</summary>
    private const float MaxLift = 130;

    private readonly Item[] _items = new Item[MaxTexts];
    private readonly QuadBatch _batch = new();
    private GlyphSheet? _letters;
    private SpriteSlot _star;
    private int _next;

    public FloatingTexts() => Order = 1000;

    /// <summary>The fonts of the player's language; without them nothing is shown.</summary>
    public FontSet? Fonts { get; set; }

    /// <summary>
    /// Adds a text above recent ones at that position; if that is too high, it isn't shown. When all slots are taken, the oldest
    /// text goes. A text with a star is always shown, and starts larger.
    /// </summary>
    /// <param name="camera">Tells where texts would overlap.</param>
    public void Show(Camera camera, string text, Vector3 position, float size, SKColor color, SKColor? starColor = null)
    {
        var screenPoint = camera.ToScreen(position);
        var lift = FindLift(screenPoint, text.Length * size);
        if (lift > MaxLift && starColor is null)
            return;
        _items[_next] = new Item(text, position, size, color, starColor ?? default, World.Time, screenPoint, Math.Min(lift, MaxLift));
        _next = (_next + 1) % MaxTexts;
    }

    /// <summary>Whether the same text can still be read close by, so that another one would only cover it.</summary>
    public bool IsShownNearby(string text, Vector3 position)
    {
        foreach (ref var item in _items.AsSpan())
        {
            if (item.Text == text && item.AgeAt(World.Time) is not null
                && Vector3.DistanceSquared(item.Position, position) < MinRepeatDistance * MinRepeatDistance)
                return true;
        }
        return false;
    }

    public void Clear() => Array.Clear(_items);

    internal override void Draw(ScenePainter painter)
    {
        if (Fonts is null || Prepare(Fonts) is not { } letters)
            return;
        painter.Flush();
        var star = _star.Get(painter.Sprites, StarSprite)!;
        for (var pass = 0; pass < 2; pass++)
        {
            for (var i = 0; i < MaxTexts; i++)
            {
                var item = _items[(_next + i) % MaxTexts];
                if (item.AgeAt(World.Time) is not { } age || (pass == 0 && item.StarColor.Alpha == 0))
                    continue;
                var scale = item.Size * BaseSize / GlyphSheet.FontSize * Pop(age, item.StarColor.Alpha > 0 ? 1.6f : 0.6f);
                var opacity = Math.Clamp((Lifetime - age) / FadeTime, 0, 1) * Opacity;
                var middle = painter.Camera.ToScreen(item.Position) - new Vector2(0, item.Lift + RiseAt(age));
                var halfWidth = letters.WidthOf(item.Text) / 2;
                if (pass == 0)
                    _batch.Add(painter.Canvas, star, MatrixAt(middle, scale, -halfWidth - 24), ScenePainter.Fade(item.StarColor, opacity));
                else
                    letters.Add(_batch, painter.Canvas, item.Text, MatrixAt(middle, scale, -halfWidth), ScenePainter.Fade(item.Color, opacity));
            }
        }
        _batch.Flush(painter.Canvas);
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        Clear();
    }

    protected override void Destroyed()
    {
        _letters?.Dispose();
        _batch.Dispose();
    }

    /// <summary>The page that holds every visible glyph; null when no text is shown.</summary>
    private GlyphSheet? Prepare(FontSet fonts)
    {
        if (_letters?.Fonts != fonts)
        {
            _letters?.Dispose();
            _letters = new GlyphSheet(fonts);
        }
        var (hasText, isChanged) = PrepareAll(_letters);
        if (isChanged)
        {
            // If the page was full, it has started over, and lacks letters of earlier texts.
            PrepareAll(_letters);
            _batch.ReleasePages();
        }
        return hasText ? _letters : null;
    }

    private (bool HasText, bool IsChanged) PrepareAll(GlyphSheet letters)
    {
        var (hasText, isChanged) = (false, false);
        foreach (ref var item in _items.AsSpan())
        {
            if (item.AgeAt(World.Time) is null)
                continue;
            hasText = true;
            isChanged |= letters.Prepare(item.Text);
        }
        return (hasText, isChanged);
    }

    private static Matrix3x2 MatrixAt(Vector2 middle, float scale, float shift) => new(scale, 0, 0, scale, middle.X + shift * scale, middle.Y);

    /// <summary>From the start scale to slightly too large, then to 1.</summary>
    private static float Pop(float age, float start)
    {
        var progress = age / PopTime;
        return progress < 0.6f ? float.Lerp(start, 1.15f, progress / 0.6f) : float.Lerp(1.15f, 1, Math.Min(1, (progress - 0.6f) / 0.4f));
    }

    private static float RiseAt(float age)
    {
        var remaining = 1 - age / Lifetime;
        return Rise * (1 - remaining * remaining * remaining);
    }

    /// <summary>How far above its position a text must start so that it never covers a readable one, even while rising.</summary>
    private float FindLift(Vector2 screenPoint, float scaledLength)
    {
        var lift = 0f;
        for (var back = 1; back <= MaxTexts && lift <= MaxLift; back++)
        {
            ref var older = ref _items[(_next - back + MaxTexts) % MaxTexts];
            if (older.AgeAt(World.Time) is not { } age || age >= ReadableTime)
                break;
            // The older text is ahead now, but both rise equally far in the end.
            var endLift = older.Lift + screenPoint.Y - older.ScreenPoint.Y;
            var currentLift = endLift + RiseAt(age);
            if (MathF.Abs(screenPoint.X - older.ScreenPoint.X) >= (scaledLength + older.Text.Length * older.Size) / 2 * LetterWidth
                || endLift - LineHeight >= lift || currentLift + LineHeight <= lift)
                continue;
            (lift, back) = (currentLift + LineHeight, 0);
        }
        return lift;
    }

    /// <param name="ScreenPoint">Where its position lies on the screen.</param>
    /// <param name="Lift">How far above that it begins.</param>
    private readonly record struct Item(
        string Text, Vector3 Position, float Size, SKColor Color, SKColor StarColor, double Start, Vector2 ScreenPoint, float Lift)
    {
        public float? AgeAt(double time) => Text is not null && time - Start < Lifetime ? (float)(time - Start) : null;
    }
}
