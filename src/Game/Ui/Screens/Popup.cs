namespace Quorvane.Ui;

/// <summary>A screen over the others. <see cref="UIManager.Pop(PopupType, bool, bool)"/> opens it, and it closes itself.</summary>
public abstract class Popup : GameScreen
{
    /// <summary>Seconds after opening by itself in which clicks are still meant for what was there before.</summary>
    private const float ClickBlockTime = 0.333f;

    /// <summary>The longest gap in a double click, in seconds. Slower clicks, as on a card, are meant for what the player sees.</summary>
    private const float DoubleClickTime = 0.3f;

    /// <summary>Room for the ribbon above a window, and for its shadow below.</summary>
    private const float MarginAbove = 64;
    private const float MarginBelow = 24;

    private readonly Node _clickBlocker = CreateClickBlocker().Ordered(int.MaxValue);
    private Node? _scrim;
    private Vector2? _centeredPosition;

    /// <summary>Whether a tap outside the popup, or Escape, closes it.</summary>
    protected virtual bool ClosesOutside => true;

    /// <summary>Whether what lies behind is darkened. It is out of reach in any case.</summary>
    protected virtual bool Darkens => true;

    /// <summary>Seconds before it appears; until then it only blocks input. If it was still fading out, it reappears at once.</summary>
    protected virtual float AppearanceDelay => 0;

    /// <summary>Whether it has yet to reveal what the player already owns; the numbers in the bars wait for it.</summary>
    protected internal virtual bool HidesGains => false;

    /// <summary>The items it presents as just received.</summary>
    internal virtual IReadOnlyList<ItemBase> Gains => [];

    /// <summary>Popups on the same layer stack in the order they were opened.</summary>
    protected internal virtual int Layer => Layers.Popups;

    /// <summary>Whether Escape calls <see cref="GoBack"/> instead of pressing a button.</summary>
    internal virtual bool GoesBack => ClosesOutside;

    public void Close() => UIManager.Instance.ClosePopup(this);

    /// <summary>Closes without the sound, as when another screen follows.</summary>
    public void CloseQuietly() => UIManager.Instance.ClosePopup(this, sound: false);

    /// <summary>
    /// Changes what a window shows. The pressed control stays in place and the window doesn't shrink, so that the player's next
    /// click can't miss and land outside.
    /// </summary>
    internal static void KeepInPlace(Node pressed, Action change)
    {
        var ancestor = pressed.Parent;
        while (ancestor is not null and not Popup)
            ancestor = ancestor.Parent;
        if (ancestor is not Popup { IsOpen: true, Content: { } window } popup)
        {
            change();
            return;
        }
        var top = pressed.RectOnCanvas().Top;
        window.MinHeight = window.Height;
        change();
        popup.Tree!.Refresh();
        popup._centeredPosition ??= window.Position;
        var shift = Math.Min(top - pressed.RectOnCanvas().Top, Camera.Canvas.Y - MarginBelow - window.Bounds.Bottom);
        window.Position += new Vector2(0, Math.Max(shift, MarginAbove - window.Bounds.Top));
    }

    /// <summary>
    /// Swallows clicks that come too early. It is a button so that the pointer remembers them, and the second half of a double
    /// click is swallowed, too.
    /// </summary>
    private protected static Node CreateClickBlocker() => new Button { ReactionTime = DoubleClickTime }.Named("cover").Disabled().Filling();

    internal override void Open()
    {
        // If it reopens while it still fades out, as for the next box, what lies behind stays dark.
        var darkness = IsVisible ? Opacity * _scrim!.Opacity : 0;
        if (_centeredPosition is { } position)
            (Content!.Position, Content.MinHeight) = (position, 0);
        _centeredPosition = null;
        if (_scrim is null)
            Add(_scrim = CreateScrim(), _clickBlocker);
        base.Open();
        if (IsOpen)
            Content!.PopIn(_scrim, darkness, darkness > 0 ? 0 : AppearanceDelay);
        _clickBlocker.IsVisible = IsShown && !Tree!.Pointer.IsHandlingButton;
        if (_clickBlocker.IsVisible)
            Start(UnblockClicks());
    }

    internal override void Hide()
    {
        if (!IsOpen)
            return;
        // The game already continues while it fades out.
        IsInert = true;
        OnClosed();
        var scale = Content!.Scale;
        // It starts slowly, so that what lies behind stays dark until another popup opens, such as the next choice.
        Animate(0.11f, Easing.QuadIn, progress => (Content.Scale, Opacity) = (scale * float.Lerp(1, 0.92f, progress), 1 - progress)).Then(() =>
        {
            IsVisible = IsInert = false;
            Opacity = 1;
        });
    }

    /// <summary>What its close button does: close, or go back one step.</summary>
    protected internal virtual void GoBack() => Close();

    private protected virtual void OnPressedOutside() => GoBack();

    private IEnumerator<Wait> UnblockClicks()
    {
        yield return Wait.Until(static () => !UIManager.Instance.IsSceneFullyCovered);
        yield return Wait.RealSeconds(ClickBlockTime);
        _clickBlocker.IsVisible = false;
    }

    private Node CreateScrim() => Group(
        Darkens ? Scrim() : null,
        Touchable("btnBackground", OnPressedOutside).EnabledWhile(() => ClosesOutside).Filling()).Filling();
}
