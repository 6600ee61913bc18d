namespace Quorvane.Ui;

/// <summary>A row of tabs, one of them selected. Names shrink or wrap to fit; if that isn't enough, the row scrolls.</summary>
public sealed class TabButtonGroup : Scroll
{
    /// <summary>Badges and locks sit on the tab's upper edge, clear of its name.</summary>
    private const float BadgeTop = -14;

    private readonly List<(UIButton Button, Label Name, IButtonLock? Lock, Func<bool>? HasBadge)> _tabs = [];
    private bool _isReady;

    public TabButtonGroup() : base(Row().Spaced(10).Padded(0, 20, 0, 0).Across(Align.Stretch)) => (IsHorizontal, IsVertical, ShowsArrows) = (true, false, true);

    /// <summary>The index of the selected tab; new subscribers get the current one.</summary>
    public ReactiveProperty<int> Selected { get; } = new(0);

    /// <summary>Raised with the index of each pressed tab, even if it was already selected.</summary>
    public event Action<int>? Pressed;

    /// <summary>Whether the control is a selected tab.</summary>
    public static bool IsSelected(Node control) => control.Parent?.Parent is TabButtonGroup tabs && tabs._tabs[tabs.Selected.Value].Button == control;

    /// <summary>Adds a tab, with an optional badge, lock and icon.</summary>
    public TabButtonGroup Tab(string name, Func<string> text, Func<bool>? badge = null, IButtonLock? contentLock = null, string? icon = null)
    {
        var index = _tabs.Count;
        var tab = Widgets.Tab(name, () => Press(index), text, () => Selected.Value == index, icon).Sharing().LockedBy(contentLock, BadgeTop);
        if (icon is not null)
            ((Flow)Content).Spaced(2);
        if (badge is not null)
            tab.Add(Widgets.Badge(() => badge() && contentLock?.IsInteractableLock() != true).Pinned(1, 0, 0, BadgeTop));
        _tabs.Add((tab, tab.All().OfType<Label>().First(), contentLock, badge));
        Content.Add(tab);
        return this;
    }

    private void Press(int index)
    {
        Select(index);
        Pressed?.Invoke(index);
    }

    public void Select(int index)
    {
        // A popup's tab may be set before it is built.
        var selected = _tabs.Count == 0 ? index : Math.Clamp(index, 0, _tabs.Count - 1);
        if (_isReady)
            Popup.KeepInPlace(this, () => Selected.Value = selected);
        else
            Selected.Value = selected;
        if (IsShown && _tabs.Count > 0)
            ShowInMiddle(_tabs[selected].Button, _isReady ? 0.25f : 0);
    }

    /// <summary>Chooses the first tab that has a badge, or else the first.</summary>
    public void SelectBadged() => Select(Math.Max(0, _tabs.FindIndex(static tab => tab.HasBadge?.Invoke() == true)));

    protected override void OnHidden() => _isReady = false;

    protected override Vector2 MeasureContent(float maxWidth) => base.MeasureContent(maxWidth) with { X = maxWidth };

    protected override void ArrangeChildren()
    {
        IsHorizontal = false;
        ShareWidth();
        base.ArrangeChildren();
        if (_tabs.TrueForAll(static tab => !tab.Button.IsVisible || tab.Name.Fits))
            return;
        IsHorizontal = true;
        base.ArrangeChildren();
    }

    /// <summary>All tabs are equally wide, unless a name needs more than that.</summary>
    private void ShareWidth()
    {
        var widths = _tabs.ConvertAll(static tab => tab.Button.IsVisible ? tab.Button.Measure(float.PositiveInfinity).X : 0);
        var isEven = widths.Count(static width => width > 0) * widths.DefaultIfEmpty().Max() < Width;
        for (var index = 0; index < _tabs.Count; index++)
            _tabs[index].Button.Share = isEven ? 1 : Math.Max(1, widths[index]);
    }

    protected override void OnShown()
    {
        // A tab may have been locked since it was chosen.
        var isLocked = _tabs.Count > 0 && _tabs[Selected.Value].Lock is { } contentLock && (contentLock.IsVisibleLock() || contentLock.IsInteractableLock());
        _isReady = false;
        Select(isLocked ? 0 : Selected.Value);
        // Tab widths are unknown until the names are read.
        NowAndNextFrame(() => ShowInMiddle(_tabs[Selected.Value].Button)).Then(() => _isReady = true);
    }
}
