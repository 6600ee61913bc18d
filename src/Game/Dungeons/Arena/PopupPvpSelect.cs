namespace Quorvane.Dungeons;

/// <summary>Five opponents, each with the points to win or lose.</summary>
public sealed class PopupPvpSelect(PvpManager arena) : Popup
{
    private const float RevealInterval = 0.05f;

    private IReadOnlyList<RankData> _opponents = [];
    private long _rating;
    private bool _isLoading;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_pvp_select_title,
        Row(
            Row(Icon("Icon_Power", 44),
                    Label("txtPower", static () => StatCalculator.BattlePower.Value, static power => power.GetUnitString(0)).Styled(TextStyles.Button))
                .Spaced(8).Along(Align.Start).Sharing(),
            CurrencyViewer("currencyViewer", CurrencyType.PvpTicket)).Wide(InnerWidth),
        Group(
            Column().Spaced(16).Across(Align.Stretch).Each(() => _opponents, OpponentRow).Filling(),
            Icon("ui_refresh", 110).Centered().Rotating().ShownWhile(() => _isLoading)).Sized(InnerWidth, 5 * 176 + 4 * 16),
        Button("btnRefresh", Refresh, static () => Lang.K.main_popup_pvp_select_btn_refresh).WithIcon("ui_refresh").Guarded().Wide(420),
        CloseButton(Close))
        // Reload when the rating falls at a week's end: it changes what every match is worth.
        .Bound(() => arena.Record.MyRating, (_, _) => Load());

    private Node OpponentRow(Func<RankData> opponent)
    {
        var revealDelay = _opponents.TakeWhile(other => other != opponent()).Count() * RevealInterval;
        return Touchable("btnUserInfo", () => arena.ShowProfile(opponent()),
            PortraitWidgets.Portrait(opponent, 128),
            Column(
                Label("txtNickname", () => opponent().name ?? "").Styled(TextStyles.Button).Left(),
                Row(Icon("Icon_Power", 38), Label("txtPower", () => opponent().power, PowerScore.TextOf).Left().Sharing(),
                    RankingWidgets.TierBadge(() => opponent().score, 44),
                    Label("txtPvpRate", () => opponent().score, static score => $"{score}").Left().Wide(110)).Spaced(8),
                Row(
                    Label("txtWinPoint", () => PointsAgainst(opponent()).Win, static points => ArenaWidgets.Signed(points)).Colored(Palette.Good),
                    Label("txtLosePoint", () => PointsAgainst(opponent()).Loss, static points => ArenaWidgets.Signed(points)).Colored(Palette.Bad))
                    .Spaced(28).Along(Align.Start))
                .Spaced(4).Across(Align.Stretch).Sharing(),
            Button("btnStart", () => StartBattle(opponent()), Label(static () => Lang.K.main_pref_pvp_member_btn_start).Styled(TextStyles.Button),
                Icon("atlas_main_icon_pvpticket", 48)).Guarded().Sized(220, 108))
            .Spaced(20).Padded(20, 16).OnCard().High(176)
            .WhenShown(row => row.Animate(0.2f, Easing.BackOut, progress => row.Scale = new Vector2(progress)).After(revealDelay));
    }

    private (int Win, int Loss) PointsAgainst(RankData opponent) => PvpMatchPointTable.GetPoints(_rating, opponent.score);

    private void Refresh()
    {
        if (!arena.Matchmaker.IsLoaded)
        {
            Load();
            return;
        }
        arena.Matchmaker.NextGroup();
        _opponents = arena.GetOpponents();
    }

    private async void Load()
    {
        (_opponents, _rating, _isLoading) = ([], arena.Record.MyRating, true);
        try
        {
            if (await arena.Matchmaker.EnsurePool(_rating))
                _opponents = arena.GetOpponents();
        }
        catch (BackendException exception)
        {
            Log.Error("[PvP] Loading the opponents failed: " + exception.Message);
        }
        finally
        {
            _isLoading = false;
        }
    }

    /// <summary>Covers the screen meanwhile, so that nothing else can start.</summary>
    private async void StartBattle(RankData opponent)
    {
        if (await UIManager.Instance.Load(() => arena.Enter(opponent, () => IsOpen)))
            CloseQuietly();
    }
}
