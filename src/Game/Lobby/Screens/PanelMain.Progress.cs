namespace Quorvane.Lobby;

// How far the player has come, and what comes next.
public sealed partial class PanelMain
{
    /// <summary>Lower values barely weaken hits, and new players lack penetration.</summary>
    private const float MinDefense = 0.02f;

    private BigNumber _monsterDefense;
    private readonly PopupRewardIndicator _rewardIndicator = new(Get<StageManager>());

    private Node ChapterPlate() => Group(
        Label("txtChapter", () => Chapter, static chapter => Lang.K.main_battlecontent_chapter(chapter + 1))
            .Sized(34).Colored(Palette.Heading).Pinned(0.5f, 0, 0, 25),
        Label("txtChapterName", () => Chapter, static chapter => Lang.GetStringFromKey($"chapter_name_{chapter}"))
            .Styled(TextStyles.Title).Sized(46).At(110, 60, 472, 100),
        Button("btnChapterInfo", () => UIManager.Instance.Pop<PopupStageInfo>(popup => popup.SetData(BattleContents.MainStage, Chapter)),
            Icon("ui_info", 44)).Neutral().Sized(84, 84).Pinned(1, 0, 24, 24),
        WaveBar().At(44, 162, 544, 48),
        Touchable("btnChapterReward", static () => UIManager.Instance.Pop(PopupType.Popup_ChapterReward),
            Icon("atlas_main_icon_mainpopupchapterreward", 104)).CenterAt(608, 180).Badged(() => _stages.OnIsBadgeChapterReward.CurrentValue)
            .LockedBy(_locks.GetLockContainer(ViewLocale.MainPopupChapterReward)),
        ChapterFigures().At(24, 234, 648, 54))
        .OnPanel().Bound(() => HasChapterFigures, static (plate, isTall) => plate.High(isTall ? 316 : 252));

    private Bar WaveBar() => Bar(() => (float)Wave / WaveCount, Palette.Progress).With(
        Label("txtHighScore", () => (Wave, WaveCount), static waves => $"{Lang.K.main_wave} {waves.Wave} / {waves.WaveCount}").Sized(28).Outlined().Filling());

    private bool HasChapterFigures => RequiresPenetration || _stages.Record?.TotalDamage > 0;

    private Flow ChapterFigures() => Row(
        Label("txtHighTotalDamage", () => _stages.Record?.TotalDamage ?? 0,
            static damage => $"{Lang.K.main_panel_main_highdamage} {damage.ToString().Colored(Palette.Value)}")
            .Sized(24).Colored(Palette.Muted).ShownWhile(() => _stages.Record?.TotalDamage > 0),
        Label("txtRequirePen", () => (_monsterDefense, StatCalculator.GetStat(StatType.Penetration).CompareTo(_monsterDefense)),
            penetration => RecommendedPenetration(penetration.Item2))
            .Sized(24).Colored(Palette.Muted).ShownWhile(() => RequiresPenetration))
        .Spaced(20).Padded(10, 0).Along(Align.Middle).OnWell().ShownWhile(() => HasChapterFigures);

    private bool RequiresPenetration => _monsterDefense >= MinDefense;

    private int Wave => _stages.Record?.Wave ?? 0;

    private int WaveCount => _stages.Definitions.GetChapterWaveCount(Chapter);

    /// <summary>The waiting chapter reward, or else the next content to open.</summary>
    private Node NextGoal()
    {
        var (nextContent, icon, condition) = (ViewLocale.None, "", (StageClearCondition?)null);
        return Group(
            _rewardIndicator.Filling(),
            Group(
                Icon(() => icon, 84).CenterAt(66, 56),
                Label("txtNextContentName", () => nextContent, static content => Lang.K.main_labelled(Lang.K.main_next, content.GetName()))
                    .Sized(32).Left().At(130, 10, 530, 46),
                Label("txtNextContentGoal", () => _locks.GetLockContainer(nextContent).GetLockDescription())
                    .Sized(26).Colored(Palette.Muted).Left().At(130, 58, 318, 40),
                Bar(() => condition is null ? 0 : (float)condition.Progress / condition.TargetStage, Palette.ProgressCool).With(
                    Label("txtNextContentProgress", () => (condition?.Progress, condition?.TargetStage), static goal => $"{goal.Progress} / {goal.TargetStage}")
                        .Styled(TextStyles.Small.Outlined()).Filling()).At(460, 58, 200, 38))
                .OnCard().Filling().Named("nextContentGuide").Bound(_locks.GetNextLocked, (_, content) => (nextContent, icon, condition) =
                    (content, content.GetImage()?.Name ?? "",
                        content is ViewLocale.None ? null : _locks.GetLockContainer(content).FindCondition<StageClearCondition>()))
                .ShownWhile(() => !_rewardIndicator.CheckClear() && _locks.GetNextLocked() != ViewLocale.None));
    }

    /// <summary>The penetration the chapter calls for, colored by whether the hero has it.</summary>
    private string RecommendedPenetration(int comparison)
    {
        // Formatted as in the stat list, so the two can be compared.
        var advised = StatCategory.FormatValue(StatType.Penetration, _monsterDefense);
        return Lang.K.main_recommend_pen(comparison switch
        {
            > 0 => advised.Colored(Palette.Good),
            < 0 => advised.Colored(Palette.Bad),
            _ => advised,
        });
    }
}
