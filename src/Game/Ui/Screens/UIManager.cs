namespace Quorvane.Ui;

/// <summary>Shows the game's panels, popups and notices. Without a view tree it keeps the same books, only unseen.</summary>
public sealed partial class UIManager
{
    private readonly ScreenMap _screens = ScreenMap.OfAllAreas();
    private ViewTree? _tree;

    public UIManager() => Root.Add(_toasts);

    public static UIManager Instance => Session.State<UIManager>();

    /// <summary>On which all screens lie; <see cref="Layers"/> names the orders.</summary>
    public Node Root { get; } = Group().Named("UI").Filling();

    /// <summary>Puts the screens on a canvas and answers the services' notices from now on.</summary>
    public void Attach(ViewTree tree)
    {
        _tree = tree;
        tree.Root.Add(Root);
        tree.ButtonReleased += static button =>
            SFXManager.Instance.PlaySound(button.HasRefused || button is UIButton { Kind: ButtonKind.NotYet } ? SFXType.Refused : SFXType.button_click);
        ImageUtil.Sprites = tree.Sprites;
        Notices.Current = this;
    }

    /// <summary>Forgets every screen and whatever else lies there, as when the game scene changes.</summary>
    public void Clear()
    {
        // One that closes may open another, such as what it has just paid.
        while (Root.Children.FirstOrDefault(child => child != _toasts) is { } shown)
        {
            (shown as GameScreen)?.Hide();
            Root.Remove(shown);
        }
        _panels.Clear();
        _history.Clear();
        _popups.Clear();
        _open.Clear();
        _toasts.Clear();
        (_loading, _power, _requests) = (null, null, 0);
    }
}
