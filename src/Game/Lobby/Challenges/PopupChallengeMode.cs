namespace Quorvane.Lobby;

/// <summary>All challenges that the player has reached, each with its three stars.</summary>
public sealed class PopupChallengeMode(ChallengeBattles battles, INavigationManager navigation, HonorManager honors, ItemManager items) : Popup
{
    private const float CellHeight = 322;

    private IReadOnlyList<int> _stages = [];
    private IReadOnlyList<int> _sweepable = [];

    protected override Node Build()
    {
        var list = List("enhancedGrid", () => _stages, InnerWidth, CellHeight, ChallengeCell).UpTo(1120).Wide(InnerWidth).WhenShown(ScrollToNext);
        return Frame(static () => Lang.K.main_challenge,
            CurrencyRow(),
            list,
            SweepButton(),
            Links(),
            CloseButton(Close))
            .Bound(() => (battles.Challenges.GetTotalStarCount(), items.Get(CurrencyType.Energy)), (_, _) => _sweepable = battles.FindSweepable());
    }

    protected override void OnOpening() => _stages = [.. Enumerable.Range(0, battles.ShownCount)];

    /// <summary>Scrolls to the first with a star left.</summary>
    private void ScrollToNext(Scroll list)
    {
        var nextStage = _stages.FirstOrDefault(stage => battles.CountStars(stage) < ChallengeModeManager.MaxStageStar);
        // The list knows its length only once its cells are read.
        list.NowAndNextFrame(() => list.MoveTo(((RecycledGrid)list.Content).OffsetOf(nextStage)));
    }

    private Flow CurrencyRow() => Row(
        CurrencyViewer("energy", CurrencyType.Energy),
        CurrencyViewer("gem", CurrencyType.Gem),
        Row(
            Icon("Icon_challenge_star", 60),
            Label("txtTotalStarCount", battles.Challenges.GetTotalStarCount, static stars => $"x{stars}").Styled(TextStyles.Name).Colored(Palette.Value))
            .Spaced(10).Along(Align.End).Sharing())
        .Spaced(16).Wide(InnerWidth);

    private UIButton SweepButton() => Button("btnClearAll", () => battles.OfferSweep(_sweepable),
        Label("txtAll", () => _sweepable.Count,
            static count => Lang.K.main_labelled(Lang.K.main_item_challenge_cell_txt_sweep, Lang.K.main_all_of_them(count))).Styled(TextStyles.Button),
        Price("txtPriceOfAll", static () => CurrencyType.Energy, () => _sweepable.Count * battles.Price))
        .Primary().Guarded().Wide(InnerWidth).ShownWhile(() => _sweepable.Count > 1);

    private Flow Links() => Row(
        Button("btnRankingPopup", static () => PopupRanking.Show(RankType.Challenge), static () => Lang.K.main_popup_ranking_title)
            .Neutral().Sharing().Badged(() => honors.HasUnclaimedReward(HonorContentType.Challenge))
            .ShownWhile(() => navigation.CanOffer(ViewLocale.MainRanking)),
        Button("btnRewardPopup", static () => UIManager.Instance.Pop(PopupType.Popup_RewardList), static () => Lang.K.main_reward)
            .WithIcon("Icon_challenge_star").Sharing().Badged(() => battles.Challenges.OnIsBadge.CurrentValue))
        .Spaced(20).Wide(InnerWidth);

    private Node ChallengeCell(Func<int> stage) => Group(
        FrameArt("card").Ordered(-1),
        Column(
            Row(
                Label("txtName", stage, static stage => ChallengeModeManager.GetStageName(stage)).Styled(TextStyles.Name).Sized(38).Left().Sharing(),
                Stars(stage))
                .Spaced(12),
            Column([.. Enumerable.Range(0, ChallengeModeManager.MaxStageStar).Select(star => Mission(stage, star))])
                .Spaced(4).Across(Align.Stretch).ShownWhile(() => battles.IsUnlocked(stage())),
            LockReason(stage).ShownWhile(() => !battles.IsUnlocked(stage())),
            Row(
                StartButton(stage).ShownWhile(() => battles.IsUnlocked(stage()) && !IsDone(stage())),
                Row(Icon("ui_check", 48), Label("txtComplete", static () => Lang.K.main_item_challenge_cell_txt_clear).Colored(Palette.Good))
                    .Spaced(10).High(88).ShownWhile(() => IsDone(stage())))
                .Along(Align.End))
            .Spaced(10).Padded(26, 18).Across(Align.Stretch).Filling());

    private static Flow LockReason(Func<int> stage) => Row(
        Icon("ui_lock", 44),
        Label("txtLockReason", stage, static stage => Lang.K.main_item_challenge_cell_txt_lock_description(stage + 1)).Left().Sharing())
        .Spaced(12);

    private UIButton StartButton(Func<int> stage)
    {
        bool IsSweepable() => battles.Challenges.CheckSweepable(stage());
        return Button("btnStart", () => battles.Start(stage()),
            Label("txtStart", IsSweepable, static isSweepable => isSweepable ? Lang.K.main_item_challenge_cell_txt_sweep : Lang.K.main_gamestart)
                .Styled(TextStyles.Button),
            Price("txtPrice", static () => CurrencyType.Energy, () => battles.Price)).Guarded().Sized(420, 88)
            // The lobby's badge points here; several get the sweep-all button.
            .PrimaryWhile(() => _sweepable is [var only] && only == stage(), ButtonKind.Secondary);
    }

    private bool IsDone(int stage) => battles.CountStars(stage) == ChallengeModeManager.MaxStageStar;

    private Flow Stars(Func<int> stage) => Row([.. Enumerable.Range(0, ChallengeModeManager.MaxStageStar).Select(star =>
        Icon("Icon_challenge_star", 54)
            .Bound(() => battles.Challenges.IsCompleted(stage(), star), static (icon, isEarned) => icon.Opacity = isEarned ? 1 : 0.25f))])
        .Spaced(4);

    private Flow Mission(Func<int> stage, int star)
    {
        return Row(
            Icon("ui_check", 28).Bound(IsReached, static (tick, isReached) => tick.Opacity = isReached ? 1 : 0),
            Label("txtDescription", stage, stage => ChallengeRules.MissionOf(stage, star).GetName())
                .Sized(27).Colored(() => IsReached() ? Palette.Good : Palette.Muted).Left().Sharing())
            .Spaced(10);

        bool IsReached() => battles.Challenges.IsCompleted(stage(), star);
    }
}
