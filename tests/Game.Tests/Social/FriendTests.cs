using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Social;

public sealed class FriendTests : IDisposable
{
    private const long Today = 1_767_225_600_000;

    private readonly GameStage _stage = new();
    private readonly FriendManager _friends = Main.Instance.Get<FriendManager>();

    public FriendTests() => TimeUtils.PublishTimeData(new TimeChangeData(Today, Today, Today, Today, 1));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Gifts_can_be_claimed_from_a_limited_number_of_senders_a_day()
    {
        _friends.SetFriendData(new FriendGetData { Friends = SampleFriends.Of(1, 12), Gifts = Gifts(12, Today) });
        var energy = _stage.Items.Get(CurrencyType.Energy);

        Assert.Equal(2, _friends.ClaimGifts("-3")[GiftType.Energy]);
        Assert.Equal(18, _friends.ClaimAllGifts()[GiftType.Energy]);
        Assert.Empty(_friends.ClaimAllGifts());
        Assert.False(_friends.CanReceive("-12"));
        Assert.Equal(energy + 20, _stage.Items.Get(CurrencyType.Energy));
        Assert.False(_friends.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void Sent_requests_are_remembered_and_incoming_ones_light_the_badge()
    {
        _friends.SetFriendData(new FriendGetData { Friends = SampleFriends.Of(1, 1), RequestsOut = SampleFriends.Of(5, 1) });
        Assert.Equal((false, true, true), (_friends.IsRequested("-1"), _friends.IsFriend("-1"), _friends.IsRequested("-5")));
        Assert.False(_friends.OnIsBadge.CurrentValue);
        _friends.SetFriendData(new FriendGetData { RequestsIn = SampleFriends.Of(7, 1) });
        Assert.True(_friends.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void Each_friend_can_be_sent_energy_once_a_day()
    {
        _friends.SetFriendData(new FriendGetData { Friends = SampleFriends.Of(1, 1) });
        Assert.True(_friends.HasGiftsToSend());
        Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt.Friend!.SentGiftDays["-1"] = Today;
        Assert.False(_friends.HasGiftsToSend());
    }

    [Fact]
    public void Gifts_expire_with_their_day()
    {
        _friends.SetFriendData(new FriendGetData { Friends = SampleFriends.Of(1, 2), Gifts = Gifts(2, Today - 86_400_000) });
        Assert.False(_friends.HasGiftsToReceive());
        Assert.Empty(_friends.ClaimAllGifts());
    }

    [Fact]
    public void Suggestions_come_in_pages_and_start_over_after_the_last()
    {
        _friends.SetFriendData(new FriendGetData { Friends = SampleFriends.Of(6, 1) });
        _friends.SetRecommendPool([.. SampleFriends.Of(1, 8).Select(static friend => new RecommendEntry { Id = friend.Key })]);
        Assert.Equal(["-1", "-2", "-3", "-4", "-5"], _friends.GetNextRecommendPage().Select(static entry => entry.Id));
        Assert.Equal(["-7", "-8", "-1", "-2", "-3"], _friends.GetNextRecommendPage().Select(static entry => entry.Id));
    }

    [Fact]
    public void The_list_shows_the_same_players_again_after_a_search()
    {
        _friends.SetRecommendPool([.. SampleFriends.Of(1, 12).Select(static friend => new RecommendEntry { Id = friend.Key, Profile = friend.Value.Profile })]);
        _stage.Screens.Pop(PopupType.Popup_Friends);
        _stage.Step(0.5f);
        _stage.Tree.Press("tabAdd");
        _stage.Tree.Press("btnRefresh");
        _stage.Step(0.5f);
        var before = Names();
        _stage.Tree.Find<TextField>("txtSearchText").SetQuietly(Knights.NameOf(-30).ToUpperInvariant());
        _stage.Step(0.1f);
        _stage.Tree.Press("btnSearch");
        _stage.Step(0.5f);
        Assert.Equal([Knights.NameOf(-30)], Names());
        _stage.Tree.Press("btnDeleteSearchText");
        _stage.Step(0.1f);

        Assert.Equal(before, Names());

        List<string> Names() => [.. _stage.Tree.Root.All().OfType<Label>()
            .Where(static label => label is { Name: "txtNickName", IsShown: true }).Select(static label => label.Text)];
    }

    [Fact]
    public void The_search_field_keeps_its_text_while_suggestions_load()
    {
        var loads = new List<Func<Task>>();
        _stage.Show(new PanelAddFriend(_friends, loads.Add));
        _stage.Step(0.1f);
        var field = _stage.Tree.Find<TextField>("txtSearchText");
        field.SetQuietly("Odd");
        _friends.SetRecommendPool([.. SampleFriends.Of(1, 3).Select(static friend => new RecommendEntry { Id = friend.Key, Profile = friend.Value.Profile })]);
        loads[0]();
        _stage.Step(0.1f);
        Assert.Equal(("Odd", true), (field.Value, _stage.Tree.Shows("btnAddFriend")));

        // The last-seen times keep updating while the list is open.
        var seen = _stage.Tree.Read("txtTime");
        TimeUtils.UpdateServerTime(TimeUtils.GetCurrentTime() + 30 * 86_400_000L);
        _stage.Step(0.1f);
        Assert.NotEqual(seen, _stage.Tree.Read("txtTime"));
    }

    [Fact]
    public void Players_cannot_befriend_themselves()
    {
        Assert.True(Offers(-1));
        Assert.False(Offers(_friends.OwnNumber));

        bool Offers(long player)
        {
            UserInfoPopupPresenter.Show(new UserSimpleData { numberId = player });
            _stage.Step(0.1f);
            return _stage.Tree.Shows("btnAddFriend");
        }
    }

    [Fact]
    public void A_players_window_stays_in_place_when_he_becomes_a_friend()
    {
        UserInfoPopupPresenter.Show(new UserSimpleData { numberId = -1 });
        _stage.Step(0.5f);
        var button = ButtonBounds();
        _friends.SetFriendData(new FriendGetData { RequestsOut = SampleFriends.Of(1, 1) });
        Assert.Equal(button, ButtonBounds());
        _friends.SetFriendData(new FriendGetData { Friends = SampleFriends.Of(1, 1) });
        Assert.Equal(button, ButtonBounds());

        SkiaSharp.SKRect ButtonBounds() => _stage.Tree.Find<Node>("PopupUserInfo/btnClose").RectOnCanvas();
    }

    [Theory]
    [InlineData(59_999, "Just now")]
    [InlineData(60_000, "1 min ago")]
    [InlineData(3_599_999, "59 min ago")]
    [InlineData(3_600_000, "1 h ago")]
    [InlineData(86_400_000, "1 d ago")]
    public void The_list_shows_when_a_friend_was_last_seen(long ago, string text) =>
        Assert.Equal(text, FriendUIText.LastConnect(TimeUtils.GetCurrentTime() - ago));

    [Theory]
    [InlineData(0, "Days left: 7")]
    [InlineData(6 * 86_400_000L + 1, "Days left: 1")]
    [InlineData(9 * 86_400_000L, "Days left: 1")]
    public void The_list_shows_when_a_request_expires(long ago, string text) =>
        Assert.Equal(text, FriendUIText.RequestRemain(TimeUtils.GetCurrentTime() - ago));

    private static Dictionary<string, Dictionary<GiftType, GiftEntry>> Gifts(int senders, long day) => Enumerable.Range(1, senders).ToDictionary(
        static sender => $"{-sender}", _ => new Dictionary<GiftType, GiftEntry> { [GiftType.Energy] = new() { Count = 2, Day = day } });
}
