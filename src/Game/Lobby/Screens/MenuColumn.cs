namespace Quorvane.Lobby;

/// <summary>A column of menu cards at the side of the lobby. Locked ones are hidden; a long column can be folded.</summary>
public sealed class MenuColumn : Flow
{
    private const int MaxUnfolded = 4;
    private const float CardHeight = 112;
    private const float MinCardHeight = 88;
    private const float CardGap = 30;

    /// <summary>A card's name extends this far below it.</summary>
    private const float MinGap = 14;

    /// <summary>Down to the lobby's big buttons.</summary>
    private const float MaxHeight = 1150;

    private readonly Flow _column = Column().Spaced(CardGap).Padded(16, 16, 16, 14);
    private readonly List<(UIButton Card, Func<bool>? HasBadge)> _cards = [];
    private readonly INavigationManager _navigation;
    private bool _isFolded;

    public MenuColumn(INavigationManager navigation) : base(isRow: false)
    {
        _navigation = navigation;
        this.Spaced(4).With(
            Scroll("scroll", _column).Bound(() => (IsFolded, CardCount), (scroll, state) =>
            {
                scroll.IsEnabled = scroll.ShowsArrows = !state.IsFolded;
                scroll.Progress = 0;
                Arrange(state.IsFolded ? 1 : state.CardCount);
                scroll.UpTo(state.IsFolded ? CardHeight + CardGap : MaxHeight);
                scroll.Invalidate();
            }),
            Button("btnToggleExpand", () => _isFolded = !_isFolded,
                Icon("ui_arrow", 32).Bound(() => _isFolded, static (arrow, isFolded) => arrow.Rotation = isFolded ? 90 : -90))
                .Neutral().Sized(84, 64).ShownWhile(() => CardCount > MaxUnfolded)
                // One badge for all folded cards; the first one shows its own.
                .Badged(() => IsFolded && _cards.Where(static entry => entry.Card.IsVisible).Skip(1).Any(static entry => entry.HasBadge?.Invoke() == true)));
    }

    /// <summary>A short column has no toggle, so it must never stay folded.</summary>
    private bool IsFolded => _isFolded && CardCount > MaxUnfolded;

    private int CardCount => _cards.Count(static entry => entry.Card.IsVisible);

    /// <summary>Moves many cards together, then makes them lower, to avoid scrolling. Their names stay readable.</summary>
    private void Arrange(int cardCount)
    {
        var (room, gapCount) = (MaxHeight - _column.Padding.TotalVertical, cardCount - 1);
        var height = Math.Clamp(MathF.Floor((room - gapCount * MinGap) / Math.Max(1, cardCount)), MinCardHeight, CardHeight);
        _column.Spaced(Math.Clamp(MathF.Floor((room - cardCount * height) / Math.Max(1, gapCount)), MinGap, CardGap));
        _cards.ForEach(entry => entry.Card.High(height));
    }

    /// <summary>Adds a card for some content. It shows the content's name unless another text is given.</summary>
    public MenuColumn AddCard(ViewLocale content, IButtonLock? contentLock = null, Func<bool>? badge = null, Func<string>? text = null)
    {
        var card = MenuCard("btn" + content, () => _navigation.NavigateTo(content),
            content.GetImage()?.Name ?? "", text ?? (() => content.GetName())).Guarded();
        if (contentLock is not null)
            card.ShownWhile(() => !contentLock.IsVisibleLock() && !contentLock.IsInteractableLock());
        if (badge is not null)
            card.Badged(badge);
        _cards.Add((card, badge));
        _column.Add(card);
        return this;
    }
}
