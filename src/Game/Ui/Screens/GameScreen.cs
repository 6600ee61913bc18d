namespace Quorvane.Ui;

/// <summary>A panel or popup. It is built when it is first opened, and from then on only shown and hidden.</summary>
public abstract class GameScreen : Node
{
    protected GameScreen()
    {
        this.Named(GetType().Name).Filling();
        IsVisible = false;
    }

    /// <summary>What was built, without what surrounds it.</summary>
    protected Node? Face { get; private set; }

    public bool IsOpen => IsVisible && !IsInert;

    /// <summary>Turns to one of the screen's own places, such as a tab.</summary>
    public virtual void GoTo(ViewLocale place)
    {
    }

    /// <summary>The view, with its controls under the names that others use.</summary>
    protected abstract Node Build();

    /// <summary>Comes before each showing: what must not be carried over from the last time begins anew here.</summary>
    protected virtual void Opening() { }

    /// <summary>Comes after each hiding.</summary>
    protected virtual void Closed() { }

    internal virtual void Open()
    {
        // One that is still fading out, or is opened once more, begins anew.
        (IsVisible, IsInert, Opacity) = (false, false, 1);
        if (Face is null)
            Add(Face = Build());
        Opening();
        IsVisible = true;
    }

    internal virtual void Hide()
    {
        if (!IsOpen)
            return;
        IsVisible = false;
        Closed();
    }
}
