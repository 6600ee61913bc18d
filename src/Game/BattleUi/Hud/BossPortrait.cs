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
        outline.AddPoly([new(0, 0), new(Width, 0), new(Width, Height * 0.62f), new(Width / 2, Height * 0.98f), new(0, Height * 0.62f)], true);
        using var window = outline.Detach();
        painter.Clip(window);
        // The drawing stands on its feet: only its upper half is in the window.
        painter.Draw(name, SKRect.Create(-0.25f * Width, 0, 1.5f * Width, 1.5f * Width), SKColors.White);
    }
}
