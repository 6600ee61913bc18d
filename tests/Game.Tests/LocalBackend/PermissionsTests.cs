namespace Quorvane.Tests.LocalBackend;

public sealed class PermissionsTests
{
    [Fact]
    public void Players_write_what_is_theirs_and_nothing_else()
    {
        using var test = new TestBackend();
        var (otherUid, otherNumber) = test.NewCharacter();
        var (uid, number) = test.NewCharacter();

        var entries = new (TreeStore? Tree, string Path, bool IsMine)[]
        {
            (null, $"Users/{uid}", true),
            (null, $"Users/{uid}/u0/Mail/Mailbox/1", true),
            (null, $"Users/{otherUid}", false),
            (null, $"Users/{otherUid}/u0/Mail/Mailbox/1", false),
            (null, $"Server/Group/UserSimple/{number}", true),
            (null, $"Server/Group/UserSimple/{otherNumber}", false),
            (null, $"Server/Group/UserPvPData/{otherNumber}", false),
            (null, "Server/Time", false),
            (null, "Server/Group/Reward/Mail/Publish/1", false),
            (TreeStore.Ranking, $"Stage/s000001/P{number}", true),
            (TreeStore.Ranking, $"Stage/s000001/P{number}/name", true),
            (TreeStore.Ranking, $"Stage/s000001/P{otherNumber}", false),
            (TreeStore.Ranking, "Stage/s000001", false),
            (TreeStore.Arena, $"PvPWeek/Rank/s000001/P{number}", false),
            (TreeStore.Logs, $"clearlog/MainStage/Lv007/P{otherNumber}", false),
            (TreeStore.Clock, "time/minute", false),
            (TreeStore.Honor, "honor/s000001/first", false),
        };
        foreach (var (tree, pathText, isMine) in entries)
        {
            var path = pathText.Split('/').Skip(1).Aggregate((DataPath)pathText.Split('/')[0], (above, name) => above / name);
            var fields = new Dictionary<string, object?> { ["score"] = 1 };
            Task Write() => tree is { } store ? test.Backend.Tree(store).Set(path, fields) : test.Documents.Set(path, fields);
            if (isMine)
                test.Wait(Write());
            else
                Assert.True(test.Failure(Write) == BackendFailure.Denied, pathText);
        }
        Assert.Equal(BackendFailure.Denied, test.Failure(() => test.Documents.Get((DataPath)"Users" / otherUid)));
        Assert.Equal(BackendFailure.Denied, test.Failure(() => test.Documents.List(new DocumentQuery("Users"))));
    }

    [Fact]
    public void Players_can_only_use_up_coupons_and_cant_write_nicknames()
    {
        using var test = new TestBackend();
        var coupon = (DataPath)"Server" / "Group" / "Reward" / "Coupon" / "Publish" / "GIFT";
        test.Wait(test.Backend.OperatorDocuments(DocumentStore.Live).Set(coupon, new Dictionary<string, object?> { ["Data"] = "x", ["Remain"] = 5 }));
        var name = (DataPath)"Server" / "Record" / "ID" / "ann";
        test.SignInAsGuest();
        test.Wait(test.Documents.Update(coupon, new Dictionary<string, object?> { ["Remain"] = FieldValue.Increment(-1) }));

        var second = test.SignInAsGuest();
        Assert.Equal(BackendFailure.Denied, test.Failure(() => test.Documents.Set(name, new Dictionary<string, object?> { ["uid"] = second })));
        Assert.Equal(BackendFailure.Denied, test.Failure(() => test.Documents.Update(coupon, new Dictionary<string, object?> { ["Remain"] = 100 })));
        Assert.Equal(BackendFailure.Denied,
            test.Failure(() => test.Documents.Update(coupon, new Dictionary<string, object?> { ["Remain"] = 1, ["Data"] = "y" })));
        Assert.Equal(4L, test.Wait(test.Documents.Get(coupon))!.Fields["Remain"]);
    }
}
