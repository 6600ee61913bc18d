namespace Quorvane.BattleUi;

/// <summary>How the battle went, what it brought, and the way home.</summary>
internal sealed class PopupStageResult(BattleManager battle, BattleResult result) : Popup
{
    private const float RewardsDelay = 0.5f;
    private const float RewardsHeight = 480;
    private const float StarsDelay = 0.4f;
    private const float StarInterval = 0.1f;

    private readonly List<ItemBase> _rewards = [.. result.Rewards.Where(static reward => reward is not SkillItem)];
    private readonly List<ItemBase> _codexPages = [.. result.Rewards.Where(static reward => reward is SkillItem)];

    internal override IReadOnlyList<ItemBase> Gains => result.Rewards;

    protected override bool ClosesOutside => false;

    protected override Node Build() => Frame(Ribbon(),
        Label("txtChapter", Title).Styled(TextStyles.Name).Colored(Palette.Heading),
        IsLastChapterWon() ? Paragraph("txtLast", static () => Lang.K.main_kingdom_won_last).Mid().Colored(Palette.Value).Wide(InnerWidth) : null,
        result.IsChallenge ? null : Scores(),
        result.IsClear ? null : Explanation(),
        Rewards(),
        result is { IsChallenge: true, IsClear: true } ? Stars() : null,
        _codexPages.Count == 0 ? null : Button("btnPages", () => UIManager.Instance.Pop(new PopupCodexPages(_codexPages)),
            Icon("atlas_main_icon_maincodex", 54),
            Label(() => $"{Lang.K.main_item_skillcodex_name} x{_codexPages.Sum(static page => (int)page.Amount)}").Styled(TextStyles.Button))
                .Neutral().Wide(InnerWidth),
        Row(Button("btnShowSkill", () => UIManager.Instance.Pop(new PopupOwnSkills(battle)), static () => Lang.K.main_show_skill).Neutral().Sharing(),
            Button("btnShowDamageMeter", () => UIManager.Instance.Pop(new PopupDamageMeter(battle)), static () => Lang.K.main_panel_battle_damagerecord)
                .Neutral().Sharing())
            .Spaced(20).Wide(InnerWidth),
        Button("btnHome", battle.GoHome, static () => Lang.K.main_confirm).Primary().As(KeyRole.Back).Guarded().Wide(460))
        .WithHero(battle.Player, result.IsSuccess && (result.IsBest || battle.Player is not { IsDead: true }));

    private bool IsLastChapterWon() => result is { Contents: BattleContents.MainStage, IsChallenge: false, IsClear: true }
        && battle.BattleLevel == battle.BattleStageDataManager.MainStageData.Count - 1;

    /// <summary>Scored battles announce it on the ribbon.</summary>
    private bool ShowsNewBest => result is { IsBest: true, IsScored: false };

    private Node Ribbon() => !result.IsScored ? ResultHero.Ribbon(result.IsClear)
        : Widgets.Ribbon(() => result.IsBest ? Lang.K.main_new_best : result.HasScore ? Lang.K.main_well_fought : Lang.K.main_battle_over);

    private string Title() => result.Contents == BattleContents.MainStage
        ? $"{battle.GetStageTitle()}<br><size=34>{Lang.GetStringFromKey("chapter_name_" + battle.BattleLevel)}</size>"
        : battle.GetStageTitle();

    private Flow Scores() => Column(
        Label("txtCurrentScore", () => result, result => BattleContentsManager.GetResultTexts(result, battle.Services).Score).Styled(TextStyles.Title)
            .Colored(result.IsClear ? Palette.Good : Palette.Cream),
        Label("txtHighScore", () => result,
            result => ShowsNewBest ? Lang.K.main_new_best : $"{Lang.K.main_high_score} {BattleContentsManager.GetResultTexts(result, battle.Services).Best}")
            .Sized(ShowsNewBest ? 38 : 30).Colored(ShowsNewBest ? Palette.Value : Palette.Muted)).Spaced(0).Padded(48, 16).OnWell().Wide(InnerWidth);

    /// <summary>Why the battle was lost, how close it was, and whether it cost a ticket.</summary>
    private Flow Explanation() => Column([.. battle.GetDefeatReasons(result).Select(static reason => Label("txtReason", () => reason))]).Spaced(6);

    /// <summary>The three goals of a challenge; the stars that were earned light up one after another.</summary>
    private Flow Stars()
    {
        ChallengeModeQuestType[] goals =
            [ChallengeModeQuestType.StageClear, ChallengeRules.MissionOf(battle.BattleLevel), ChallengeModeQuestType.StagePerfectClear];
        var (stars, rows) = (Row().Spaced(20).Along(Align.Middle), Column().Spaced(8).Across(Align.Stretch));
        for (var star = 0; star < goals.Length; star++)
        {
            var goal = goals[star];
            var bigStar = Icon("ui_star_off", 130);
            stars.Add(bigStar);
            if (star < result.Stars.Count)
                bigStar.Delay(StarInterval).After(StarsDelay + StarInterval * star).Then(() => bigStar.Sprite = "ui_star");
            rows.Add(Row(Icon(result.Stars.Contains(star) ? "ui_star" : "ui_star_off", 44),
                Label("txtChallengeGoal", () => goal.GetName()).Left().Sharing()).Spaced(14).Padded(20, 8));
        }
        return Column(stars, rows).Spaced(16).Wide(InnerWidth).Across(Align.Stretch);
    }

    private Node Rewards()
    {
        var grid = ItemGrid("rewards", () => _rewards).UpTo(RewardsHeight);
        // No overshoot, because the list would clip it.
        grid.WhenShown(static grid => grid.Animate(0.26f, Easing.CubicOut, progress => grid.Content.Scale = new Vector2(progress)).After(RewardsDelay));
        return Column(grid).Padded(20, 0).OnWell().Wide(InnerWidth).Across(Align.Stretch).ShownWhile(() => _rewards.Count > 0);
    }
}
