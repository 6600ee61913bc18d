namespace Quorvane.BattleUi;

// Above the field: progress, the boss, missions and kills.
public sealed partial class PanelBattle
{
    private const int MinKillStreak = 10;

    /// <summary>From this chapter on, counted from 0, it helps to see how others have won it.</summary>
    private const int FirstClearLogChapter = 10;

    private const float UrgentTime = 5;

    private Node Top() => Group(
        new Image("dusk") { IsStretched = true }.Sized(1080, 330),
        PauseButton(), SpeedButton().ShownWhile(() => !Battle.IsFirstChapter),
        AutoPlayButton.Of("btnAutoBattle", Battle),
        Button("btnClearRecord", () => Battle.Choices.Add(new ClearLogChoice()), Icon("atlas_main_icon_mainranking", 60)).Neutral()
            // While a slot machine runs, each press would queue another list.
            .EnabledWhile(() => !Battle.Choices.IsHeld)
            .At(24, 132, 96, 96).ShownWhile(() => Battle.IsMainBattleMode && Battle.BattleLevel >= FirstClearLogChapter),
        Label("txtStageName", Battle.GetStageTitle).Sized(38).Outlined().Colored(Palette.Heading).At(140, 22, 800, 56),
        Row(Label("txtStageWave", () => (Battle.BattleLevel, Battle.BattleWaveLevel, Battle.BattleWaves), _ => Battle.GetWaveText()).Outlined()
                .ShownWhile(() => Battle.IsMainBattleMode || IsRuneDungeon),
            Label("txtBattleRemainTime", () => (int)MathF.Round(Battle.BattleRemainTime), static seconds => Lang.K.main_second(seconds)).Outlined()
                .Bound(() => Battle.BattleRemainTime < 10, static (label, isShort) => label.Color = isShort ? Palette.Bad : Palette.Muted)
                .ShownWhile(() => Battle.BattleTime > 0 && !IsRuneDungeon))
            .Spaced(24).Along(Align.Middle).At(140, 74, 800, 44),
        BossHp(), Progress());

    private Node BossHp() => Group(
        new BossBar(_bossLines).At(66, 0, 700, 60),
        Label("txtBossName", () => _bossLines.BossKey, static boss => boss?.GetMonsterName() ?? "").Sized(32).Outlined().At(150, 0, 480, 60),
        Label("txtHpLine", () => _bossLines.Count, _ => _bossLines.Text).Sized(38).Outlined().Colored(Palette.Value).Right().At(620, 0, 130, 60),
        new Image("diamond").Tinted(Palette.EnemyHp[0]).At(-6, -32, 124, 124),
        new BossPortrait(() => _bossLines.BossKey?.ToString() ?? "").At(-14, -64, 140, 152),
        // The rune dungeon shows its rewards there.
        IsRuneDungeon ? null : _bossEffects.Pinned(0.5f, 1, 0, -34))
        .At(164, 150, 766, 60).ShownWhile(() => _bossLines.BossKey is not null);

    private Node Progress() => Battle is StageBattleManager stage
        ? Group(
                new BattleWaveProgress(stage).Filling().ShownWhile(() => !stage.IsRushOrEliteWave),
                Targets(stage).Filling().ShownWhile(() => stage.IsRushOrEliteWave))
            .At(130, 158, 780, 44).ShownWhile(() => _bossLines.BossKey is null)
        : Bar(() => Battle.Progress ?? 0, Palette.Progress)
            .With(Label("txtWaveProgress", () => (int)(100 * (Battle.Progress ?? 0)), Percent).Sized(28).Outlined().Filling())
            .At(130, 158, 820, 48).ShownWhile(() => _bossLines.BossKey is null && !IsRuneDungeon);

    /// <summary>Targets left in a rush or elite wave.</summary>
    private static Bar Targets(StageBattleManager stage) => Bar(() => (float)stage.EventWaveRemainCount / Math.Max(1, stage.EventWaveGoal), Palette.EnemyHp[0])
        .With(Row(Icon("skull", 40), Label("txtWaveProgress", () => stage.EventWaveRemainCount, static count => $"x{count}").Sized(32).Outlined())
            .Spaced(10).Along(Align.Middle).Filling());

    private Flow Missions() => Column(
            Column().Spaced(10).Across(Align.Stretch).Each(() => Battle.Missions, Mission),
            Column().Spaced(8).Across(Align.Stretch).Each(() => _damageShares.Entries, DamageShare))
        .Spaced(12).Padded(16, 16).Across(Align.Stretch).OnCard()
        .At(24, IsRuneDungeon ? 430 : 250).Wide(250).ShownWhile(() => _damageShares.Entries.Count > 0 || HasListedMission()).Named("missions");

    private bool HasListedMission()
    {
        foreach (var mission in Battle.Missions)
        {
            if (IsListed(mission))
                return true;
        }
        return false;
    }

    /// <summary>Hides the mission to clear the waves, which have a bar of their own, and a challenge's goal while a timed mission covers it.</summary>
    private bool IsListed(BattleMission mission) => mission.IsShowMission && mission.Type switch
    {
        BattleMissionType.MainBattle => false,
        BattleMissionType.MainBattle_Chall_1 =>
            !ChallengeRules.RequiresQuickBossKill(Battle.BattleLevel) || Battle.GetBattleMission(BattleMissionType.KillBoss) is null,
        _ => true,
    };

    private Node Mission(Func<BattleMission> mission) => Column(
            Paragraph("txtMission", () => mission().Name).Sized(24),
            Label("txtProgress", () => (mission().CurrentProgress, mission().Goal), static progress => $"{progress.CurrentProgress}/{progress.Goal}")
                .Sized(26).Colored(Palette.Value).Left().ShownWhile(() => mission().Goal > 0),
            Bar(() => mission().RemainTime / mission().Timer, Palette.EnemyHp[1])
                .With(Label("txtMissionTimer", () => (int)MathF.Ceiling(mission().RemainTime), static seconds => Lang.K.main_second(seconds))
                    .Sized(24).Outlined().RedWhile(() => mission().RemainTime <= UrgentTime).Filling())
                .High(36).ShownWhile(() => mission().Timer > 0))
        .Spaced(6).Across(Align.Stretch).ShownWhile(() => IsListed(mission()));

    private Flow DamageShare(Func<DamageShares.Entry> entry) => Row(
        // Upgrades share their skill's icon, but not its mark.
        Icon(() => entry().Icon, 46).With(SkillMark(() => entry().Skill, 46)),
        Bar(() => entry().Share / _damageShares.Entries[0].Share, Palette.Progress).With(
            Label("txtShare", () => (int)MathF.Round(entry().Share * 100), Percent).Sized(24).Outlined().Right().Filling(8, 0, 12, 0))
            .High(36).Sharing())
        .Spaced(8);

    private Node Kills() => Group(
        Label("txtMultiKillCount", () => Battle.KillStreak.Count, static count => Lang.K.main_kill(count))
            .Styled(TextStyles.Name).Colored(Palette.Value).Right().At(0, 0, 300, 64),
        Bar(() => Battle.KillStreak.RemainingShare, Palette.EnemyHp[1]).At(86, 64, 214, 30))
        .At(750, 250, 300, 100).ShownWhile(() => Battle.KillStreak.Count >= MinKillStreak);
}
