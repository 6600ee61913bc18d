using Quorvane.Backend.Coop;

namespace Quorvane.Tests.Backend;

public class CoopTests
{
    [Fact]
    public void Events_reach_only_the_partner_and_only_the_new_ones()
    {
        using var game = new OnlineGame();
        var partner = game.Network.GetUserNumberId().ToString();
        game.NewPlayer();
        var coop = game.Network.CoopDataManager;
        List<long> received = [];
        using var subscription = Listen();

        for (var seq = 4; seq <= 7; seq++)
            coop.SendEvent("session", partner, new CoopEventDoc { Seq = seq, Type = "hit", P = new() { ["damage"] = 5 } });
        coop.SendEvent("session", "100000099", new CoopEventDoc { Seq = 8, Type = "hit" });
        coop.SendEvent("session", partner, new CoopEventDoc { Seq = 9, Type = "hit" });
        game.Until(() => received.Contains(9));
        Assert.Equal([6, 7, 9], received);

        IDisposable Listen()
        {
            coop.StartEventListener(message => received.Add(message.Seq), "session", partner, fromSeq: 5);
            return R3.Disposable.Create(coop.StopEventListener);
        }
    }

    [Theory]
    [InlineData("", true, CoopError.None)]
    [InlineData("targetInviteBusy", false, CoopError.TargetInviteBusy)]
    [InlineData("targetInviteBusy", true, CoopError.None)]
    [InlineData("settleVerifyFailed", true, CoopError.SettleVerifyFailed)]
    [InlineData("Retry", false, CoopError.Unknown)]
    public void Names_what_went_wrong(string message, bool isSuccess, CoopError expected) =>
        Assert.Equal(expected, CoopErrorMapper.Resolve(message, isSuccess));

    [Fact]
    public void Reads_values_of_other_kinds()
    {
        using var session = new Session(new World());
        var result = new CoopResult(ResCode.Success, CoopError.None, "", new CoopData { P = new() { ["slot"] = 2L, ["name"] = "x" } });

        Assert.Equal((2, 7, -1), (result.P<int>("slot"), result.P("missing", 7), result.P("name", -1)));
    }
}
