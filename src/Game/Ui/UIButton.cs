using Engine.Graphics;

namespace Quorvane.Ui;

public enum ButtonKind { Secondary, Primary, Neutral, Danger, Bare }

/// <summary>The one button of every screen. What is added to it lies side by side in its middle.</summary>
public class UIButton : Button
{
    private const float Lip = 10;

    public UIButton(Action press, ButtonKind kind = ButtonKind.Secondary) : base(press)
    {
        Kind = kind;
        if (kind == ButtonKind.Bare)
            return;
        Gap = 8;
        Padding = new Insets(20, 6, 20, 6 + Lip);
        Size = new Vector2(Auto, 108);
        Add(new Image().Filling().Ordered(-2).Bound(() => FrameArt, static (image, sprite) => image.Sprite = sprite));
        Bind(() => IsEnabled, Dim);
    }

    public ButtonKind Kind { get; set; }

    private string FrameArt => !IsEnabled ? "button_disabled" : Kind switch
    {
        ButtonKind.Primary => "button_primary",
        ButtonKind.Neutral => "button_neutral",
        ButtonKind.Danger => "button_danger",
        _ => "button_secondary",
    };

    private void Dim(bool isEnabled)
    {
        foreach (var child in Children)
        {
            if (!child.IsFloating)
                child.Opacity = isEnabled ? 1 : 0.6f;
        }
    }
}
