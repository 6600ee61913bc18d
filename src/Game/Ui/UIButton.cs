namespace Quorvane.Ui;

public enum ButtonKind
{
    Secondary,
    Primary,
    Neutral,
    Danger,

    /// <summary>Looks as if it were disabled, but says why when it is pressed.</summary>
    NotYet,

    Bare,
}

/// <summary>
/// What the keys take a button for. Escape presses a way back, at last the way home; a number presses a card. Return presses the one saffron
/// button, or the first of several gifts, but no switch, which is saffron while it is on; where there is none, it presses a way on.
/// </summary>
public enum KeyRole { None, Back, Next, Home, Card, Gift, Switch }

/// <summary>The one button of every screen. What is added to it lies side by side in its middle.</summary>
public class UIButton : Button
{
    private const float Lip = 10;

    private bool _isDimmed;

    public UIButton(Action press, ButtonKind kind = ButtonKind.Secondary) : base(press)
    {
        Kind = kind;
        if (kind == ButtonKind.Bare)
            return;
        Gap = 8;
        Padding = new Insets(20, 6, 20, 6 + Lip);
        Size = new Vector2(Auto, 108);
        Add(new Image().Filling().Ordered(-2).Bound(() => FrameArt, static (image, sprite) => image.Sprite = sprite));
    }

    public ButtonKind Kind { get; set; }

    public KeyRole Role { get; set; }

    /// <summary>Does nothing but tell about itself, so it may be pressed by a click that closes what lay over it.</summary>
    public bool OnlyExplains { get; set; }

    private bool IsOff => !IsEnabled || Kind is ButtonKind.NotYet;

    private string FrameArt => IsOff ? "button_disabled" : Kind switch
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
