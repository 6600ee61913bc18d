namespace Quorvane.BattleUi;

// Shown over the field before, between and after the rounds.
public sealed partial class PanelBattlePvp
{
    private const float MoveInTime = 0.45f;
    private const float CoverFadeTime = 0.4f;

    /// <summary>Hides the heroes' return to their positions.</summary>
    private Node Cover() => new Box(Palette.Ink).Filling().ShownWhile(() => match.Step == PvpStep.Change)
        .WhenShown(static cover => cover.Animate(CoverFadeTime, Easing.QuadOut, progress => cover.Opacity = progress));

    /// <summary>Both rivals, face to face.</summary>
    private Node Introduction() => Group(
        Scrim(),
        Rival(match.OwnRank, match.Player!, isLeft: true).At(40, 560),
        Rival(match.OpponentRank, match.EnemyPlayer!, isLeft: false).At(560, 560),
        Icon("atlas_main_icon_pvp", 240).CenterAt(540, 880)
            .WhenShown(static swords => swords.Animate(MoveInTime, Easing.Pop, progress => swords.Scale = new Vector2(progress)).After(MoveInTime)))
        .Filling().ShownWhile(() => match.Step == PvpStep.MatchIntro);

    private static Flow Rival(RankData rank, Player hero, bool isLeft)
    {
        var figure = new FigureImage { IsMirrored = isLeft }.Sized(400, 400);
        figure.Show(rank);
        figure.FigureName = hero.Animator.FigureName;
        return Column(
            figure,
            Label("txtName", () => rank.name ?? "").Styled(TextStyles.Name).Sized(40).Wide(470),
            Row(RankingWidgets.TierBadge(() => rank.score, 72),
                Label("txtRating", () => rank.score, static score => $"{score}").Styled(TextStyles.Name).Colored(Palette.Value))
                .Spaced(12)).Spaced(14).Wide(480)
            .WhenShown(rival => rival.Animate(MoveInTime, Easing.CubicOut, progress => rival.Shift = new Vector2((isLeft ? -1 : 1) * 600 * (1 - progress), 0)));
    }

    /// <summary>The round, its countdown with the skills both heroes get, and its result.</summary>
    private Node Announcement() => Group(
        Label("txtRound", () => match.CurrentRound + (match.Step == PvpStep.RoundResult ? 0 : 1), static round => Lang.K.main_pvp_round(round))
            .Styled(TextStyles.Title).At(0, 0, 1080, 80),
        Label("txtCount", () => (match.Step, match.Countdown, match.IsRoundWon), static state => TextOf(state.Step, state.Countdown, state.IsRoundWon))
            .Styled(TextStyles.Display).Sized(150).At(0, 80, 1080, 190)
            .Bound(() => (match.Step, match.Countdown), static (label, _) => label.Animate(0.26f, Easing.Pop, progress => label.Scale = new Vector2(progress)))
            .Bound(() => match.Step == PvpStep.RoundResult && !match.IsRoundWon, static (label, isLost) => label.Color = isLost ? Palette.Bad : Palette.Value),
        Row().Spaced(24).Along(Align.Middle).Each(() => match.RoundCards, skill => SkillArt.FramedIcon(skill, match.Player, 140))
            .At(0, 300, 1080, 150).ShownWhile(() => match.Step == PvpStep.Countdown))
        .At(0, 720, 1080, 460).ShownWhile(() => match.Step is PvpStep.RoundIntro or PvpStep.Countdown or PvpStep.RoundResult);

    private static string TextOf(PvpStep step, int countdown, bool isWon) => step switch
    {
        PvpStep.Countdown => countdown.ToString(),
        PvpStep.RoundResult => isWon ? Lang.K.main_pvp_round_won : Lang.K.main_pvp_round_lost,
        _ => "",
    };
}
