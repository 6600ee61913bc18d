using System.Globalization;

namespace Quorvane.Social;

/// <summary>What has honors. The names are part of the keys under which the backend keeps the holders.</summary>
public enum HonorContentType
{
    None = 0,
    MainChapter = 1,
    Challenge = 2,
    Catacomb = 3,
    GoldTemple = 4,
    Arsenal = 5,
    Mine = 6,
}

/// <summary>A goal for which the first who reaches it is honored.</summary>
public sealed record HonorSlot(HonorContentType Type, int Milestone)
{
    public string Key { get; } = string.Create(CultureInfo.InvariantCulture, $"{Type}_{Milestone:D4}");
}

public static class HonorContentTypeExtension
{
    private static readonly Dictionary<HonorContentType, (RankType Board, HonorSlot[] Slots)> Ladders = new()
    {
        [HonorContentType.MainChapter] = (RankType.Stage, Ladder(HonorContentType.MainChapter, step: 10, last: 30)),
        [HonorContentType.Challenge] = (RankType.Challenge, Ladder(HonorContentType.Challenge, step: 30, last: 90)),
        [HonorContentType.Catacomb] = (RankType.Catacomb, Ladder(HonorContentType.Catacomb, step: 5, last: 20)),
        [HonorContentType.GoldTemple] = (RankType.GoldTemple, Ladder(HonorContentType.GoldTemple, step: 5, last: 20)),
        [HonorContentType.Arsenal] = (RankType.Arsenal, Ladder(HonorContentType.Arsenal, step: 5, last: 20)),
        [HonorContentType.Mine] = (RankType.Mine, Ladder(HonorContentType.Mine, step: 5, last: 20)),
    };

    public static IReadOnlyList<HonorSlot> AllSlots { get; } = [.. Ladders.Values.SelectMany(static ladder => ladder.Slots)];

    public static IReadOnlyList<HonorSlot> GetSlots(this HonorContentType type) => Ladders.GetValueOrDefault(type).Slots ?? [];

    public static RankType GetBoard(this HonorContentType type) => Ladders[type].Board;

    public static HonorContentType ToHonorContentType(this RankType rankType) => Ladders.FirstOrDefault(ladder => ladder.Value.Board == rankType).Key;

    public static string GetName(this HonorContentType type) => type switch
    {
        HonorContentType.MainChapter => Lang.K.main_chapter,
        HonorContentType.Challenge => Lang.K.view_locale_MainPopupChallenge,
        HonorContentType.Catacomb => Lang.K.main_Catacomb,
        HonorContentType.GoldTemple => Lang.K.main_GoldTemple,
        HonorContentType.Arsenal => Lang.K.main_Arsenal,
        HonorContentType.Mine => Lang.K.main_Mine,
        _ => "",
    };

    private static HonorSlot[] Ladder(HonorContentType type, int step, int last) =>
        [.. Enumerable.Range(1, last / step).Select(turn => new HonorSlot(type, turn * step))];
}
