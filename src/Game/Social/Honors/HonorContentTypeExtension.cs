namespace Quorvane.Social;

public static class HonorContentTypeExtension
{
    private static readonly Dictionary<HonorContentType, (RankType Board, HonorSlot[] Slots)> HonorsByType = new(
    [
        CreateHonors(HonorContentType.MainChapter, RankType.Stage, step: 10, maxMilestone: ChapterArea.ChapterCount),
        CreateHonors(HonorContentType.Challenge, RankType.Challenge, step: 30, maxMilestone: ChapterArea.ChapterCount * ChallengeModeManager.MaxStageStar),
        .. from dungeon in Dungeon.All
            where dungeon.Board is not null
            select CreateHonors(dungeon.Honor, dungeon.Board!.Value, step: 5, maxMilestone: Dungeon.LevelAfterMainStage),
    ]);

    public static IReadOnlyList<HonorSlot> AllSlots { get; } = [.. HonorsByType.Values.SelectMany(static entry => entry.Slots)];

    public static IReadOnlyList<HonorSlot> GetSlots(this HonorContentType type) => HonorsByType.GetValueOrDefault(type).Slots ?? [];

    public static RankType GetBoard(this HonorContentType type) => HonorsByType[type].Board;

    public static HonorContentType ToHonorContentType(this RankType rankType) => HonorsByType.FirstOrDefault(entry => entry.Value.Board == rankType).Key;

    public static string GetName(this HonorContentType type) => type switch
    {
        HonorContentType.None => "",
        HonorContentType.MainChapter => Lang.K.main_chapter,
        _ => type.GetBoard().GetRankName(),
    };

    private static KeyValuePair<HonorContentType, (RankType Board, HonorSlot[] Slots)> CreateHonors(
        HonorContentType type, RankType board, int step, int maxMilestone) =>
        new(type, (board, [.. Enumerable.Range(1, maxMilestone / step).Select(number => new HonorSlot(type, number * step))]));
}
