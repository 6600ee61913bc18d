using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Dungeons;

public sealed class RuneDungeonTests : IDisposable
{
    private readonly HeadlessGame _game = new(1);
    private readonly RuneDungeonManager _dungeon;

    public RuneDungeonTests()
    {
        _dungeon = Main.Instance.Get<RuneDungeonManager>();
        RuneDungeonPanel.Unlock();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Damage_adds_up_and_all_its_steps_are_paid_at_once()
    {
        _dungeon.ReportBattleResult(600_000, 5);
        _dungeon.ReportBattleResult(400_000, 6);
        _dungeon.ReportBattleResult(0, 4);

        Assert.Equal((600_000, 6, 1_000_000), ((int)_dungeon.Record.BestScore, _dungeon.Record.BestStage, (int)_dungeon.Record.AccumulatedDamage));
        Assert.Equal(2, Assert.Single(_dungeon.ClaimDamageRewards()).Amount);
        Assert.Empty(_dungeon.ClaimDamageRewards());
        Assert.Equal(2, _game.Items.Get(CurrencyType.RunePickaxe));
    }

    [Fact]
    public void A_new_week_begins_with_new_quests_and_an_empty_board()
    {
        _dungeon.WeeklyCountReset(41);
        for (var run = 0; run < 3; run++)
            _dungeon.ReportBattleResult(1000, 6 - run);
        _dungeon.WeeklyCountReset(41);
        Assert.Equal(["stage_3", "stage_6", "play_3"], _dungeon.GetSortedQuests().Where(static quest => quest.CanClaim()).Cast<RuneDungeonQuest>()
            .OrderByDescending(static quest => quest.Type).Select(static quest => quest.Key));
        Assert.Equal(30, _dungeon.ClaimAllCompleted().Single().Amount);
        Assert.Empty(_dungeon.ClaimAllCompleted());
        _dungeon.RankingCache.SetRankings([RankEntry.Create(_dungeon.GetBestLongScore())]);

        _dungeon.WeeklyCountReset(42);
        Assert.Empty(_dungeon.RankingCache.Rankings);
        Assert.Equal((0, 0), ((int)_dungeon.Record.AccumulatedDamage, _dungeon.Record.BestStage));
        Assert.All(_dungeon.GetSortedQuests(), static quest => Assert.True(quest.GetProgress().IsZero && !quest.IsGet()));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(10, 200)]
    [InlineData(11, 150)]
    [InlineData(int.MaxValue, 50)]
    public void Every_rank_has_its_reward(int rank, int coins) =>
        Assert.Equal(coins, (int)(RuneDungeonQuestTable.GetRankReward(rank)?.Reward[0].Amount ?? 0));

    /// <summary>Each half minute pays, including the last one, and so does the guardian's level.</summary>
    [Theory]
    [InlineData(31, "Gem 100, RuneEssence 112, RuneShopCoin 11")]
    [InlineData(125, "EquipmentRecipe 1, Gem 100, RuneEssence 112, RunePickaxe 1, RuneShopCoin 41")]
    public void Survival_pays_by_the_half_minute_and_the_stage(float seconds, string rewards)
    {
        var battle = _game.Start<RuneDungeonBattleManager>(BattleContents.Rune, 0);
        battle.BattleLevel = 51;
        _game.Hero.Invincibilities++;
        var hasSeenAugment = false;
        _game.Run(200, () =>
        {
            hasSeenAugment |= battle.AugmentTokens.Count > 0;
            return battle.Result is not null || battle.BattleElapsedTime > seconds;
        });
        Assert.True(hasSeenAugment);
        if (battle.Result is null)
            _game.Hero.Dead(null, null, true);
        _game.Run(3);

        Assert.Equal(rewards,
            string.Join(", ", battle.Result!.Rewards.Select(static reward => $"{reward.GetKey()} {reward.Amount}").Order(StringComparer.Ordinal)));
        Assert.Equal(52, _dungeon.Record.BestStage);
    }
}

public sealed class RuneDungeonScreenTests
{
    [Fact]
    public void Coins_buy_runes()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.MainStage, 21, 0);
        stage.Items.Add(CurrencyType.RuneShopCoin, 5000 - stage.Items.Get(CurrencyType.RuneShopCoin), default, default, default);
        Assert.True(Main.Instance.Get<ShopManager>().FinalizePurchase(nameof(PidType.zv_rune_shop_titan), 2, PurchaseSource.Purchase, isAd: false));
        Assert.False(Main.Instance.Get<ShopManager>().FinalizePurchase(nameof(PidType.zv_rune_shop_titan), 1, PurchaseSource.Purchase, isAd: false));
        Assert.Equal(1000, stage.Items.Get(CurrencyType.RuneShopCoin));
        Assert.Equal(1, Main.Instance.Get<RuneManager>().GetRune(RuneKey.Titan)!.Level);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_gets_in_while_results_are_counted(bool areCounted)
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        SubscribeData.RankingLocks.Value = new() { [nameof(RankType.RuneDungeon)] = areCounted };
        new RuneDungeonPanel().Open(stage.Screens);
        stage.Step(0.5f);
        Assert.True(stage.Tree.Press("PanelRuneDungeon/btnStart"));
        stage.Step(3);
        Assert.Equal(areCounted ? BattleContents.IdleStage : BattleContents.Rune, BattleManager.Instance!.BattleContents);
    }

    [Fact]
    public void The_guardians_bar_shows_his_hit_points()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        DungeonFight.Open(BattleContents.Rune, 3, level: 0);
        stage.Step(0.1f);
        var guardian = BattleManager.Instance!.Enemies.Single().Stats;
        foreach (var part in (float[])[0.8f, 0.4f])
        {
            guardian.CurrentHp = guardian.GetStat(StatType.Hp) * part;
            stage.Tree.Step();
            stage.Tree.Refresh();
            Assert.Equal(guardian.CurrentHp.GetUnitString(0), stage.Tree.Read("txtHpLine"));
        }
    }

    [Fact]
    public void A_week_in_the_rune_dungeon_ends_with_a_mail()
    {
        using var game = StartedGame.Begin();
        var dungeon = Main.Instance.Get<RuneDungeonManager>();
        var boards = Main.Instance.Get<NetworkManager>().DbManager!;
        game.Until(() => dungeon.Record.LastWeekCount > 0);
        dungeon.ReportBattleResult(new BigNumber(4e12), 60);
        game.Until(() => game.Wait(boards.GetRankList(RankType.RuneDungeon, 100)) is [{ name: not null, numberId: > 0 }, { numberId: < 0 }, ..]);

        // The last run is too late for the old board, and doesn't belong on the new one.
        game.Faults.Delays = static call => call.StartsWith("Get RuneDungeon/");
        dungeon.ReportBattleResult(new BigNumber(5e12), 60);
        Session.Current.World.Clock.Advance(TimeSpan.FromDays(7));
        game.Until(static () => Main.Instance.Get<MailManager>().GetUnreadMailList()
            .Any(static mail => mail.MailId!.StartsWith("runeDungeonWeekReward") && mail.MailId.EndsWith("_1")));
        game.Until(() => dungeon.Record is { BestStage: 0, PendingRewardWeekCount: 0 });
        game.Faults.Delays = static _ => false;
        game.Settle();
        Assert.Null(game.Wait(boards.GetRank(RankType.RuneDungeon)));
    }
}
