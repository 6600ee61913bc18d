namespace Quorvane.Tests.LocalBackend;

public sealed class FunctionTests
{
    [Fact]
    public void Every_character_gets_its_own_permanent_number()
    {
        using var test = new TestBackend();
        var uid = test.SignInAsGuest();
        object? Ask(int index) => test.Call("live_user-getNumberID", new() { ["uid"] = uid, ["name"] = "P", ["index"] = index }).Data;
        Assert.Equal([100_000_001L, 100_000_002L, 100_000_001L], new[] { Ask(0), Ask(1), Ask(0) });
        test.Restart();
        Assert.Equal(100_000_003L, Ask(2));
    }

    [Fact]
    public void An_honor_goes_to_the_first_real_holder()
    {
        using var test = new TestBackend();
        ResCode Claim((string Uid, string Number) player, string number, string honor = "MainChapter_0010") => test.Call("a_honor-set", new()
        {
            ["uid"] = player.Uid,
            ["serverKey"] = "s000001",
            ["type"] = honor,
            ["data"] = new Dictionary<string, object?> { ["uid"] = "somebody", ["numberId"] = long.Parse(number) },
        }).Code;

        var first = test.NewCharacter();
        Assert.Equal(ResCode.MissingData, Claim(first, first.Number, "MainChapter_0011"));
        Assert.Equal(ResCode.Success, Claim(first, first.Number));
        var second = test.NewCharacter();
        Assert.Equal(ResCode.UserNotMatched, Claim(second, first.Number));
        Assert.Equal(ResCode.Error, Claim(second, second.Number));
        var holder = test.Wait(test.Backend.Tree(TreeStore.Honor).Get((DataPath)"honor" / "s000001" / "MainChapter_0010" / "uid"));
        Assert.Equal(first.Uid, holder);
    }

    [Fact]
    public void A_deleted_character_leaves_nothing_behind()
    {
        using var test = new TestBackend();
        var (uid, number) = test.NewCharacter();
        var summary = (DataPath)"Server" / "Group" / "UserSimple" / number;
        var entry = (DataPath)"Stage" / "s000001" / $"P{number}";
        var friends = (DataPath)"Server" / "Group" / "FriendsFlag" / number;
        test.Call("live_friend-api", new()
        {
            ["uid"] = uid,
            ["numberId"] = number,
            ["action"] = "friendRequest",
            ["payload"] = new Dictionary<string, object?> { ["targetId"] = "-5" },
        });
        Assert.NotNull(test.Wait(test.Documents.Get(friends)));
        test.Wait(test.Documents.Set(summary, new Dictionary<string, object?> { ["name"] = "Ann" }));
        test.Wait(test.Backend.Tree(TreeStore.Ranking).Set(entry, new Dictionary<string, object?> { ["score"] = 5, ["name"] = "Ann" }));
        test.Wait(test.Backend.OperatorTree(TreeStore.Ranking).Set((DataPath)"Stage" / "s000001" / "P7", new Dictionary<string, object?> { ["score"] = 5 }));

        Assert.Equal(ResCode.Success, test.Call("a_auth-deleteUserData", new() { ["uid"] = uid }).Code);
        Assert.Null(test.Wait(test.Documents.Get(summary)));
        Assert.Null(test.Wait(test.Documents.Get(friends)));
        Assert.Null(test.Wait(test.Backend.Tree(TreeStore.Ranking).Get(entry)));
        Assert.NotNull(test.Wait(test.Backend.Tree(TreeStore.Ranking).Get((DataPath)"Stage" / "s000001" / "P7")));
    }

    [Fact]
    public void A_new_name_appears_wherever_others_see_the_character()
    {
        using var test = new TestBackend();
        var (uid, number) = test.NewCharacter();
        var entry = new Dictionary<string, object?> { ["name"] = "Ann", ["numberId"] = long.Parse(number), ["score"] = 5 };
        (TreeStore Store, DataPath Path)[] entries =
        [
            (TreeStore.Ranking, (DataPath)"Stage" / "s000001" / $"P{number}"),
            (TreeStore.Ranking, (DataPath)"StageWeek" / "Rank" / "s000001" / $"P{number}"),
            (TreeStore.Logs, (DataPath)"clearlog" / "MainStage" / "Lv007" / $"P{number}"),
            (TreeStore.Honor, (DataPath)"honor" / "s000001" / "MainChapter_0010"),
        ];
        foreach (var (store, path) in entries)
            test.Wait(test.Backend.OperatorTree(store).Set(path, entry));
        test.Wait(test.Documents.Set((DataPath)"Users" / uid, new Dictionary<string, object?> { ["uid"] = uid }));

        Assert.Equal(ResCode.Success, test.Call("live_user-setName", new() { ["uid"] = uid, ["userIndex"] = 0, ["name"] = "Bea" }).Code);
        Assert.All(entries, entry => Assert.Equal("Bea", test.Wait(test.Backend.Tree(entry.Store).Get(entry.Path / "name"))));

        test.Call("live_user-getNumberID", new() { ["uid"] = uid, ["index"] = 1 });
        foreach (var (index, answer) in new[] { (0, ResCode.Success), (1, ResCode.Error) })
            Assert.Equal(answer, test.Call("live_user-setName", new() { ["uid"] = uid, ["userIndex"] = index, ["name"] = "bea" }).Code);
    }

    [Fact]
    public void A_deleted_account_leaves_nothing_on_the_disk()
    {
        using var test = new TestBackend();
        var (uid, _) = test.NewCharacter();
        test.Wait(test.Documents.Set((DataPath)"Users" / uid, new Dictionary<string, object?> { ["uid"] = uid }));
        Assert.Equal(ResCode.Success, test.Call("live_user-setName", new() { ["uid"] = uid, ["userIndex"] = 0, ["name"] = "Ann" }).Code);
        test.Wait(test.Backend.Authentication.LinkPassword("ann@kingdom.example", "secret"));
        foreach (var file in new[] { "u0/10_12.json", "u1/31_23.json", "u0/10_12_Log.json" })
            test.Wait(test.Backend.Storage.Upload($"UserData/live/{uid}/{file}", "{}"));
        File.WriteAllText(Path.Combine(test.Folder, "backend.db.damaged-1"), uid);

        Assert.Equal(ResCode.Success, test.Call("a_auth-deleteUserData", new() { ["uid"] = uid }).Code);
        test.Wait(test.Backend.DisposeAsync().AsTask());
        Assert.DoesNotContain(Directory.GetFiles(test.Folder, "*", SearchOption.AllDirectories),
            file => file.EndsWith(".gz") || System.Text.Encoding.Latin1.GetString(File.ReadAllBytes(file)).Contains(uid));
    }

    [Fact]
    public void Players_can_only_store_backups_of_their_own_account()
    {
        using var test = new TestBackend();
        var uid = test.SignInAsGuest();
        test.Wait(test.Backend.Storage.Upload($"UserData/live/{uid}/u0/10_12.json", "{}"));
        Assert.Single(Directory.GetFiles(Path.Combine(test.Folder, "backups"), "*.json.gz"));
        Assert.Equal(BackendFailure.Denied, test.Failure(() => test.Backend.Storage.Upload("UserData/live/other/u0/10_12.json", "{}")));
    }
}
