namespace Quorvane.Ui;

public enum ButtonKind
{
    Secondary,
    Primary,
    Neutral,
    Danger,

    /// <summary>Looks disabled, but says why when pressed.</summary>
    NotYet,

    Bare,
}

/// <summary>
/// What the keyboard uses a button for. Escape presses Back, or else Home; a number presses a Card. Return presses the one
/// saffron button or the first of several Gifts, but no Switch (saffron while on); failing that, Next.
/// </summary>
public enum KeyRole { None, Back, Next, Home, Card, Gift, Switch }

/// <summary>The button that every screen uses. Its children are centered side by side.</summary>
public class UIButton : Button
{
    private const float BottomEdge = 10;

    private bool _isDimmed;

    public UIButton(Action press, ButtonKind kind = ButtonKind.Secondary) : base(press)
    {
        Kind = kind;
        if (kind == ButtonKind.Bare)
            return;
        Gap = 8;
        Padding = new Insets(20, 6, 20, 6 + BottomEdge);
        Size = new Vector2(Auto, 108);
        Add(new Image().Filling().Ordered(-2).Bound(() => FrameSprite, static (image, sprite) => image.Sprite = sprite));
    }

    public ButtonKind Kind { get; set; }

    public KeyRole Role { get; set; }

    /// <summary>Only explains itself, so a click that closes a tooltip may press it, too.</summary>
    public bool OnlyExplains { get; set; }

    private bool IsOff => !IsEnabled || Kind is ButtonKind.NotYet;

    private string FrameSprite => IsOff ? "button_disabled" : Kind switch
    {
        ButtonKind.Primary => "button_primary",
        ButtonKind.Neutral => "button_neutral",
        ButtonKind.Danger => "button_danger",
        _ => "button_secondary",
    };

    protected override void OnRefresh()
    {
        if (Kind == ButtonKind.Bare || _isDimmed == IsOff)
            return;
        _isDimmed = IsOff;
        foreach (var child in Children)
        {
            if (!child.IsFloating)
                child.Opacity = _isDimmed ? 0.6f : 1;
        }
    }
}
