using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

public sealed class Terms : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Policy);
}

public sealed class EmailSignIn : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_EmailLogin);
}

public sealed class RecoveryFromBackup : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(new PopupRecovery(
        [
            new Backup("uid", "u2", 1_772_000_000_000, """{"PlayData":{"Stage":{"stage_chapter":0}}}"""),
            new Backup("uid", "u1", 1_771_000_000_000, """{"PlayData":{"Stage":{"stage_chapter":11}}}"""),
            new Backup("uid", "u0", 1_770_000_000_000, """{"PlayData":{"Stage":{"stage_chapter":65}}}"""),
        ],
        static _ => { }));
}

public sealed class RecoveryWithoutBackup : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(new PopupRecovery([], static _ => { }));
}

public sealed class Unsaved : IScreenExhibit
{
    public void Open(UIManager screens) => ((INotices)screens).ShowUnsaved();
}

public sealed class Settings : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Settings);
}

public sealed class AccountDeletion : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SubscribeData.UserInfo.Value!.subUsers[1] = new SubUserInfo { nickname = "Thistle", userIndex = 1 };
        screens.Pop(PopupType.Popup_Settings);
        screens.Root.Tree!.Press("btnDeleteAccount");
    }
}

public sealed class Nickname : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Nickname);
}

public sealed class Coupon : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Coupon);
}

public sealed class Languages : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_SelectLanguage);
}

public sealed class LinkedAccount : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_LinkAccount);
}

public sealed class Heroes : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var account = SubscribeData.UserInfo.Value!;
        account.subUsers[1] = new SubUserInfo
        {
            nickname = "Marigoldwhiskers", userIndex = 1, numberId = 100_000_002, loginTime = TimeUtils.GetCurrentTime() - 90_000_000
        };
        screens.Pop(PopupType.Popup_ServerSelect);
    }
}

public sealed class NewsList : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<AnnouncementManager>().SetNotices(SampleNews.All, [SampleNews.All[1].NoticeId]);
        screens.Pop(PopupType.Popup_Announcement);
    }
}

public sealed class NewsToRead : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<AnnouncementManager>().SetNotices([SampleNews.All[1]], []);
        screens.Pop(PopupType.Popup_Announcement);
        screens.Root.Tree!.Step();
        screens.Root.Tree!.Press("btnAnnouncement");
    }
}

/// <summary>News that comes with the game.</summary>
internal static class SampleNews
{
    public static IReadOnlyList<NoticeData> All { get; } = [.. DataLoader.DataLoad<Row>("Data/News").Select(static row => new NoticeData
    {
        NoticeId = row.Id,
        Title = row.Title,
        Text = row.Text,
        CreatedAt = 1_772_000_000_000,
        UpdatedAt = 1_772_000_000_000,
    })];

    private sealed record Row(string Id, NoticeTitle Title, NoticeTitle Text);
}
