using Quorvane.Bench;
using Quorvane.LocalBackend;
using Quorvane.Tests.Backend;

namespace Quorvane.Tests.Social;

public sealed class ClearLogTests
{
    [Fact]
    public void Knights_show_with_what_they_have_won()
    {
        using var game = new OnlineGame();
        var logs = game.Wait(game.Tree.GetStageClearLog(BattleContents.MainStage, 14));
        Assert.NotEmpty(logs);
        Assert.All(logs, static log =>
        {
            Assert.True(Knights.StepsOf(log.StatData.numberId, ProgressBoards.Chapters) > 14);
            Assert.All(log.Skills, static skill => Assert.NotEqual(SkillName.None, SkillNameCache.Find(skill[Math.Max(0, skill.IndexOf("MOD_"))..])));
        });
    }

    [Fact]
    public void Shares_are_kept_to_a_hundredth_of_a_percent()
    {
        using var game = new HeadlessGame(1);
        game.Start<StageBattleManager>(BattleContents.MainStage, 0);
        game.Hero.Stats.AddBaseStat(StatType.Penetration, 0.1688f - game.Hero.Stats.GetStat(StatType.Penetration));
        Assert.Equal("0.1688", ClearLog.TextOf(game.Hero, StatType.Penetration));
    }

    [Fact]
    public void A_run_is_followed_until_another_level_is_tried()
    {
        using var game = new HeadlessGame(1);
        var run = new ClearLogData(0, ["Firebolt"], [], new UserSimpleData());
        StageBattleManager Start(int level) => game.Start<StageBattleManager>(BattleContents.MainStage, level);

        Start(0).TrackedClearLogData = run;
        Assert.Same(run, Start(0).TrackedClearLogData);
        Assert.Null(Start(1).TrackedClearLogData);
    }
}
