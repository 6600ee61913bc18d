using System.Globalization;

namespace Quorvane.Startup;

/// <summary>When progress is missing: offers the backups of the heroes or, if there are none, to look again or start over.</summary>
public sealed class PopupRecovery(IReadOnlyList<Backup> backups, Action<RecoveryChoice> choose) : Popup
{
    private readonly List<(int Chapter, long Time)> _heroes =
        [.. backups.Select(static backup => (DataConvertManager.JsonToObject<SaveData>(backup.Save)?.PlayData.Stage?.Chapter ?? 0, backup.Time))];

    protected override bool ClosesOutside => false;

    private bool IsLost => _heroes.Count == 0;

    protected override Node Build() => Frame(() => IsLost ? Lang.K.main_recovery_lost_title : Lang.K.main_recovery_title,
        Paragraph("txtDescription", () => IsLost ? Lang.K.main_recovery_lost_text : Lang.K.main_recovery_text).Mid().Wide(780),
        Column().Spaced(16).Each(() => _heroes, HeroRow).ShownWhile(() => !IsLost),
        Row(
            Button("btnAnew", () => Choose(RecoveryChoice.StartOver), static () => Lang.K.main_recovery_anew).Neutral().Guarded().Wide(360),
            IsLost
                ? Button("btnAgain", () => Choose(RecoveryChoice.Again), static () => Lang.K.main_recovery_again)
                    .Primary().As(KeyRole.Back).Guarded().Wide(440)
                : Button("btnGoOn", () => Choose(RecoveryChoice.Resume), static () => Lang.K.main_recovery_go_on)
                    .Primary().As(KeyRole.Back).Guarded().Wide(440))
            .Spaced(24));

    private static Flow HeroRow(Func<(int Chapter, long Time)> hero) => Row(
        new FigureImage("Tuskel").Sized(200, 200),
        Column(
            Label("txtChapter", () => hero().Chapter, static chapter => Lang.K.main_battlecontent_chapter(chapter + 1)).Left().Colored(Palette.Value),
            Label("txtChapterName", () => hero().Chapter, static chapter => Lang.GetStringFromKey($"chapter_name_{chapter}")).Styled(TextStyles.Name).Left(),
            Label("txtDate", () => hero().Time,
                static time => TimeUtils.TimestampToLocalDateTime(time).ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture))
                .Left().Colored(Palette.Muted)).Spaced(8).Across(Align.Stretch).Sharing())
        .Spaced(24).Padded(24, 20).OnCard().Wide(InnerWidth);

    private void Choose(RecoveryChoice choice)
    {
        Close();
        choose(choice);
    }
}

public enum RecoveryChoice
{
    /// <summary>Looks for the missing data again.</summary>
    Again,
    Resume,
    StartOver,
}
