using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Social;

public sealed class PortraitParts : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_SettingPortrait);
}

public sealed class PortraitFrames : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop(PopupType.Popup_SettingPortrait);
        screens.Root.Tree!.Press("tabFrame");
    }
}

public sealed class ProfileOfAKnight : IScreenExhibit
{
    public void Open(UIManager screens) => UserInfoPopupPresenter.Show(-41);
}

public sealed class OwnProfile : IScreenExhibit
{
    public void Open(UIManager screens) => UserInfoPopupPresenter.Show(Main.Instance.Get<SaveManager>().GetUserSimpleData()!);
}

public sealed class EmptyRanking : IScreenExhibit
{
    public void Open(UIManager screens) => PopupRanking.Show(RankType.Stage);
}

/// <summary>The player among the knights of the stage board.</summary>
public sealed class StageRanking : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var end = Main.Instance.Get<StageManager>().LastStage;
        var board = SampleBoards.Create(RankType.Stage, rank => end - 14 * rank, end - 150);
        screens.Root.Add(new LeaderboardView(() => board, 900).OnPanel().Sized(940, 1400).Centered().Ordered(Layers.Bars + 1));
    }
}

public abstract class FriendsExhibit(string tab) : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var today = TimeUtils.GetCurrentTime();
        TimeUtils.PublishTimeData(new TimeChangeData(today, today, today, today, 1));
        var friends = Main.Instance.Get<FriendManager>();
        friends.SetFriendData(SampleFriends.Create(friends.CurrentDay));
        friends.SetRecommendPool([.. SampleFriends.Of(40, 9).Select(static friend => new RecommendEntry { Id = friend.Key, Profile = friend.Value.Profile })]);
        screens.Pop(PopupType.Popup_Friends);
        var tree = screens.Root.Tree!;
        tree.Press(tab);
        if (tree.Shows("btnRefresh"))
            tree.Press("btnRefresh");
    }
}

public sealed class FriendsList() : FriendsExhibit("tabList");

public sealed class FriendsToFind() : FriendsExhibit("tabAdd");

public sealed class FriendsWhoAsk() : FriendsExhibit("tabRequest");
