namespace Quorvane.Ui;

// What a player can do without the mouse.
public sealed partial class UIManager
{
    /// <summary>Whether the panel was reached by Return.</summary>
    private bool _isLedHere;

    /// <summary>Closes or leaves what lies on top; false when there is nothing to leave.</summary>
    public bool GoBack()
    {
        if (Root.All().OfType<Dropdown>().FirstOrDefault(static dropdown => dropdown.IsOpen) is { } list)
        {
            list.Close();
            return true;
        }
        if (GetTopPopup() is { GoesBack: true } top && IsFree(top.Find("btnBackground")))
        {
            top.GoBack();
            return true;
        }
        // A no stands before a yes.
        if (FindFree<UIButton>(static button => button.Role is KeyRole.Back).FirstOrDefault() is { } way)
            return way.Press();
        return GetPopupCount() > 0
            || GetTopPanel() != PanelType.Panel_Main && FindFree<UIButton>(static button => button.Role is KeyRole.Home).FirstOrDefault()?.Press() == true;
    }

    /// <summary>What a lesson points at; then Return presses nothing else.</summary>
    public Node? Lesson { get; set; }

    /// <summary>
    /// Presses what a lesson points at, else the one saffron button or the first of several gifts, else what leads on or fires
    /// the ultimate skill. From a field that leaves others empty it goes to the next.
    /// </summary>
    public void Confirm()
    {
        var buttons = FindFree<UIButton>(button => Lesson is null
            ? button is { Kind: ButtonKind.Primary, Role: not KeyRole.Switch }
            : button == Lesson && !IsCard(button)).ToList();
        if (buttons.Count == 0 && Lesson is null)
            buttons = [.. FindFree<UIButton>(LeadsOn)];
        var isAmbiguous = buttons.Count > 1 && !buttons.TrueForAll(static button => button.Role is KeyRole.Gift);
        var button = isAmbiguous || IsSceneCovered ? null : buttons.MinBy(TopOf);
        // Such a Return isn't remembered: the next one, however soon, means the form's button.
        if (button is null && _tree?.FocusNext() == true)
            return;
        var panel = GetTopPanel();
        _tree?.Pointer.Confirm(button);
        _isLedHere |= GetTopPanel() != panel;
    }

    /// <summary>Presses one of the cards that a battle offers, else ticks one of the window's boxes, counted from the top.</summary>
    public void Choose(int place)
    {
        if (IsSceneCovered)
            return;
        var cards = FindFree<UIButton>(IsCard).OrderBy(TopOf).ToList();
        if (place < cards.Count)
            _tree?.Pointer.Confirm(cards[place]);
        // Who presses a number where cards lie means a card, also while none can be chosen.
        else if (GetTopPopup() is { } window && !window.All().OfType<UIButton>().Any(IsCard))
            FindFree<Toggle>(box => box.IsIn(window)).OrderBy(TopOf).ElementAtOrDefault(place)?.Press();
    }

    private static bool IsCard(UIButton button) => button.Role is KeyRole.Card;

    /// <summary>Whoever came to a page by Return gets home by it, too. Others would soon be in a battle.</summary>
    private bool LeadsOn(UIButton button) => button.Role is KeyRole.Next || button.Role is KeyRole.Home && _isLedHere
        || button is { Role: KeyRole.Back, Kind: ButtonKind.Bare };

    private HoleCover? SceneCover => _tree?.Root.Children.OfType<HoleCover>().FirstOrDefault(static cover => cover.IsShown);

    /// <summary>A cover that opens lets clicks through its hole, but who presses a key hasn't seen the scene yet.</summary>
    public bool IsSceneCovered => SceneCover is not null;

    /// <summary>Nobody sees yet what opens behind the cover.</summary>
    internal bool IsSceneShut => SceneCover is { Radius: <= 0 };

    private static float TopOf(Node control) => control.RectOnCanvas().Top;

    private IEnumerable<T> FindFree<T>(Func<T, bool> isWanted) where T : Button =>
        Root.All().OfType<T>().Where(button => button.IsShown && isWanted(button) && button.IsEnabled && IsFree(button));

    private bool IsFree(Node? control) => control is not null && _tree?.SpotOf(control) is not null;
}
