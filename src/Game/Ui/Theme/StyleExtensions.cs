using Engine.Text;
using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>Fluent styling for labels and buttons.</summary>
public static class StyleExtensions
{
    public static T Styled<T>(this T label, TextStyle style) where T : Label
    {
        label.Style = style;
        return label;
    }

    public static T Sized<T>(this T label, float size) where T : Label => label.Styled(label.Style with { Size = size });

    /// <summary>Lets a text shrink further than others, if there is no room for a second line.</summary>
    public static T ShrinkingTo<T>(this T label, float scale) where T : Label
    {
        label.MinScale = scale;
        return label;
    }

    /// <summary>Gives several texts the same size, at which the longest fits the width.</summary>
    /// <param name="row">Contains the labels, which share one name.</param>
    /// <param name="name">That name.</param>
    /// <param name="size">The size at which they usually fit.</param>
    /// <param name="width">Room for each.</param>
    public static T WithEqualTextSize<T>(this T row, string name, float size, float width) where T : Node
    {
        var labels = row.All().OfType<Label>().Where(label => label.Name == name).ToArray();
        return row.Bound(HashTexts, (_, _) =>
        {
            Array.ForEach(labels, label => label.Sized(size));
            var scale = width / labels.Max(static label => label.Measure(float.PositiveInfinity).X);
            // Longer texts wrap instead.
            if (scale is >= Engine.Interface.Label.DefaultMinScale and < 1)
                Array.ForEach(labels, label => label.Sized(size * scale));
        });

        int HashTexts()
        {
            var hash = new HashCode();
            foreach (var label in labels)
                hash.Add(label.Text);
            return hash.ToHashCode();
        }
    }

    /// <summary>Outlines the letters in ink, for texts on scenes, bars and bright colors.</summary>
    public static T Outlined<T>(this T label) where T : Label => label.Styled(label.Style.Outlined());

    /// <summary>Shows typed text literally, without reading markup.</summary>
    public static T WithoutMarkup<T>(this T label) where T : Label
    {
        label.HasMarkup = false;
        return label;
    }

    public static T Colored<T>(this T label, SKColor color) where T : Label
    {
        label.Color = color;
        return label;
    }

    public static T Colored<T>(this T label, Func<SKColor> color) where T : Label =>
        label.Bound(color, static (label, value) => label.Color = value);

    /// <summary>For part of a label's text. If that is built every frame, color its format string once instead.</summary>
    public static string Colored(this string words, SKColor color) => $"<color={color.Hex()}>{words}</color>";

    /// <summary>The color in text markup.</summary>
    public static string Hex(this SKColor color) => $"#{(uint)color & 0xFFFFFF:X6}";

    /// <summary>Red while the condition holds, as when something can't be paid.</summary>
    public static T RedWhile<T>(this T label, Func<bool> condition) where T : Label =>
        label.Bound(condition, static (label, isRed) => label.Color = isRed ? Palette.Bad : null);

    /// <summary>Adds a dark background while the condition holds: red text is lost on a teal or golden button.</summary>
    public static Flow DarkWhile(this Flow price, Func<bool> condition) =>
        price.Bound(condition, static (price, isDark) => price.Padding = isDark ? new Insets(14, 0, 14, 0) : default)
            .With(new Box(Palette.Well, 18).Filling(0, -2, 0, -2).Ordered(-1).ShownWhile(condition));

    public static T Left<T>(this T label) where T : Label => label.Aligned(TextAlign.Left);

    public static T Mid<T>(this T label) where T : Label => label.Aligned(TextAlign.Center);

    public static T Right<T>(this T label) where T : Label => label.Aligned(TextAlign.Right);

    private static T Aligned<T>(this T label, TextAlign align) where T : Label
    {
        label.Align = align;
        return label;
    }

    /// <summary>The main action of a screen.</summary>
    public static UIButton Primary(this UIButton button) => button.OfKind(ButtonKind.Primary);

    /// <summary>The same, but only while the condition holds.</summary>
    public static UIButton PrimaryWhile(this UIButton button, Func<bool> condition, ButtonKind otherwise = ButtonKind.Neutral) =>
        button.Bound(condition, (button, isOn) => button.Kind = isOn ? ButtonKind.Primary : otherwise);

    /// <summary>Tools: information, sorting, pause.</summary>
    public static UIButton Neutral(this UIButton button) => button.OfKind(ButtonKind.Neutral);

    /// <summary>Says why it can't be done yet.</summary>
    public static UIButton NotYet(this UIButton button) => button.OfKind(ButtonKind.NotYet);

    /// <summary>The same until the condition holds. A held button stops silently.</summary>
    public static UIButton NotYetUnless(this UIButton button, Func<bool> condition, Func<string> reason)
    {
        var kind = button.Kind;
        button.MayClick = () =>
        {
            if (condition())
                return true;
            if (!button.IsRepeating)
                UIManager.Instance.PopToastMessage(reason());
            return false;
        };
        return button.Bound(condition, (button, isOn) => button.Kind = isOn ? kind : ButtonKind.NotYet);
    }

    /// <summary>Destroys or leaves something.</summary>
    public static UIButton Danger(this UIButton button) => button.OfKind(ButtonKind.Danger);

    /// <summary>Sets its role for the keys.</summary>
    public static UIButton As(this UIButton button, KeyRole role)
    {
        button.Role = role;
        return button;
    }

    public static UIButton WithIcon(this UIButton button, string sprite, float size = 56)
    {
        button.Add(Widgets.Icon(sprite, size).Ordered(-1));
        return button;
    }

    public static T EnabledWhile<T>(this T button, Func<bool> condition) where T : Button =>
        button.Bound(condition, static (button, value) => button.IsEnabled = value);

    /// <summary>For display only.</summary>
    public static T Disabled<T>(this T button) where T : Button
    {
        button.IsEnabled = false;
        return button;
    }

    public static T Badged<T>(this T node, Func<bool> isOn) where T : Node =>
        node.With(Widgets.Badge(node is Button button ? () => isOn() && button.IsEnabled : isOn));

    /// <summary>Keeps clicking while held, at this interval in seconds.</summary>
    public static T Repeating<T>(this T button, float interval = 0.02f) where T : Button
    {
        button.RepeatInterval = interval;
        return button;
    }

    /// <summary>Accepts one click per half second, so that a double click doesn't buy twice.</summary>
    public static T Guarded<T>(this T button) where T : Button
    {
        button.ClickCooldown = 0.5f;
        return button;
    }

    private static UIButton OfKind(this UIButton button, ButtonKind kind)
    {
        button.Kind = kind;
        return button;
    }
}
