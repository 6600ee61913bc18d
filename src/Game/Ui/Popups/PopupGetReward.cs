namespace Quorvane.Ui;

/// <summary>Reveals what the player has just received, one item at a time. A tap shows the rest at once, the next one closes.</summary>
public sealed class PopupGetReward : Popup
{
    private const int MaxColumns = 5;
    private const float RewardSize = 150;
    private const float Gap = 26;
    private const float RevealInterval = 0.05f;

    /// <summary>Seconds before a first tap can close it, so that a double click doesn't take away unseen items.</summary>
    private const double MinDisplayTime = 0.5;

    /// <summary>The same after the last item.</summary>
    private const double LastItemDelay = 0.2;

    private readonly List<ItemBase> _rewards = [];
    private Func<string>? _occasion;
    private int _revealedCount;
    private double _closableAt;
    private bool _isSkipped;

    internal override IReadOnlyList<ItemBase> Gains => _rewards;

    protected override bool ClosesOutside => false;

    private static double Now => Session.Current.World.RealTime;

    /// <summary>Takes ownership of the items, and adds them to those still being shown.</summary>
    /// <param name="rewards">The items to show.</param>
    /// <param name="occasion">What they are for, if the player can't know.</param>
    public void SetRewardData(IReadOnlyList<ItemBase> rewards, Func<string>? occasion = null)
    {
        if (!IsOpen)
        {
            DisposeRewards();
            _occasion = occasion;
        }
        foreach (var reward in rewards)
        {
            // Purchase points are granted silently.
            if (reward.GetSubType() == nameof(CurrencyType.InAppPoint))
                reward.Dispose();
            else
                _rewards.Add(reward);
        }
    }

    protected override Node Build()
    {
        var index = 0;
        var grid = Tiles(0).Spaced(Gap, Gap).Each(() => _rewards, reward => CellOf(reward, index++)).Wide(MaxColumns * (RewardSize + Gap) - Gap);
        grid.Along = Align.Middle;
        // This button is part of the list, so that the list can be dragged there, too.
        var list = Column(grid).Padded(30, 30).With(Touchable("btnBeside", SkipOrClose).Filling().Ordered(-1));
        return Group(
            TapAnywhere(SkipOrClose),
            Column(
                Group(Icon("rays", 620).Centered().Faded(0.55f).RotatingForAWhile(),
                    Ribbon(() => Lang.K.main_popup_rewardlist_title).Centered()).Sized(660, 150),
                Paragraph("txtOccasion", () => _occasion?.Invoke() ?? "").Mid().Outlined().Wide(860).ShownWhile(() => _occasion is not null),
                new Scroll(list) { ShowsArrows = true }.Named("scroll").UpTo(1000).Wide(960),
                Row(Label("txtTouch", () => Lang.K.main_touch_close)).Padded(40, 12).OnPill()
                    .Bound(() => _revealedCount >= _rewards.Count, static (text, isDone) => text.Opacity = isDone ? 1 : 0))
                .Spaced(36).Centered(),
            TapAnywhere(SkipOrClose).Named("btnSkip").ShownWhile(() => _revealedCount < _rewards.Count)).Filling();
    }

    protected override void OnOpening() => (_revealedCount, _isSkipped, _closableAt) = (0, false, Now + MinDisplayTime);

    protected override void OnShown() => Start(Reveal());

    protected override void OnClosed() => RewardFlights.Start(_rewards, this);

    private Node CellOf(Func<ItemBase> reward, int index) =>
        ItemCell(reward, RewardSize).Bound(() => index < _revealedCount, static (cell, isRevealed) =>
        {
            cell.Opacity = isRevealed ? 1 : 0;
            if (isRevealed)
                cell.Animate(0.2f, Easing.Pop, progress => cell.Scale = new Vector2(progress));
        });

    /// <summary>Ends the reveal, or closes the popup after it.</summary>
    public void SkipOrClose()
    {
        if (_revealedCount < _rewards.Count || !_isSkipped && Now < _closableAt)
            (_revealedCount, _isSkipped, _closableAt) = (_rewards.Count, true, Now + LastItemDelay);
        else if (Now >= _closableAt)
            Close();
    }

    private IEnumerator<Wait> Reveal()
    {
        while (_revealedCount < _rewards.Count)
        {
            _revealedCount++;
            _closableAt = Math.Max(_closableAt, Now + LastItemDelay);
            SFXManager.Instance.PlaySound(SFXType.UI_Get);
            yield return Wait.RealSeconds(RevealInterval);
        }
    }

    private void DisposeRewards()
    {
        foreach (var reward in _rewards)
            reward.Dispose();
        _rewards.Clear();
    }
}
