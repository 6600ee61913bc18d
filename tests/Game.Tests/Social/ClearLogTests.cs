using Quorvane.LocalBackend;
using Quorvane.Tests.Backend;
using Quorvane.Tests.LocalBackend;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Social;

public sealed class ClearLogTests
{
    [Fact]
    public void Knights_show_the_build_they_won_with()
    {
        using var game = new OnlineGame();
        var logs = game.Wait(game.Tree.GetStageClearLog(BattleContents.MainStage, 14));
        Assert.NotEmpty(logs);
        Assert.All(logs, static log =>
        {
            Assert.True(Knights.StepsOf(log.StatData.numberId, ProgressBoards.ChapterCount) > 14);
            Assert.Contains(Knights.WeaponOf(log.StatData.numberId).ToString(), log.Skills);
            Assert.All(log.Skills, static skill => Assert.NotEqual(SkillName.None, SkillNameCache.Find(skill[Math.Max(0, skill.IndexOf("MOD_"))..])));
        });
    }

    /// <summary>Chapters with fewer winners show fewer runs, even if the backend had stored others.</summary>
    [Theory]
    [InlineData(36, 3)]
    [InlineData(94, 3)]
    [InlineData(150, 0)]
    public void Each_run_of_a_chapter_belongs_to_a_different_winner(int chapter, int runs)
    {
        using var test = new TestBackend();
        var folder = (DataPath)"clearlog" / nameof(BattleContents.MainStage) / ClearLogFetcher.ChapterKey(chapter);
        test.Wait(test.Backend.OperatorTree(TreeStore.Logs).Set("knightRuns", null));
        test.Wait(test.Backend.OperatorTree(TreeStore.Logs).Set(folder / "K3" / "numberId", -1L));
        test.Restart();

        var winners = test.Wait(test.Backend.Tree(TreeStore.Logs).List(new TreeQuery(folder, "time")))
            .Select(static run => Convert.ToInt64(((IReadOnlyDictionary<string, object?>)run.Value!)["numberId"])).ToList();
        Assert.Equal(runs, winners.Distinct().Count());
        Assert.All(winners, knight => Assert.InRange(-knight, Knights.Count - ProgressBoards.CountWinners(chapter) + 1, Knights.Count));
    }

    [Fact]
    public void A_victory_is_logged_under_its_chapter()
    {
        using var game = StartedGame.Begin();
        GameManager.Instance!.SetGame(BattleContents.MainStage, 3);
        BattleManager.Instance!.EndGame(true, true, 0);
        game.Settle();
        var network = Main.Instance.Get<NetworkManager>();
        Assert.Contains(game.Wait(network.DbManager.GetStageClearLog(BattleContents.MainStage, 3)), log => log.StatData.numberId == network.GetUserNumberId());
    }

    [Fact]
    public void A_winner_sees_himself_as_he_looks_now()
    {
        using var game = StartedGame.Begin();
        GameManager.Instance!.SetGame(BattleContents.MainStage, 3);
        BattleManager.Instance!.EndGame(true, true, 0);
        game.Settle();
        var portraits = Main.Instance.Get<PortraitManager>();
        var background = portraits.GetList(PortraitType.PortraitBackground).First(part => part.PKey > 0 && portraits.IsUnlocked(part.Type, part.PKey));
        Assert.True(portraits.SetUse(background.Type, background.PKey));
        var winners = new PopupClearLog(BattleManager.Instance);
        UIManager.Instance.Pop(winners);
        game.Settle();
        Assert.Contains(winners.All().OfType<Image>(), image => image.Sprite == background.ImageKey);
    }

    [Fact]
    public void A_winners_skill_reads_the_same_at_every_level()
    {
        using var stage = new GameStage();
        var skill = Main.Instance.Get<SkillManager>().GetSkill("Firebolt");
        Assert.Equal(new SkillItem(skill, null, 1, ItemType.Skills).GetDescription(), new SkillItem(skill, null, 5, ItemType.Skills).GetDescription());
    }

    [Fact]
    public void Percentages_are_stored_with_two_decimals()
    {
        using var game = new HeadlessGame(1);
        game.Start<StageBattleManager>(BattleContents.MainStage, 0);
        game.Hero.Stats.AddBaseStat(StatType.Penetration, 0.1688f - game.Hero.Stats.GetStat(StatType.Penetration));
        Assert.Equal("0.1688", ClearLog.TextOf(game.Hero, StatType.Penetration));
    }

    [Fact]
    public void A_run_is_followed_until_the_level_is_won_or_another_one_tried()
    {
        using var game = new HeadlessGame(1);
        var run = new ClearLogData(0, ["Firebolt"], [], new UserSimpleData());
        StageBattleManager Start(int level, BattleContents contents = BattleContents.MainStage) => game.Start<StageBattleManager>(contents, level);
        void Follow() => Start(0).TrackedClearLogData = run;

        Follow();
        game.Start<CatacombDungeon>(BattleContents.Catacomb, 0);
        Assert.Same(run, Start(0).TrackedClearLogData);
        Assert.Null(Start(1).TrackedClearLogData);
        Assert.Null(Start(0).TrackedClearLogData);

        Follow();
        Assert.Null(Start(0, BattleContents.ChallengeMainStage).TrackedClearLogData);

        Follow();
        BattleManager.Instance!.EndGame(true, true, 0);
        Assert.Null(Start(0).TrackedClearLogData);
    }
}
