using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>The building blocks of screens. Names identify controls; texts and numbers are given as functions, which are read again each frame.</summary>
public static partial class Widgets
{
    /// <summary>From this size on, icons use a finer drawing.</summary>
    private const float LargeIcon = 200;

    /// <summary>Things placed by hand with <see cref="NodeExtensions"/>.</summary>
    public static Node Group(params ReadOnlySpan<Node?> children) => new Node().With(children);

    public static Flow Row(params ReadOnlySpan<Node?> children) => new Flow(isRow: true).With(children);

    public static Flow Column(params ReadOnlySpan<Node?> children) => new Flow(isRow: false).With(children);

    /// <summary>Columns of equal width; 0 puts as many things side by side as fit.</summary>
    public static Tiles Tiles(int columns, params ReadOnlySpan<Node?> children) => new Tiles(columns).With(children);

    public static Scroll Scroll(string name, Node content) => new Scroll(content).Named(name);

    /// <summary>A scrolling list of equal cells. Only what is in view exists, so it may be as long as it likes.</summary>
    public static Scroll List<T>(string name, Func<IReadOnlyList<T>> items, float cellWidth, float cellHeight, Func<Func<T>, Node> makeCell) =>
        new Scroll(Cells(items, cellWidth, cellHeight, makeCell)).Named(name);

    /// <summary>Just the cells of such a list, to put on a <see cref="Engine.Interface.Scroll"/> together with other things.</summary>
    public static RecycledGrid Cells<T>(Func<IReadOnlyList<T>> items, float cellWidth, float cellHeight, Func<Func<T>, Node> makeCell) =>
        new(new Vector2(cellWidth, cellHeight), () => items().Count, slot => makeCell(() => items()[slot.Index]));

    /// <summary>One child for each entry of a short list, created when first needed. The entry is a function, as it may change.</summary>
    public static TNode Each<TNode, T>(this TNode node, Func<IReadOnlyList<T>> items, Func<Func<T>, Node> make) where TNode : Node
    {
        var createdCount = 0;
        return node.Bound(() => items().Count, (node, count) =>
        {
            for (; createdCount < count; createdCount++)
            {
                var index = createdCount;
                var child = make(() => items()[index]);
                var condition = child.VisibleWhile;
                node.Add(child.ShownWhile(() => index < items().Count && condition?.Invoke() != false));
            }
        });
    }

    public static Label Label(string name, Func<string> text) =>
        new Label(TextStyles.Label).Named(name).Bound(text, static (label, value) => label.Text = value);

    public static Label Label(Func<string> text) => Label("", text);

    /// <summary>Builds its text only when the value changes. Use a tuple if the text shows several values.</summary>
    public static Label Label<T>(string name, Func<T> value, Func<T, string> format) =>
        new Label(TextStyles.Label).Named(name).Bound(value, (label, changed) => label.Text = format(changed));

    /// <summary>Running text that wraps at the width it is given.</summary>
    public static Label Paragraph(string name, Func<string> text)
    {
        var label = Label(name, text).Styled(TextStyles.Description).Left();
        label.IsParagraph = true;
        return label;
    }

    public static Image Icon(string? sprite, float size) => new Image(sprite ?? "") { IsLarge = size >= LargeIcon }.Sized(size, size);

    public static Image Icon(Func<string?> sprite, float size) =>
        new Image { IsLarge = size >= LargeIcon }.Sized(size, size).Bound(sprite, static (image, value) => image.Sprite = value ?? "");

    /// <summary>A piece of frame art stretched to any size.</summary>
    public static Image FrameArt(string sprite) => new Image(sprite).Filling();

    public static Bar Bar(Func<float> fraction, SKColor color) =>
        new Bar("bar_back", "bar_fill", color).Bound(fraction, static (bar, value) => bar.Value = value);

    /// <summary>The red diamond that says "something to collect here"; it bobs.</summary>
    public static Image Badge(Func<bool> isOn) =>
        Icon("badge", 48).Pinned(1, 0, -14, -14).ShownWhile(isOn)
            .WhenShown(static badge => badge.Animate(1.2f, Easing.Swing, progress => badge.Shift = new Vector2(0, -4 * progress)).Forever());

    /// <summary>Darkens what lies behind and blocks touches.</summary>
    public static Box Scrim() => new Box(Palette.Scrim).Filling().BlockingTouch();
}
