using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

public sealed class NewsTests
{
    [Fact]
    public void News_open_by_themselves_once_not_each_day()
    {
        using var stage = new GameStage();
        var news = Main.Instance.Get<AnnouncementManager>();
        news.SetNotices([NewsOf(1)], []);
        Assert.True(news.IsNoticeDue);
        news.MarkShown();
        TimeUtils.PublishTimeData(new TimeChangeData(TimeUtils.GetCurrentTime() + 86_400_000, 1, 1, 1, 1));
        Assert.False(news.IsNoticeDue);
        news.SetNotices([NewsOf(1), NewsOf(2)], []);
        Assert.True(news.IsNoticeDue);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void News_leave_beginners_alone(int chapter, bool isOpen)
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        Main.Instance.Get<StageManager>().Record!.Chapter = chapter;
        Main.Instance.Get<AnnouncementManager>().SetNotices([NewsOf(1)], []);
        stage.Step(0.5f);
        Assert.Equal(isOpen, stage.Screens.IsPopupOpen(PopupType.Popup_Announcement));
    }

    private static NoticeData NewsOf(int day) => new() { NoticeId = $"news{day}", CreatedAt = day };
}
