using Quorvane.Tests.Backend;
using Quorvane.Tests.Dungeons;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Social;

public sealed class HonorTests
{
    [Fact]
    public void The_first_to_reach_a_goal_holds_its_honor_and_is_paid_once()
    {
        using var online = new OnlineGame();
        var save = new SaveData { PlayData = new PlayData { Stage = new StageSaveData { Chapter = 18 } } };
        var saves = online.Enter(save);
        var main = Main.Instance;
        main.Register(Injector.Create<AbilityManager>());
        main.Register(new CurrencyManager(main.Get<QuestManager>()));
        var stages = Injector.Create<StageManager>();
        var challenges = new ChallengeModeManager(main.Get<QuestManager>(), stages);
        main.Register(stages);
        main.Register(challenges);
        using var honors = new HonorManager(main.Get<ItemManager>(), saves, stages, challenges, online.Network);
        main.Register(honors);
        saves.InitSaveData();
        var (tenth, twentieth) = (HonorContentType.MainChapter.GetSlots()[0], HonorContentType.MainChapter.GetSlots()[1]);

        online.Until(() => honors.CanClaim(tenth));
        Assert.Equal(online.Network.GetUserNumberId(), honors.GetHolder(tenth)!.numberId);
        Assert.Null(honors.GetHolder(twentieth));
        (main.Get<SaveManager>().GetSaveData().PlayData.Portrait = new PortraitSaveData()).SetUse(PortraitType.PortraitImage, 2);
        online.Wait(honors.RefreshAsync());
        Assert.Equal(2_000_000, honors.GetHolder(tenth)!.portrait);
        Assert.Equal(HonorManager.RewardGemAmount, Assert.Single(honors.ClaimRewards([tenth, twentieth])).Amount);
        Assert.Empty(honors.ClaimRewards([tenth]));
        Assert.Empty(honors.ClaimRewards([twentieth]));

        stages.SetHighestStage(BattleContents.MainStage, 29, 0);
        var thirtieth = HonorContentType.MainChapter.GetSlots()[2];
        online.Until(() => honors.CanClaim(twentieth) && honors.CanClaim(thirtieth));
        Assert.True(honors.OnIsBadge.CurrentValue && honors.HasUnclaimedReward(HonorContentType.MainChapter));
        Assert.Equal(2 * HonorManager.RewardGemAmount, Assert.Single(honors.ClaimRewards([twentieth, thirtieth])).Amount);

        for (var stage = 0; stage < 10; stage++)
            challenges.SetStar(stage, [0, 1, 2]);
        online.Until(() => honors.HasUnclaimedReward(HonorContentType.Challenge));

        stages.SetHighestStage(BattleContents.Mine, 4, 0);
        Assert.Equal([stages.GetHighestStageToInt(), 30, 4],
            new[] { RankType.Stage, RankType.Challenge, RankType.Mine }.Select(board => online.Wait(online.Tree.GetRank(board))?.score));
    }

    [Fact]
    public void The_last_honors_can_be_reached()
    {
        using var game = new HeadlessGame(1);
        foreach (var (type, levels) in new[]
        {
            (HonorContentType.MainChapter, game.Stages.Definitions.GetContentMaxLevel(BattleContents.MainStage)),
            (HonorContentType.Challenge, Main.Instance.Get<ChallengeModeManager>().MaxStageStarCount),
        })
            Assert.InRange(levels - type.GetSlots()[^1].Milestone, 0, type.GetSlots()[0].Milestone - 1);
        Assert.Equal([10, 30], new[] { HonorContentType.MainChapter, HonorContentType.Challenge }.Select(static type => type.GetSlots()[0].Milestone));
        Assert.All(Dungeon.All.Where(static dungeon => dungeon.Board is not null), dungeon =>
            Assert.InRange(dungeon.Honor.GetSlots()[^1].Milestone, 1, game.Stages.Definitions.GetContentMaxLevel(dungeon.Contents)));
    }

    [Theory]
    [MemberData(nameof(DungeonScreenTests.DungeonsWithLevels), MemberType = typeof(DungeonScreenTests))]
    public void The_last_victory_in_a_dungeon_counts_like_every_other(BattleContents contents)
    {
        using var game = new HeadlessGame(1);
        var levels = game.Stages.Definitions.GetContentMaxLevel(contents);
        var told = 0;
        using var listener = game.Stages.OnNewBest.Subscribe(best => told = best.Level);

        for (var level = 0; level < levels; level++)
        {
            Assert.Equal(level, game.Stages.GetLevelsWon(contents));
            new BattleSettlement(BattleServices.Gather(), contents, level, 0, false).RecordVictory();
        }

        Assert.Equal((levels, levels), (game.Stages.GetLevelsWon(contents), told));
    }
}

/// <summary>One honor taken, one to take, one to earn.</summary>
public sealed class HallOfHonor : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var honors = Main.Instance.Get<HonorManager>();
        var slots = HonorContentType.MainChapter.GetSlots();
        RankData Holder(long id, string name, int portrait) => new() { numberId = id, name = name, portrait = portrait, recordTime = 1_772_000_000_000 };
        honors.SetHonors(new()
        {
            [slots[0].Key] = Holder(100_000_001, "Bramblefoot", 4_002_003),
            [slots[1].Key] = Holder(100_000_002, "Marigoldwhiskers", 7_001_002)
        });
        honors.ClaimRewards([slots[0]]);
        PopupRanking.Show(RankType.Stage);
        screens.Root.Tree!.Press("btnHonor");
    }
}

public sealed class HonorScreenTests
{
    [Fact]
    public void An_honor_pays_when_its_gems_are_pressed()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        new HallOfHonor().Open(stage.Screens);
        stage.Step(1);
        var gems = stage.Items.Get(CurrencyType.Gem);
        Assert.True(stage.Tree.Press("btnClaim"));
        Assert.Equal(50, (int)(stage.Items.Get(CurrencyType.Gem) - gems));
        stage.Step(0.1f);
        Assert.False(stage.Tree.Shows("btnClaim"));
    }

    [Fact]
    public void The_honors_scroll_to_the_first_claimable_gems()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        Main.Instance.Get<HonorManager>().SetHonors(new() { [HonorContentType.MainChapter.GetSlots()[^1].Key] = new RankData { name = "Bramblefoot" } });
        PopupRanking.Show(RankType.Stage);
        stage.Tree.Press("btnHonor");
        stage.Step(0.1f);
        Assert.True(stage.Tree.Press("btnClaim"));
    }
}
