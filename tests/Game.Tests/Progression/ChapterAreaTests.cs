namespace Quorvane.Tests.Progression;

public sealed class ChapterAreaTests
{
    [Fact]
    public void Every_chapter_lies_in_one_area_and_every_area_has_its_sprites()
    {
        var chapters = DataLoader.DataLoad<BattleStageData>("Data/ChapterData").Count;
        var inAreas = ChapterArea.All.SelectMany(static area =>
            Enumerable.Range(area.Chapters.Start.Value, area.Chapters.End.Value - area.Chapters.Start.Value)).ToList();
        Assert.Equal("", string.Join(" ", Enumerable.Range(0, chapters).Except(inAreas).Select(static chapter => $"Chapter {chapter + 1} lies in no area.")));
        Assert.Equal(Enumerable.Range(0, chapters), inAreas);
        Assert.DoesNotContain(ChapterArea.All.SelectMany(static area => area.Land.Props.Append(area.Land.Ground).Append(area.Land.Clearing)),
            static sprite => !Stage.Sprites.Contains(sprite));
    }
}
