using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A fighter's head and shoulders, clipped at the bottom by the tip of its diamond.</summary>
internal sealed class BossPortrait(Func<string> sprite) : Node
{
    protected override void Draw(Painter painter)
    {
        if (sprite() is not { Length: > 0 } name)
            return;
        using var outline = new SKPathBuilder();
        // Feathers and wings may reach beyond the sides, so the clip is as wide as the drawing.
        outline.AddPoly([
            new(-0.25f * Width, 0), new(1.25f * Width, 0), new(1.25f * Width, Height * 0.44f),
            new(Width / 2, Height * 0.98f), new(-0.25f * Width, Height * 0.44f)], true);
        using var window = outline.Detach();
        painter.Clip(window);
        // The drawing is a full figure; only its upper part shows.
        painter.Draw(name, SKRect.Create(-0.25f * Width, 0, 1.5f * Width, 1.5f * Width), SKColors.White);
    }
}
