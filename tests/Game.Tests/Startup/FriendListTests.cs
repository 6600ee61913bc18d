using Quorvane.Tests.Social;

namespace Quorvane.Tests.Startup;

public sealed class FriendListTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("friends").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>The backend suggests only a few.</summary>
    [Fact]
    public void Asking_everybody_shown_fills_the_list_in_one_go()
    {
        using var game = StartedGame.Begin(_folder);
        var friends = Main.Instance.Get<FriendManager>();
        UIManager.Instance.Pop(PopupType.Popup_Friends);
        game.Click("tabAdd");

        for (var asked = 1; asked <= FriendManager.MaxFriendCount; asked++)
        {
            if (!game.Tree.Shows("btnAddFriend"))
                game.Click("btnRefresh");
            game.Click("btnAddFriend");
            game.Until(() => Asked() == asked);
        }

        int Asked() => Knights.Residents.Count(knight => friends.IsRequested($"{knight}") || friends.IsFriend($"{knight}"));
    }

    /// <summary>Requests expire without notice.</summary>
    [Fact]
    public void An_expired_request_leaves_the_list_once_it_is_answered()
    {
        using var game = StartedGame.Begin(_folder);
        var friends = Main.Instance.Get<FriendManager>();
        friends.SetFriendData(new FriendGetData { RequestsIn = SampleFriends.Of(5, 1) });
        Assert.Equal(FriendError.NoRequest, game.Wait(friends.RejectAsync(["-5"])).Error);
        Assert.Equal(0, friends.RequestInCount);
    }
}
