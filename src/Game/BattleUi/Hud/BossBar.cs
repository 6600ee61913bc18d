using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>Shows a boss's lines: the next one lies behind the one that is being beaten down.</summary>
internal sealed class BossBar(BossLines lines) : Node
{
    private const float Inset = 5;

    private static SKColor ColourOf(int line) => Palette.EnemyHp[line % Palette.EnemyHp.Count];

    protected override void Draw(Painter painter)
    {
        painter.Draw("bar_back", new SKRect(0, 0, Width, Height), SKColors.White);
        if (lines.Shield > 0)
        {
            Fill(painter, lines.Front + lines.Shield, Palette.Shield);
        }
        else
        {
            if (lines.Left > 1)
                Fill(painter, 1, ColourOf(lines.Beaten + 1));
            Fill(painter, lines.Lag, Palette.Cream.WithAlpha(150));
        }
        Fill(painter, lines.Front, ColourOf(lines.Beaten));
    }

    private void Fill(Painter painter, float part, SKColor colour)
    {
        if (part <= 0)
            return;
        var height = Height - 2 * Inset;
        painter.Draw("bar_fill", SKRect.Create(Inset, Inset, Math.Max(height, (Width - 2 * Inset) * Math.Min(1, part)), height), colour);
    }
}
