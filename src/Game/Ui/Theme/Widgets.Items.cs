using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>What many screens have in common: items by tier, amounts, tabs.</summary>
public static partial class Widgets
{
    /// <summary>An item's square with the color and ornaments of its tier; children are drawn on top.</summary>
    public static Node TierCell(float size, Func<Tier> tier, Func<string?> icon, float iconScale = 0.66f)
    {
        // The art is 128 wide with a square of 100 in it: ornaments reach over the edge.
        var rim = -0.14f * size;
        return Group(
            new Image("cell_base").Filling(rim).Tinted(() => Palette.Of(tier())),
            new Image().Filling(rim).Bound(tier, static (frame, tier) => frame.Sprite = tier == Tier.None ? "ItemFrame_D" : "ItemFrame_" + tier),
            Icon(icon, size * iconScale).Centered(0, -0.02f * size)).Sized(size, size);
    }

    /// <summary>The amount in the lower right corner of such a square; empty for none.</summary>
    public static Label CellAmount(string name, Func<string> amount)
    {
        const float height = 38;
        const float overhang = 14;
        var label = Label(name, amount).Styled(TextStyles.Small.Outlined()).Sized(28).Right().Filling(-8, 0, 8, 0);
        // Hardly wider than the cell, so that long amounts shrink in small ones.
        (label.AnchorMin, label.Size, label.Position) = (new Vector2(0, 1), new Vector2(overhang, height), new Vector2(-8 - overhang, -height - 2));
        return label;
    }

    /// <summary>A currency with its amount, and a plus where more can be had.</summary>
    public static UIButton CurrencyPill(string name, string icon, Func<string> amount, Action? getMore = null) =>
        Touchable(name, getMore ?? (() => { }),
            FrameArt("pill").Ordered(-2),
            Icon(icon, 66).Pinned(0, 0.5f, -7),
            Label("txtAmount", amount).Sized(28).Filling(62, 0, getMore is null ? 20 : 50, 0),
            getMore is null ? null : Group(new Box(Palette.ProgressCool, 12).Filling(), Icon("ui_plus", 26).Centered()).Sized(36, 36).Pinned(1, 0.5f, 10))
        .Sized(204, 56);

    /// <summary>A small card with an icon and its name below, as on both sides of the lobby.</summary>
    public static UIButton MenuCard(string name, Action press, string icon, Func<string> text) =>
        Touchable(name, press,
            FrameArt("card").Ordered(-2).Faded(0.94f),
            Icon(icon, 78).Pinned(0.5f, 0, 0, 9),
            Label("txtName", text).Styled(TextStyles.Small.Outlined()).Wide(138).Pinned(0.5f, 1, 0, -10))
        .Sized(112, 112);

    /// <summary>A number with its icon in a well.</summary>
    public static Flow Figure(string name, string icon, Func<string> value) =>
        Row(Icon(icon, 44), Label(name, value).Sharing()).Padded(16, 4).OnWell().High(60);

    /// <summary>A word in a rounded rim, such as a skill's element.</summary>
    public static Flow Tag(Func<string> text, Func<SKColor> color) =>
        Row(Label(text).Sized(25).Colored(color)).Padded(18, 0).High(42)
            .With(new Box(Palette.Well, 21) { Border = 3 }.Filling().Ordered(-1).Bound(color, static (box, color) => box.BorderColor = color));

    /// <summary>A tab, saffron while selected.</summary>
    /// <param name="icon">Shown above the name, which is then smaller.</param>
    public static UIButton Tab(string name, Action press, Func<string> text, Func<bool> isSelected, string? icon = null)
    {
        var title = Label("txtName", text).Sized(icon is null ? 34 : 24).Bound(isSelected, static (label, selected) =>
        {
            label.Color = selected ? null : Palette.Muted;
            label.Style = label.Style with { Outline = selected ? TextStyles.Button.Outline : 0 };
        });
        return Touchable(name, press, TabFrame(isSelected), icon is null ? title : Column(Icon(icon, 58), title).Spaced(-2))
            .Padded(icon is null ? 18 : 6, 0).High(92);
    }

    /// <summary>The background of a tab.</summary>
    public static Image TabFrame(Func<bool> isSelected) =>
        new Image().Filling().Ordered(-2).Bound(isSelected, static (frame, selected) => frame.Sprite = selected ? "tab_on" : "tab_off");
}
