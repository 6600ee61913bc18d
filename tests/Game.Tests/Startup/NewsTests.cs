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

    /// <summary>Both are due when a linked account's next hero first comes to the lobby.</summary>
    [Fact]
    public void New_content_waits_until_the_reward_for_a_linked_account_is_closed()
    {
        using var stage = new GameStage();
        Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt!.UnlockGuide.Remove(ViewLocale.Upgrade);
        SubscribeData.UserInfo.Value!.loginType = LoginType.Email;
        stage.EnterLobby();
        stage.Step(0.1f);
        Assert.Equal((true, false), (stage.Screens.IsPopupOpen(PopupType.Popup_GetReward), stage.Screens.IsPopupOpen(PopupType.Popup_ContentOpen)));
        stage.ClosePopup();
        stage.Step(0.1f);
        Assert.True(stage.Screens.IsPopupOpen(PopupType.Popup_ContentOpen));
    }

    private static NoticeData NewsOf(int day) => new() { NoticeId = $"news{day}", CreatedAt = day };
}
