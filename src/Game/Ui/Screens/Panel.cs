namespace Quorvane.Ui;

/// <summary>A screen that takes the whole canvas. One is shown at a time; <see cref="UIManager.GoPanel"/> leads to it.</summary>
public abstract class Panel : GameScreen
{
    internal override void Open()
    {
        base.Open();
        if (IsOpen)
            this.SlideIn();
    }
}
