namespace Quorvane.Tests.Core;

public class RewardTrackLayoutTests
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(20, 150)]
    [InlineData(30, 200)]
    [InlineData(50, 200)]
    public void The_head_walks_from_node_to_node(float point, float progress) =>
        Assert.Equal(progress, RewardTrackLayout.WorldProgress([10, 30], point, 100));

    [Theory]
    [InlineData(100, 0, RewardTrackStage.HeadMove)]
    [InlineData(400, 200, RewardTrackStage.TrackScroll)]
    [InlineData(900, 600, RewardTrackStage.EndHeadMove)]
    public void The_track_scrolls_under_a_pinned_head(float progress, float offset, RewardTrackStage stage)
    {
        var scrolled = RewardTrackLayout.ContainerOffset(progress, viewportWidth: 400, pinRatio: 0.5f, trackLength: 1000);

        Assert.Equal(offset, scrolled);
        Assert.Equal(stage, RewardTrackLayout.GetStage(scrolled, RewardTrackLayout.MaxOffset(1000, 400)));
    }

    [Fact]
    public void Each_passed_milestone_is_announced_once()
    {
        var cursor = new RewardMilestoneCursor();
        cursor.Reset(1);
        var announced = new List<int>();

        while (cursor.TryNext(3, out var index))
            announced.Add(index);

        Assert.Equal([1, 2], announced);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(150, 1)]
    [InlineData(250, 2)]
    [InlineData(500, 4)]
    public void The_tab_of_the_section_in_view_is_lit(float scrolled, int section) =>
        Assert.Equal(section, ScrollSectionSelector.GetActiveSection(scrolled, 500, [0, 100, 200, 300, 900], [false, true, true, false, true]));
}
