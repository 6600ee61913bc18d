using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A fighter's head and shoulders, cut off below by the tip of the diamond that it looks out of.</summary>
internal sealed class BossPortrait(Func<string> sprite) : Node
{
    protected override void Draw(Painter painter)
    {
        if (sprite() is not { Length: > 0 } name)
            return;
        using var outline = new SKPathBuilder();
        // Feathers and wings may reach beyond its sides, so the edges of the tip run on as far as the drawing does.
        outline.AddPoly([new(-0.25f * Width, 0), new(1.25f * Width, 0), new(1.25f * Width, Height * 0.44f), new(Width / 2, Height * 0.98f), new(-0.25f * Width, Height * 0.44f)], true);
        using var window = outline.Detach();
        painter.Clip(window);
        // The drawing stands on its feet: only its upper half is in the window.
        painter.Draw(name, SKRect.Create(-0.25f * Width, 0, 1.5f * Width, 1.5f * Width), SKColors.White);
    }
}
