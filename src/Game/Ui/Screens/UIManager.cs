namespace Quorvane.Ui;

/// <summary>Shows the game's panels, popups and notices. Without a node tree it keeps the same state, just unseen.</summary>
public sealed partial class UIManager
{
    private readonly ScreenMap _screens = ScreenMap.OfAllAreas();
    private NodeTree? _tree;

    public UIManager() => Root.Add(_toasts);

    public static UIManager Instance => Session.State<UIManager>();

    /// <summary>The parent of all screens; <see cref="Layers"/> has the orders.</summary>
    public Node Root { get; } = Group().Named("UI").Filling();

    /// <summary>Puts the screens on a canvas, and from now on shows the services' notices.</summary>
    public void Attach(NodeTree tree)
    {
        _tree = tree;
        tree.Root.Add(Root);
        tree.ButtonReleased += static button =>
            SFXManager.Instance.PlaySound(button.HasRefused || button is UIButton { Kind: ButtonKind.NotYet } ? SFXType.Refused : SFXType.button_click);
        ImageUtil.Sprites = tree.Sprites;
        Notices.Current = this;
    }

    /// <summary>Removes every screen and everything else shown, as when the game scene changes.</summary>
    public void Clear()
    {
        // Closing one may open another, such as a reward.
        while (Root.Children.FirstOrDefault(child => child != _toasts) is { } node)
        {
            (node as GameScreen)?.Hide();
            Root.Remove(node);
        }
        _panels.Clear();
        _history.Clear();
        _popups.Clear();
        _openPopups.Clear();
        _toasts.Clear();
        (_loading, _powerPopup, _pendingRequests) = (null, null, 0);
    }
}
