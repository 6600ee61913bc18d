namespace Quorvane.Ui;

/// <summary>A column of contents at the side of the lobby. Locked ones aren't there; a long column can be folded up.</summary>
public sealed class MainMenuGrid : Flow
{
    private const float Tallest = 1000;
    private const float CardSize = 112;
    private const float CardGap = 30;

    private readonly Flow _column = Column().Spaced(CardGap).Padded(16, 16, 16, 14);
    private readonly List<UIButton> _buttons = [];
    private readonly INavigationManager _navigation;
    private bool _isExpanded = true;

    public MainMenuGrid(INavigationManager navigation) : base(isRow: false)
    {
        _navigation = navigation;
        this.Spaced(4).With(
            Scroll("scroll", _column).UpTo(Tallest).Bound(() => _isExpanded, (scroll, isExpanded) =>
            {
                scroll.IsEnabled = scroll.ShowsMore = isExpanded;
                scroll.Progress = 0;
                scroll.UpTo(isExpanded ? Tallest : CardSize + CardGap);
                scroll.Invalidate();
            }),
            Button("btnToggleExpand", () => _isExpanded = !_isExpanded,
                Icon("ui_arrow", 32).Bound(() => _isExpanded, static (arrow, isExpanded) => arrow.Turn = isExpanded ? -90 : 90))
                .Neutral().Sized(84, 64).ShownWhile(() => _buttons.Count(static button => button.IsVisible) > 4));
    }

    /// <summary>Adds a content. Its name stands on the card, unless there is something more urgent to say.</summary>
    public MainMenuGrid Content(ViewLocale content, IButtonLock? locked = null, Func<bool>? badge = null, Func<string>? text = null)
    {
        var card = MenuCard("btn" + content, () => _navigation.NavigateTo(content),
            content.GetImage()?.Name ?? "", text ?? (() => content.GetName())).Guarded();
        if (locked is not null)
            card.ShownWhile(() => !locked.IsVisibleLock() && !locked.IsInteractableLock());
        if (badge is not null)
            card.Badged(badge);
        _buttons.Add(card);
        _column.Add(card);
        return this;
    }
}
