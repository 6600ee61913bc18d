namespace Quorvane.Ui;

public enum ButtonKind { Secondary, Primary, Neutral, Danger, Bare }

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

    private string FrameArt => !IsEnabled ? "button_disabled" : Kind switch
    {
        ButtonKind.Primary => "button_primary",
        ButtonKind.Neutral => "button_neutral",
        ButtonKind.Danger => "button_danger",
        _ => "button_secondary",
    };

    protected override void OnRefresh()
    {
        if (Kind == ButtonKind.Bare || _isDimmed == !IsEnabled)
            return;
        _isDimmed = !IsEnabled;
        foreach (var child in Children)
        {
            if (!child.IsFloating)
                child.Opacity = _isDimmed ? 0.6f : 1;
        }
    }
}
