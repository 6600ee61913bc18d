namespace Quorvane.Ui;

// What a player can do without the mouse.
public sealed partial class UIManager
{
    /// <summary>Whether the panel was reached by Return.</summary>
    private bool _isReachedByReturn;

    /// <summary>Closes or leaves what lies on top; false when there is nothing to leave.</summary>
    public bool GoBack()
    {
        if (Root.All().OfType<Dropdown>().FirstOrDefault(static dropdown => dropdown.IsOpen) is { } list)
        {
            list.Close();
            return true;
        }
        if (GetTopPopup() is { GoesBack: true } popup && IsClickable(popup.Find("btnBackground")))
        {
            popup.GoBack();
            return true;
        }
        // "No" comes before "yes".
        if (FindClickable<UIButton>(static button => button.Role is KeyRole.Back).FirstOrDefault() is { } button)
            return button.Press();
        return GetPopupCount() > 0
            || GetTopPanel() != PanelType.Panel_Main && FindClickable<UIButton>(static button => button.Role is KeyRole.Home).FirstOrDefault()?.Press() == true;
    }

    /// <summary>What a lesson points at; then Return presses nothing else.</summary>
    public Node? LessonTarget { get; set; }

    /// <summary>
    /// Presses what a lesson points at, else the one saffron button or the first of several gifts, else the button that continues or fires
    /// the ultimate skill. In an unfinished form, it goes to the next field.
    /// </summary>
    public void Confirm()
    {
        var buttons = FindClickable<UIButton>(button => LessonTarget is null
            ? button is { Kind: ButtonKind.Primary, Role: not KeyRole.Switch }
            : button == LessonTarget && !IsCard(button)).ToList();
        if (buttons.Count == 0 && LessonTarget is null)
            buttons = [.. FindClickable<UIButton>(Continues)];
        var isAmbiguous = buttons.Count > 1 && !buttons.TrueForAll(static button => button.Role is KeyRole.Gift);
        var button = isAmbiguous || IsSceneCovered ? null : buttons.MinBy(TopOf);
        // This Return isn't recorded, so the next one can press the form's button at once.
        if (button is null && _tree?.FocusNext() == true)
            return;
        var panel = GetTopPanel();
        _tree?.Pointer.Confirm(button);
        _isReachedByReturn |= GetTopPanel() != panel;
    }

    /// <summary>Presses one of the cards that a battle offers, else ticks one of the window's boxes, counted from the top.</summary>
    public void Choose(int index)
    {
        if (IsSceneCovered)
            return;
        var cards = FindClickable<UIButton>(IsCard).OrderBy(TopOf).ToList();
        if (index < cards.Count)
            _tree?.Pointer.Confirm(cards[index]);
        // Where there are cards, a number means a card, even while none can be chosen.
        else if (GetTopPopup() is { } window && !window.All().OfType<UIButton>().Any(IsCard))
            FindClickable<Toggle>(box => box.IsIn(window)).OrderBy(TopOf).ElementAtOrDefault(index)?.Press();
    }

    private static bool IsCard(UIButton button) => button.Role is KeyRole.Card;

    /// <summary>Return only leads home from a page it led to; otherwise it would soon start a battle.</summary>
    private bool Continues(UIButton button) => button.Role is KeyRole.Next || button.Role is KeyRole.Home && _isReachedByReturn
        || button is { Role: KeyRole.Back, Kind: ButtonKind.Bare };

    private HoleCover? SceneCover => _tree?.Root.Children.OfType<HoleCover>().FirstOrDefault(static cover => cover.IsShown);

    /// <summary>An opening cover lets clicks through its hole, but no keys: the player hasn't seen the scene yet.</summary>
    public bool IsSceneCovered => SceneCover is not null;

    /// <summary>Whether the cover is still fully closed, so that the player can't see what opens behind it.</summary>
    internal bool IsSceneFullyCovered => SceneCover is { Radius: <= 0 };

    private static float TopOf(Node control) => control.RectOnCanvas().Top;

    private IEnumerable<T> FindClickable<T>(Func<T, bool> isWanted) where T : Button =>
        Root.All().OfType<T>().Where(button => button.IsShown && isWanted(button) && button.IsEnabled && IsClickable(button));

    private bool IsClickable(Node? control) => control is not null && _tree?.ClickPointOf(control) is not null;
}
