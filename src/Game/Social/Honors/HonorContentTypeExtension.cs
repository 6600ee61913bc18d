namespace Quorvane.Social;

public static class HonorContentTypeExtension
{
    private static readonly Dictionary<HonorContentType, (RankType Board, HonorSlot[] Slots)> Ladders = new(
    [
        Ladder(HonorContentType.MainChapter, RankType.Stage, step: 10, last: ChapterArea.ChapterCount),
        Ladder(HonorContentType.Challenge, RankType.Challenge, step: 30, last: ChapterArea.ChapterCount * ChallengeModeManager.MaxStageStar),
        .. from dungeon in Dungeon.All
            where dungeon.Board is not null
            select Ladder(dungeon.Honor, dungeon.Board!.Value, step: 5, last: Dungeon.LevelAfterMainStage),
    ]);

    public static IReadOnlyList<HonorSlot> AllSlots { get; } = [.. Ladders.Values.SelectMany(static ladder => ladder.Slots)];

    public static IReadOnlyList<HonorSlot> GetSlots(this HonorContentType type) => Ladders.GetValueOrDefault(type).Slots ?? [];

    public static RankType GetBoard(this HonorContentType type) => Ladders[type].Board;

    public static HonorContentType ToHonorContentType(this RankType rankType) => Ladders.FirstOrDefault(ladder => ladder.Value.Board == rankType).Key;

    public static string GetName(this HonorContentType type) => type switch
    {
        HonorContentType.None => "",
        HonorContentType.MainChapter => Lang.K.main_chapter,
        _ => type.GetBoard().GetRankName(),
    };

    private static KeyValuePair<HonorContentType, (RankType Board, HonorSlot[] Slots)> Ladder(HonorContentType type, RankType board, int step, int last) =>
        new(type, (board, [.. Enumerable.Range(1, last / step).Select(number => new HonorSlot(type, number * step))]));
}
