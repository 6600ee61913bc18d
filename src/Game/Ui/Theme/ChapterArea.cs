namespace Quorvane.Ui;

/// <summary>A stretch of the road through the kingdom, with its name, its pictures and its tune.</summary>
/// <param name="Chapters">From 0.</param>
internal sealed record ChapterArea(Range Chapters, Func<string> Name, Land Land, BGMType Music)
{
    public static IReadOnlyList<ChapterArea> All { get; } =
    [
        new(0..10, static () => Lang.K.main_area_0, Land.Meadow, BGMType.Tuskel_Chapter_0),
        new(10..20, static () => Lang.K.main_area_1, Land.Frost, BGMType.Tuskel_Chapter_1),
        new(20..30, static () => Lang.K.main_area_2, Land.Ember, BGMType.Tuskel_Chapter_2),
        new(30..40, static () => Lang.K.main_area_3, Land.Ruins, BGMType.Tuskel_Chapter_3),
        new(40..50, static () => Lang.K.main_area_4, Land.Catacomb, BGMType.Tuskel_Chapter_4),
        new(50..60, static () => Lang.K.main_area_5, Land.Coast, BGMType.Tuskel_Chapter_5),
        new(60..70, static () => Lang.K.main_area_6, Land.Glass, BGMType.Tuskel_Chapter_6),
        new(70..80, static () => Lang.K.main_area_7, Land.Roots, BGMType.Tuskel_Chapter_7),
        new(80..90, static () => Lang.K.main_area_8, Land.Copper, BGMType.Tuskel_Chapter_8),
        new(90..100, static () => Lang.K.main_area_9, Land.Drowned, BGMType.Tuskel_Chapter_9),
        new(100..110, static () => Lang.K.main_area_10, Land.Peaks, BGMType.Tuskel_Chapter_10),
        new(110..120, static () => Lang.K.main_area_11, Land.Orchard, BGMType.Tuskel_Chapter_11),
        new(120..130, static () => Lang.K.main_area_12, Land.Clouds, BGMType.Tuskel_Chapter_12),
        new(130..140, static () => Lang.K.main_area_13, Land.Court, BGMType.Tuskel_Chapter_13),
        // The hero is home again, so his first tune returns.
        new(140..150, static () => Lang.K.main_area_14, Land.Home, BGMType.Tuskel_Chapter_0),
    ];

    /// <summary>The number of chapters in all areas.</summary>
    public static int ChapterCount => All[^1].Chapters.End.Value;

    /// <summary>The area's best-paying chapter.</summary>
    public int LastChapter => Chapters.End.Value - 1;

    /// <summary>The index of a chapter's area. Chapters beyond the road belong to the last one.</summary>
    public static int IndexOf(int chapter)
    {
        var index = 0;
        while (index < All.Count - 1 && chapter > All[index].LastChapter)
            index++;
        return index;
    }
}
