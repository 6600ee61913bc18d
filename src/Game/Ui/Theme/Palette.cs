using Engine.Text;
using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>The colors that mean the same on every screen.</summary>
public static class Palette
{
    public static readonly SKColor Ink = TextStyle.Ink;
    public static readonly SKColor Well = new(0xFF14283C);
    public static readonly SKColor Panel = new(0xFF1F3A52);
    public static readonly SKColor Raised = new(0xFF2A4D6A);
    public static readonly SKColor Rim = new(0xFF4B7796);

    /// <summary>Darkens what lies behind popups.</summary>
    public static readonly SKColor Scrim = new(0xD00B1626);

    public static readonly SKColor Cream = new(0xFFFFF4DF);
    public static readonly SKColor Muted = new(0xFFA9C4D4);

    /// <summary>Numbers that matter.</summary>
    public static readonly SKColor Value = new(0xFFFFDA50);

    /// <summary>The sides of saffron text.</summary>
    public static readonly SKColor Rust = new(0xFFC4631A);

    public static readonly SKColor Heading = new(0xFFFFC556);
    public static readonly SKColor Good = new(0xFF7CF08A);
    public static readonly SKColor Bad = new(0xFFFF7A6B);

    public static readonly SKColor Hp = new(0xFF5BD66B);
    public static readonly SKColor Shield = new(0xFFC2F5FF);
    public static readonly SKColor Experience = new(0xFF58B7F0);
    public static readonly SKColor Ultimate = new(0xFFFFC800);
    public static readonly SKColor Progress = new(0xFFFFB938);
    public static readonly SKColor ProgressCool = new(0xFF43BEB9);

    /// <summary>A boss has several bars on top of each other; each takes the next color.</summary>
    public static readonly IReadOnlyList<SKColor> EnemyHp = [new(0xFFFF5A4D), new(0xFFFFB938), new(0xFF43BEB9), new(0xFF58B7F0), new(0xFFB584D6)];

    private static readonly SKColor[] MineTileColors = [new(0xFFB57F45), new(0xFF94A3B0), new(0xFF453A5E), new(0xFF8E4FCB)];

    private static readonly SKColor[] TierColors = [.. Enum.GetValues<Tier>().Where(static tier => tier != Tier.None).Select(TierExtensions.GetColor)];

    private static readonly SKColor[] TierTextColors = [.. TierColors.Select(static (_, tier) => TierExtensions.ParseColor(((Tier)tier).GetTextColor()))];

    /// <summary>The stone of a closed tile in the mine.</summary>
    public static SKColor Of(MineTileType stone) => MineTileColors[(int)stone];

    public static SKColor Of(Tier tier) => tier == Tier.None ? Muted : TierColors[(int)tier];

    /// <summary>For text; frames use the full color.</summary>
    public static SKColor TextOf(Tier tier) => tier == Tier.None ? Muted : TierTextColors[(int)tier];
}
