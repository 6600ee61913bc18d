namespace Quorvane.Lobby;

// How far the player has come, and what comes next.
public sealed partial class PanelMain
{
    /// <summary>Lower values barely weaken hits, and new players lack penetration.</summary>
    private const float MinDefence = 0.02f;

    private BigNumber _defence;
    private readonly PopupRewardIndicator _rewardIndicator = new(Get<StageManager>());

    private Node ChapterPlate() => Group(
        Label("txtChapter", () => Chapter, static chapter => Lang.K.main_battlecontent_chapter(chapter + 1))
            .Sized(34).Coloured(Palette.Heading).Pinned(0.5f, 0, 0, 25),
        Label("txtChapterName", () => Chapter, static chapter => Lang.GetStringFromKey($"chapter_name_{chapter}"))
            .Styled(TextStyles.Title).Sized(46).At(110, 60, 472, 100),
        Button("btnChapterInfo", () => UIManager.Instance.Pop<PopupStageInfo>(popup => popup.SetData(BattleContents.MainStage, Chapter)),
            Icon("ui_info", 44)).Neutral().Sized(84, 84).Pinned(1, 0, 24, 24),
        WaveBar().At(44, 162, 544, 48),
        Touchable("btnChapterReward", static () => UIManager.Instance.Pop(PopupType.Popup_ChapterReward),
            Icon("atlas_main_icon_mainpopupchapterreward", 104)).Around(608, 180).Badged(() => _stages.OnIsBadgeChapterReward.CurrentValue)
            .LockedBy(_locks.GetLockContainer(ViewLocale.MainPopupChapterReward)),
        ChapterFigures().At(24, 234, 648, 54))
        .OnPanel().Bound(() => HasChapterFigures, static (plate, isTall) => plate.High(isTall ? 316 : 252));

    private Bar WaveBar() => Bar(() => (float)Wave / WaveCount, Palette.Progress).With(
        Label("txtHighScore", () => (Wave, WaveCount), static waves => $"{Lang.K.main_wave} {waves.Wave} / {waves.WaveCount}").Sized(28).Outlined().Filling());

    private bool HasChapterFigures => AsksForPenetration || _stages.Record?.TotalDamage > 0;

    private Flow ChapterFigures() => Row(
        Label("txtHighTotalDamage", () => _stages.Record?.TotalDamage ?? 0, static damage => $"{Lang.K.main_panel_main_highdamage} {damage.ToString().Coloured(Palette.Value)}")
            .Sized(24).Coloured(Palette.Muted).ShownWhile(() => _stages.Record?.TotalDamage > 0),
        Label("txtRequirePen", () => (_defence, StatCalculator.GetStat(StatType.Penetration).CompareTo(_defence)), now => RecommendedPenetration(now.Item2))
            .Sized(24).Coloured(Palette.Muted).ShownWhile(() => AsksForPenetration))
        .Spaced(20).Padded(10, 0).Along(Side.Middle).OnWell().ShownWhile(() => HasChapterFigures);

    private bool AsksForPenetration => _defence >= MinDefence;

    private int Wave => _stages.Record?.Wave ?? 0;

    private int WaveCount => _stages.Definitions.GetChapterWaveCount(Chapter);

    /// <summary>The waiting chapter reward, or else the next content to open.</summary>
    private Node NextGoal()
    {
        var (next, icon, stage) = (ViewLocale.None, "", (StageClearCondition?)null);
        return Group(
            _rewardIndicator.Filling(),
            Group(
                Icon(() => icon, 84).Around(66, 56),
                Label("txtNextContentName", () => next, static next => Lang.K.main_labelled(Lang.K.main_next, next.GetName())).Sized(32).Left().At(130, 10, 530, 46),
                Label("txtNextContentGoal", () => _locks.GetLockContainer(next).GetLockDescription()).Sized(26).Coloured(Palette.Muted).Left().At(130, 58, 318, 40),
                Bar(() => stage is null ? 0 : (float)stage.Progress / stage.TargetStage, Palette.ProgressCool).With(
                    Label("txtNextContentProgress", () => (stage?.Progress, stage?.TargetStage), static now => $"{now.Progress} / {now.TargetStage}")
                        .Styled(TextStyles.Small.Outlined()).Filling()).At(460, 58, 200, 38))
                .OnCard().Filling().Named("nextContentGuide").Bound(_locks.GetNextMilestone, (_, content) => (next, icon, stage) =
                    (content, content.GetImage()?.Name ?? "", content is ViewLocale.None ? null : _locks.GetLockContainer(content).Condition<StageClearCondition>()))
                .ShownWhile(() => !_rewardIndicator.CheckClear() && _locks.GetNextMilestone() != ViewLocale.None));
    }

    /// <summary>The penetration the chapter calls for, coloured by whether the hero has it.</summary>
    private string RecommendedPenetration(int comparison)
    {
        // Formatted as in the stat list, so the two can be compared.
        var advised = StatCategory.FormatValue(StatType.Penetration, _defence);
        return Lang.K.main_recommend_pen(comparison switch
        {
            > 0 => advised.Coloured(Palette.Good),
            < 0 => advised.Coloured(Palette.Bad),
            _ => advised,
        });
    }
}
