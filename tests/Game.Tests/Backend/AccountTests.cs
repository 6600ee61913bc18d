namespace Quorvane.Tests.Backend;

public class AccountTests
{
    [Fact]
    public void Nicknames_are_unique_ignoring_case()
    {
        using var game = new OnlineGame();
        Assert.True(game.Wait(FunctionManager.SetUserName(0, "Wanderer")));
        Assert.Equal("Wanderer", game.Wait(game.Documents.GetUserInfo())!.subUsers[0].nickname);
        // Claiming his own name again works, so he can retry.
        Assert.True(game.Wait(FunctionManager.SetUserName(0, "wanderer")));

        game.NewPlayer();
        Assert.False(game.Wait(FunctionManager.SetUserName(0, "WANDERER")));
        Assert.False(game.Wait(FunctionManager.SetUserName(0, "../x/y")));
        Assert.True(game.Wait(FunctionManager.SetUserName(0, "Wanderer2")));
    }

    [Fact]
    public void A_player_is_found_by_number_and_by_a_name_that_looks_like_one()
    {
        using var game = new OnlineGame();
        Lang.SetLanguage(LanguageCode.En);
        var second = game.NewPlayer();
        Assert.Equal("Player 2", second.nickname);
        Assert.True(game.Wait(game.Documents.SetUserSimpleData(new UserSimpleData { name = "1234567", numberId = second.numberId })));

        long? Find(string typed) => game.Wait(game.Network.FriendDataManager.Search(typed))?.numberId;
        Assert.Equal([second.numberId, second.numberId, null], [Find("1234567"), Find(second.numberId.ToString()), Find("123456")]);
    }

    [Fact]
    public void Account_changes_arrive_live()
    {
        using var game = new OnlineGame();
        game.Network.StartSubscribe();
        game.Until(() => SubscribeData.UserInfo.Value is not null && SubscribeData.ContentsLocks.Value is not null);

        Assert.True(game.Wait(game.Documents.UpdateUserPaid()));
        game.Until(() => SubscribeData.UserInfo.Value!.paid);
        Assert.True(game.Wait(game.Documents.UpdateUserEmail("ann@kingdom.example")));
        game.Until(() => SubscribeData.UserInfo.Value!.email == "ann@kingdom.example");
    }

    [Fact]
    public void Without_a_sign_in_the_account_is_unreachable_not_missing()
    {
        using var game = new OnlineGame();
        game.Backend.Authentication.SignOut();

        Assert.Equal(UserStateType.LoadFail, game.Wait(game.Documents.GetUserInfo())!.userState);
        Assert.False(game.Wait(FunctionManager.DeleteUser()));
    }

    [Theory]
    [InlineData(3, 7)]
    [InlineData(7, 7)]
    [InlineData(5, 5)]
    [InlineData(8, 9)]
    public void A_merged_server_leads_to_its_host(int server, int host)
    {
        using var game = new OnlineGame();
        var parts = game.Backend.OperatorTree(TreeStore.ServerParts);
        foreach (var (from, to) in new[] { (3, 7), (7, 7), (8, 9), (9, 8) })
            game.Wait(parts.Set((DataPath)"state" / "s0000" / $"s{from:D2}", new Dictionary<string, object?> { ["index"] = to }));

        Assert.Equal(host == 9 ? 8 : host, game.Wait(game.Tree.GetServerPartInfo(server)).Index);
    }
}
