using System.Globalization;

namespace Quorvane.Dungeons;

/// <summary>The player's last matches, the newest first.</summary>
public sealed class PopupPvpRecord(PvpManager arena) : Popup
{
    private List<PvpMatchRecord> _matches = [];

    protected override Node Build() => Frame(static () => Lang.K.main_popup_pvp_record_title,
        List("matches", () => _matches, InnerWidth, 132, ItemPvpRecord).UpTo(1056).Wide(InnerWidth).ShownWhile(() => _matches.Count > 0),
        EmptyState("atlas_main_icon_pvp", static () => Lang.K.main_popup_pvp_record_txt_empty_list, () => _matches.Count == 0),
        CloseButton(Close));

    protected override void OnOpening() => _matches = [.. arena.Record.MatchLogs!.AsEnumerable().Reverse()];

    private UIButton ItemPvpRecord(Func<PvpMatchRecord> match) => Touchable("btnUserInfo", () => ShowOpponent(match()),
        PortraitWidgets.Portrait(() => match().opponentId, () => match().portrait, 92),
        Column(
            Label("txtPlayerName", () => match().name ?? "").Left(),
            Label("txtRecordTime", () => match().time,
                    static time => time < 1 ? "" : TimeUtils.TimestampToLocalDateTime(time).ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture))
                .Styled(TextStyles.Small).Colored(Palette.Muted).Left()).Spaced(6).Across(Align.Stretch).Sharing(),
        Label("txtWin", () => match().isWin, static isWin => isWin ? Lang.K.main_popup_pvp_record_txt_win : Lang.K.main_popup_pvp_record_txt_lose)
            .Styled(TextStyles.Button).Wide(200).Colored(() => match().isWin ? Palette.Good : Palette.Bad),
        Label("txtRate", () => match().rate, static rate => ArenaWidgets.Signed(rate)).Styled(TextStyles.Name).Right().Wide(120))
        .Spaced(20).Padded(20, 10, 32, 10).OnCard();

    private void ShowOpponent(PvpMatchRecord match) =>
        arena.ShowProfile(new RankData { numberId = match.opponentId, name = match.name, score = match.score, power = match.power });
}
