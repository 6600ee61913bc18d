namespace Quorvane.Social;

/// <summary>The leaderboards of all contents.</summary>
public sealed class PopupRanking(HonorManager honors, StageManager stages, ChallengeModeManager challenges, NetworkManager? network) : Popup
{
    private static readonly RankType[] TabRankTypes = [RankType.Stage, .. Dungeon.Boards, RankType.Challenge];

    private readonly TabButtonGroup _tabs = new();
    private readonly Leaderboard[] _boards = Array.ConvertAll(TabRankTypes, type => new Leaderboard(network, type, () => ScoreOf(type, stages, challenges)));

    private Leaderboard Board => _boards[_tabs.Selected.Value];

    public static void Show(RankType rankType) => UIManager.Instance.Pop<PopupRanking>(popup => popup.SetRankType(rankType));

    /// <summary>Selects the board to show; one that isn't here selects the first.</summary>
    public void SetRankType(RankType rankType) => _tabs.Select(Math.Max(0, Array.IndexOf(TabRankTypes, rankType)));

    protected override Node Build()
    {
        foreach (var type in TabRankTypes)
            _tabs.Tab("tab" + type, () => type.GetRankName(), () => honors.HasUnclaimedReward(type.ToHonorContentType()), icon: type.GetRankImage()?.Name);
        return Frame(static () => Lang.K.main_popup_ranking_title,
            _tabs.Sized(InnerWidth, 148),
            new LeaderboardView(() => Board, InnerWidth).Sized(InnerWidth, 1110).Bound(() => Board, static (_, board) => board.Load()),
            Button("btnHonor", () => UIManager.Instance.Pop<PopupAchievedRank>(popup => popup.SetRankType(Board.Type)),
                    static () => Lang.K.main_popup_achievedrank)
                .WithIcon("Icon_GradeBadge_Gold").Wide(440).Badged(() => honors.HasUnclaimedReward(Board.Type.ToHonorContentType())),
            CloseButton(Close));
    }

    protected override void OnOpening() => Board.Load();

    private static long ScoreOf(RankType type, StageManager stages, ChallengeModeManager challenges) => type switch
    {
        RankType.Stage => stages.GetHighestStageToInt(),
        RankType.Challenge => challenges.GetTotalStarCount(),
        _ => Dungeon.Find(type) is { } dungeon ? stages.GetLevelsWon(dungeon.Contents) : 0,
    };
}
