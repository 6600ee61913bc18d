namespace Quorvane.Tests.LocalBackend;

public sealed class ClientTests
{
    [Fact]
    public void A_player_who_has_won_everything_ranks_above_all_knights_even_on_older_boards()
    {
        using var test = new TestBackend();
        var board = (DataPath)"Stage" / "s000001";
        var waves = DataLoader.DataLoad<BattleStageData>("Data/ChapterData").Sum(static stage => BattleStageDataManager.WavesOf(stage.BattleWaveType));
        test.Wait(test.Backend.OperatorTree(TreeStore.Ranking).Set(board / "K90" / "score", waves + 1));
        test.Restart();
        var best = test.Wait(test.Backend.Tree(TreeStore.Ranking).Get(board / "K90" / "score"));
        Assert.InRange(Convert.ToInt32(best), waves * 0.95, waves - 1);
    }

    [Fact]
    public void The_games_own_clients_serve_a_new_player()
    {
        using var test = new TestBackend();
        using var session = new Session(new World());
        BackendHost.Current = test.Backend;
        var network = new NetworkManager();
        Assert.True(test.Wait(network.Init()));
        Assert.Equal("1.0.0", test.Wait(network.GetGuestVersion()));
        var uid = test.SignInAsGuest();
        network.SetAuth(uid);

        var account = new UserInfo { uid = uid };
        var server = test.Wait(network.DbManager.GetCurrentServerIndex());
        account.subUsers[0] = test.Wait(network.DocumentManager.MakeSubUserInfo(account, server))!;
        Assert.True(test.Wait(network.DocumentManager.CreateUserInfo(account)));
        test.Wait(network.SetSubUser(test.Wait(network.DocumentManager.GetUserInfo())!.subUsers[0]));
        network.StartSubscribe();
        Assert.True(test.Wait(FunctionManager.SetUserName(0, "Ann")));
        Assert.Equal("Ann", SubscribeData.UserInfo.Value!.subUsers[0].nickname);
        Assert.True(SubscribeData.ServerInfo.Value!.Deploy);
        Assert.Contains("RushEnergy", SubscribeData.EventMap.Value!.Keys);

        var save = test.Wait(FunctionManager.GetUserData())!;
        Assert.True(test.Wait(FunctionManager.SetUserData(save)).IsSuccess);
        Assert.Equal(uid, test.Wait(FunctionManager.GetUserData())!.PlayData!.Version!.uid);

        test.Wait(network.DbManager.SetRank(RankType.Stage, new RankData { score = 37, name = "Ann" }));
        Assert.Equal("Ann", Assert.Single(test.Wait(network.DbManager.GetRankList(RankType.Stage, 100)), static entry => entry.score == 37).name);
        Assert.True(test.Wait(network.FriendDataManager.FriendGet()).IsSuccess);
        network.Quit();
    }
}
