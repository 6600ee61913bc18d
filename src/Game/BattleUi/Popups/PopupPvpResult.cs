namespace Quorvane.BattleUi;

/// <summary>How a match of the arena ended, and what it did to the rating.</summary>
internal sealed class PopupPvpResult(PvpBattleManager match, BattleResult result) : Popup
{
    private const float CountDelay = 1;
    private const float CountTime = 0.8f;
    private const float NewTierDelay = 0.7f;
    private const float NewTierTime = 0.26f;

    private readonly long _oldRating = (result.Score - result.SubScore).ToLong();
    private readonly long _ratingChange = result.SubScore.ToLong();
    private long _shownRating = (result.Score - result.SubScore).ToLong();

    protected override bool ClosesOutside => false;

    private PvpTier OldTier => PvpTierTable.GetTier(_oldRating);

    private PvpTier NewTier => PvpTierTable.GetTier(_oldRating + _ratingChange);

    protected override Node Build() => Frame(ResultHero.Ribbon(result.IsClear),
        Group(
            Icon("rays", 420).Centered().Faded(0.6f).Rotating().ShownWhile(() => result.IsClear),
            Badge()).Sized(InnerWidth, 330),
        Label("txtTier", () => (OldTier, NewTier),
            static tier => tier.OldTier == tier.NewTier ? tier.NewTier.GetName() : $"{tier.OldTier.GetName()} > {tier.NewTier.GetName()}")
            .Styled(TextStyles.Name).Colored(NewTier > OldTier ? Palette.Good : NewTier < OldTier ? Palette.Bad : Palette.Cream),
        Row(
            Label("txtMyResultPoint", () => _shownRating, static points => $"{points}").Styled(TextStyles.Title),
            Label("txtMatchResultPoint", () => _ratingChange, ArenaWidgets.Signed)
                .Styled(TextStyles.Name).Colored(_ratingChange > 0 ? Palette.Good : Palette.Bad))
            .Spaced(28).Along(Align.Middle).Padded(48, 16).OnWell().Wide(InnerWidth),
        ItemRow(() => result.Rewards).Spaced(20).Along(Align.Middle),
        Button("btnGoHome", match.GoHome, static () => Lang.K.main_confirm).Primary().As(KeyRole.Back).Guarded().Wide(460));

    protected override void OnShown() =>
        Animate(CountTime, Easing.Linear, progress => _shownRating = _oldRating + (long)(progress * _ratingChange)).After(CountDelay);

    /// <summary>Replaces the old tier while the player watches.</summary>
    private Image Badge()
    {
        var badge = Icon(OldTier.GetImage()?.Name, 260).Centered();
        if (NewTier != OldTier)
            badge.WhenShown(image => image.Delay(NewTierDelay).Then(() => ShowNewTier(image)));
        return badge;
    }

    private void ShowNewTier(Image badge)
    {
        badge.Sprite = NewTier.GetImage()?.Name ?? "";
        badge.Animate(NewTierTime, Easing.Pop, progress => badge.Scale = new Vector2(progress));
    }
}
