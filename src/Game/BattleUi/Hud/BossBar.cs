using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A boss's health in lines: the next one shows behind the current one, and a shield over both.</summary>
internal sealed class BossBar(BossLines lines) : Node
{
    private const float Inset = 5;
    private const float ShieldHeight = 18;

    private static SKColor ColorOf(int line) => Palette.EnemyHp[line % Palette.EnemyHp.Count];

    protected override void Draw(Painter painter)
    {
        painter.Draw("bar_back", new SKRect(0, 0, Width, Height), SKColors.White);
        var height = Height - 2 * Inset;
        if (lines.RemainingLines > 1)
            Fill(painter, 1, height, ColorOf(lines.BeatenLines + 1));
        Fill(painter, lines.LagShare, height, Palette.Cream.WithAlpha(150));
        Fill(painter, lines.FrontShare, height, ColorOf(lines.BeatenLines));
        Fill(painter, lines.ShieldShare, ShieldHeight, Palette.Shield);
    }

    /// <summary>From the left, along the lower edge.</summary>
    private void Fill(Painter painter, float share, float height, SKColor color)
    {
        if (share > 0)
            painter.Draw("bar_fill", SKRect.Create(Inset, Height - Inset - height, Math.Max(height, (Width - 2 * Inset) * Math.Min(1, share)), height), color);
    }
}
