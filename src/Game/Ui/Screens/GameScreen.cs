namespace Quorvane.Ui;

/// <summary>A panel or popup. It is built when first opened, then only shown and hidden.</summary>
public abstract class GameScreen : Node
{
    protected GameScreen()
    {
        this.Named(GetType().Name).Filling();
        IsVisible = false;
    }

    /// <summary>The node that <see cref="Build"/> returned.</summary>
    protected Node? Content { get; private set; }

    public bool IsOpen => IsVisible && !IsInert;

    /// <summary>Switches to a place within the screen, such as a tab.</summary>
    public virtual void GoTo(ViewLocale locale)
    {
    }

    /// <summary>Creates the view. Other code finds its controls by name.</summary>
    protected abstract Node Build();

    /// <summary>Called before each showing, to reset what must not carry over from the last time.</summary>
    protected virtual void OnOpening() { }

    /// <summary>Called on closing; a popup is still fading out then.</summary>
    protected virtual void OnClosed() { }

    internal virtual void Open()
    {
        // A screen that is still fading out, or already open, starts afresh.
        (IsVisible, IsInert, Opacity) = (false, false, 1);
        if (Content is null)
            Add(Content = Build());
        OnOpening();
        IsVisible = true;
    }

    internal virtual void Hide()
    {
        if (!IsOpen)
            return;
        IsVisible = false;
        OnClosed();
    }
}
