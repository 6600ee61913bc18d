using System.Globalization;

namespace Quorvane.Startup;

/// <summary>Offers the newest backup to a player whose progress is gone, or asks him where it is when there is none.</summary>
public sealed class PopupRecovery(Backup? backup, Action<RecoveryChoice> choose) : Popup
{
    private readonly StageSaveData? _stage = backup is null ? null : DataConvertManager.JsonToObject<SaveData>(backup.Save)?.PlayData.Stage;

    protected override bool ClosesOutside => false;

    private int Chapter => _stage?.Chapter ?? 0;

    protected override Node Build() => Frame(() => backup is null ? Lang.K.main_recovery_lost_title : Lang.K.main_recovery_title,
        Paragraph("txtDescription", () => backup is null ? Lang.K.main_recovery_lost_text : Lang.K.main_recovery_text).Mid().Wide(780),
        Kept().ShownWhile(() => backup is not null),
        Row(
            Button("btnAnew", () => Choose(RecoveryChoice.Anew), static () => Lang.K.main_recovery_anew).Neutral().Guarded().Wide(360),
            backup is null
                ? Button("btnAgain", () => Choose(RecoveryChoice.Again), static () => Lang.K.main_recovery_again).Primary().Guarded().Wide(440)
                : Button("btnGoOn", () => Choose(RecoveryChoice.GoOn), static () => Lang.K.main_recovery_go_on).Primary().Guarded().Wide(440)).Spaced(24));

    private Flow Kept() => Row(
        new FigureImage("Tuskel").Sized(200, 200),
        Column(
            Label("txtChapter", () => Chapter, static chapter => Lang.K.main_battlecontent_chapter(chapter + 1)).Left().Coloured(Palette.Value),
            Label("txtChapterName", () => Chapter, static chapter => Lang.GetStringFromKey($"chapter_name_{chapter}")).Styled(TextStyles.Name).Left(),
            Label("txtDate", () => backup!.Time, static time => TimeUtils.TimestampToLocalDateTime(time).ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture))
                .Left().Coloured(Palette.Muted)).Spaced(8).Across(Side.Stretch).Sharing())
        .Spaced(24).Padded(24, 20).OnCard().Wide(Inner);

    private void Choose(RecoveryChoice choice)
    {
        Close();
        choose(choice);
    }
}

public enum RecoveryChoice
{
    /// <summary>To look once more for what is missing.</summary>
    Again,
    GoOn,
    Anew,
}
