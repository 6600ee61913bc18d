using SkiaSharp;

namespace Quorvane.Ui;

public static partial class Widgets
{
    /// <summary>The width inside a popup's frame.</summary>
    public const float InnerWidth = PopupWidth - 2 * PopupPadding;

    private const float PopupWidth = 920;
    private const float PopupPadding = 48;

    /// <summary>The frame of a popup: a panel in the middle of the screen, with a title ribbon and its contents in a column.</summary>
    public static Flow Frame(Func<string> title, params ReadOnlySpan<Node?> children) => Frame(Ribbon(title), children);

    public static Flow Frame(Node ribbon, params ReadOnlySpan<Node?> children) =>
        Column(children).Spaced(24).Padded(PopupPadding, 92, PopupPadding, 48).OnPanel().Wide(PopupWidth).Centered().BlockingTouch()
            .With(ribbon.Pinned(0.5f, 0, 0, -52).BlockingTouch());

    public static Node Ribbon(Func<string> title, string frame = "ribbon") =>
        Group(FrameArt(frame), Label("txtTitle", title).Styled(TextStyles.Title).ShrinkingTo(0.5f).Filling(84, 0, 84, 20)).Sized(740, 116);

    /// <summary>The button in the corner of a popup.</summary>
    public static UIButton CloseButton(Action close) =>
        Button("btnClose", close, Icon("ui_close", 44)).Neutral().As(KeyRole.Back).Sized(84, 84).Pinned(1, 0, -10, -34);

    /// <summary>Puts a popup's or bar's panel behind something.</summary>
    public static T OnPanel<T>(this T node) where T : Node
    {
        node.Add(new Image("panel") { HasOpaqueCenter = true }.Filling().Ordered(-1));
        return node;
    }

    /// <summary>Rows and groups within a panel.</summary>
    public static T OnCard<T>(this T node) where T : Node => node.OnFrame("card");

    /// <summary>Lists and numbers within a panel.</summary>
    public static T OnWell<T>(this T node) where T : Node => node.OnFrame("well");

    public static T OnPill<T>(this T node) where T : Node => node.OnFrame("pill");

    /// <summary>A card to choose, in a color that says how good it is.</summary>
    public static T OnChoice<T>(this T node, Func<SKColor> color) where T : Node
    {
        node.Add(FrameArt("choice_body").Ordered(-1), FrameArt("choice_card").Tinted(color).Ordered(-1));
        return node;
    }

    public static T OnFrame<T>(this T node, string frame) where T : Node
    {
        node.Add(FrameArt(frame).Ordered(-1));
        return node;
    }
}
