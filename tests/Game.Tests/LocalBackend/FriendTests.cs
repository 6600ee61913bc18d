using Map = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Quorvane.Tests.LocalBackend;

public sealed class FriendTests : IDisposable
{
    private readonly TestBackend _test = new();
    private readonly string _ann;
    private readonly string _bob;
    private readonly string _uid;

    /// <summary>Two characters of one account, so that the test can speak for both.</summary>
    public FriendTests()
    {
        (_uid, _ann) = _test.NewCharacter();
        _bob = _test.Call("live_user-getNumberID", new() { ["uid"] = _uid, ["index"] = 1 }).Data!.ToString()!;
    }

    public void Dispose() => _test.Dispose();

    [Fact]
    public void A_request_is_accepted_and_brings_one_gift_a_day()
    {
        Assert.False((bool)Data(Ask(_ann, "friendRequest", ("targetId", _bob)))["mutual"]!);
        Assert.Contains(_ann, GetSection(_bob, "requestsIn").Keys);
        Assert.Equal(1L, Data(Ask(_bob, "friendAccept", ("ids", new[] { _ann, "7" })))["accepted"]);
        Assert.Equal("alreadyFriend", Ask(_ann, "friendRequest", ("targetId", _bob)).Msg);

        ResData Send() => Ask(_ann, "giftSend",
            ("ids", new[] { _bob }), ("giftType", "energy"), ("gift", new Dictionary<string, object?> { ["count"] = 1_000_000 }));
        Assert.Equal((1L, 0L), (Data(Send())["sent"], Data(Send())["sent"]));
        var gift = (Map)((Map)GetSection(_bob, "gifts")[_ann]!)["Energy"]!;
        Assert.Equal((2L, _test.Now - _test.Now % 86_400_000), (gift["count"], gift["day"]));
        _test.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(1L, Data(Send())["sent"]);

        Assert.Equal(1L, Data(Ask(_bob, "friendDelete", ("ids", new[] { _ann })))["deleted"]);
        Assert.Empty(GetSection(_ann, "friends"));
        Assert.Empty(GetSection(_bob, "gifts"));
        Assert.Equal("noFriendToSend", Send().Msg);
    }

    [Fact]
    public void Knights_become_friends_and_send_energy_every_day()
    {
        Ask(_ann, "friendRequest", ("targetId", "-41"));
        _test.Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Contains("-41", GetSection(_ann, "friends").Keys);
        var day = GiftDay();

        _test.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(day + 86_400_000, GiftDay());
        Assert.NotEmpty(GetSection(_ann, "requestsIn"));
        Assert.Equal("invalidTarget", Ask(_ann, "friendRequest", ("targetId", "-4100")).Msg);

        long GiftDay() => (long)((Map)((Map)GetSection(_ann, "gifts")["-41"]!)["Energy"]!)["day"]!;
    }

    [Fact]
    public void Nobody_has_more_than_thirty_friends()
    {
        var carl = _test.Call("live_user-getNumberID", new() { ["uid"] = _uid, ["index"] = 2 }).Data!.ToString()!;
        Ask(_bob, "friendRequest", ("targetId", _ann));
        Ask(_ann, "friendRequest", ("targetId", carl));
        for (var knight = 1; knight <= 31; knight++)
            Ask(_ann, "friendRequest", ("targetId", $"-{knight}"));
        _test.Clock.Advance(TimeSpan.FromMinutes(1));

        Assert.Equal(30, GetSection(_ann, "friends").Count);
        Assert.Equal(1L, Data(Ask(_ann, "friendAccept", ("ids", new[] { _bob })))["skipped"]);
        Assert.Equal(1L, Data(Ask(carl, "friendAccept", ("ids", new[] { _ann })))["skipped"]);
        Assert.Equal("friendListFull", Ask(_ann, "friendRequest", ("targetId", _bob)).Msg);
        Assert.Equal("targetFriendListFull", Ask(_bob, "friendRequest", ("targetId", _ann)).Msg);
    }

    [Fact]
    public void Knights_ask_one_at_a_time_and_only_players_with_room()
    {
        for (var knight = 1; knight <= 30; knight++)
            Ask(_ann, "friendRequest", ("targetId", $"-{knight}"));
        for (var day = 0; day < 4; day++)
        {
            _test.Clock.SetUtcNow(_test.Clock.GetUtcNow().AddDays(1).AddMinutes(-1));
            _test.Clock.Advance(TimeSpan.FromMinutes(1));
        }

        Assert.Equal((30, 0, 1), (GetSection(_ann, "friends").Count, GetSection(_ann, "requestsIn").Count, GetSection(_bob, "requestsIn").Count));
    }

    [Fact]
    public void Players_already_asked_make_room_for_others()
    {
        var first = Recommended()[0];
        Ask(_ann, "friendRequest", ("targetId", first));
        Assert.DoesNotContain(first, Recommended());

        List<string> Recommended() => [.. ((IEnumerable<object?>)Data(Ask(_ann, "friendRecommend"))["recommend"]!)
            .Select(static other => (string)((Map)other!)["id"]!)];
    }

    [Fact]
    public void Mutual_requests_are_accepted_and_old_ones_expire()
    {
        Ask(_ann, "friendRequest", ("targetId", _bob));
        _test.Clock.Advance(TimeSpan.FromDays(7));
        Assert.Equal("noRequest", Ask(_bob, "friendAccept", ("ids", new[] { _ann })).Msg);
        Assert.Empty(GetSection(_ann, "requestsOut"));

        Ask(_ann, "friendRequest", ("targetId", _bob));
        Assert.True((bool)Data(Ask(_bob, "friendRequest", ("targetId", _ann)))["mutual"]!);
        Assert.Contains(_bob, GetSection(_ann, "friends").Keys);
        Assert.Empty(GetSection(_ann, "requestsOut"));
    }

    [Fact]
    public void Every_change_updates_both_marks()
    {
        var marks = new List<long>();
        using var listener = _test.Documents.Listen((DataPath)"Server" / "Group" / "FriendsFlag" / _bob,
            mark => marks.Add(mark?.Fields["updatedAt"] as long? ?? 0));
        Ask(_ann, "friendRequest", ("targetId", _bob));
        Ask(_bob, "friendReject", ("ids", new[] { _ann }));
        Assert.Equal([0, _test.Now, _test.Now + 1], marks);
    }

    [Fact]
    public void Invalid_senders_and_targets_are_refused()
    {
        Assert.Equal("invalidTarget", Ask(_ann, "friendRequest", ("targetId", _ann)).Msg);
        Assert.Equal("invalidTarget", Ask(_ann, "friendRequest", ("targetId", "../1")).Msg);
        Assert.Equal("mappingNotFound", Ask("12", "friendGet").Msg);
        Assert.Equal("unknownAction", Ask(_ann, "friendSteal").Msg);
        var (stranger, _) = _test.NewCharacter();
        Assert.Equal("notYourAccount", _test.Call("live_friend-api", new() { ["uid"] = stranger, ["numberId"] = _ann, ["action"] = "friendGet" }).Msg);
    }

    private static Map Data(ResData answer) => Assert.IsAssignableFrom<Map>(answer.Data);

    private Map GetSection(string number, string name) => (Map)Data(Ask(number, "friendGet"))[name]!;

    private ResData Ask(string number, string action, params (string Name, object Value)[] payload) => _test.Call("live_friend-api", new()
    {
        ["uid"] = _uid,
        ["numberId"] = number,
        ["action"] = action,
        ["payload"] = payload.ToDictionary(part => part.Name, part => (object?)part.Value),
    });
}
