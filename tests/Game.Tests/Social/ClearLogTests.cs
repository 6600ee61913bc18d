using Quorvane.Battle;
using Quorvane.Bench;

namespace Quorvane.Tests.Social;

public sealed class ClearLogTests
{
    [Fact]
    public void A_run_is_followed_until_another_level_is_tried()
    {
        using var game = new HeadlessGame(1);
        var run = new ClearLogData(0, ["Firebolt"], [], new UserSimpleData());
        StageBattleManager Start(int level) => game.Start<StageBattleManager>(BattleContents.MainStage, level);

        Start(0).trackedClearLogData = run;
        Assert.Same(run, Start(0).trackedClearLogData);
        Assert.Null(Start(1).trackedClearLogData);
    }
}
