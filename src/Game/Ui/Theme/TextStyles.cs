using Engine.Text;

namespace Quorvane.Ui;

/// <summary>The few sizes and weights in which texts are set.</summary>
public static class TextStyles
{
    private const float Outline = 0.22f;

    /// <summary>The largest text, such as the start button's.</summary>
    public static readonly TextStyle Display = new(88, Palette.Cream, Outline: 0.16f);

    public static readonly TextStyle Title = new(58, Palette.Cream, Outline: 0.18f);
    public static readonly TextStyle Name = new(46, Palette.Cream, Outline: Outline);
    public static readonly TextStyle Button = new(36, Palette.Cream, Outline: Outline) { LineHeight = 1.12f };

    /// <summary>Words on a panel.</summary>
    public static readonly TextStyle Label = new(30, Palette.Cream);

    /// <summary>The smallest text there is.</summary>
    public static readonly TextStyle Small = new(24, Palette.Cream);

    /// <summary>Running text.</summary>
    public static readonly TextStyle Description = new(32, Palette.Cream, IsHeavy: false);

    public static TextStyle Outlined(this TextStyle style) => style with { Outline = Outline };

    public static FontSet FontsFor(LanguageCode language) => new(language switch
    {
        LanguageCode.Kr => HanForms.Korean,
        LanguageCode.Zhs => HanForms.Simplified,
        LanguageCode.Zht => HanForms.Traditional,
        _ => HanForms.Japanese,
    });
}
