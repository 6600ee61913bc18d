using Quorvane.Tests.Events;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Shop;

public sealed class PassTests : IDisposable
{
    private readonly GameStage _stage = new();
    private readonly PassManager _passes = Main.Instance.Get<PassManager>();

    private PassModel Monthly => _passes.Passes[0];

    private PassSaveData Record => (PassSaveData)Monthly.GetSaveData();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Every_reached_reward_is_paid_once_and_buyers_get_the_rest_later()
    {
        AddPoints(450);
        Assert.Equal((5, 0), (Monthly.GetProgressStep(), Monthly.GetCurrentStep()));
        Assert.Equal(250, Gems(_passes.Claim(Monthly)));
        Assert.Empty(_passes.Claim(Monthly));
        Assert.False(Monthly.IsBadge.Value);

        Assert.Equal(30 * 50 + 8 * 500 - 250, Gems(_passes.GetAllRewards(Monthly)));
        var promised = _passes.GetRewardsOfPurchase(Monthly);
        Assert.True(Buy());
        Assert.False(Buy());
        Assert.Equal((1450, 0, true), ((int)Record.Progress, Monthly.GetCurrentStep(), Monthly.IsBadge.Value));
        Assert.Equal((10 * 50 + 4 * 500, Gems(promised)), (Gems(_passes.Claim(Monthly)), 10 * 50 + 4 * 500));
        Assert.Equal(15, Monthly.GetCurrentStep());
    }

    [Fact]
    public void Buying_a_pass_marks_its_earned_rewards_as_claimable()
    {
        var chapters = _passes.Passes.Single(static pass => pass.PassType == PassType.ChapterPass1);
        _passes.Claim(chapters);
        Assert.False(chapters.IsBadge.Value);
        _stage.Screens.Pop<PopupPass>();
        _stage.Tree.Press("tabChapterPass1");
        _stage.Step(0.5f);
        Assert.False(_stage.Tree.HasBadge("PopupPass/scrollRect"));
        Assert.True(Main.Instance.Get<ShopManager>().FinalizePurchase(chapters.Pid, 1, PurchaseSource.Purchase, isAd: false));
        _stage.Step(0.1f);
        Assert.True(chapters.IsBadge.Value && _stage.Tree.HasBadge("PopupPass/scrollRect"));
    }

    [Fact]
    public void Daily_quest_points_advance_the_monthly_pass()
    {
        var quests = Main.Instance.Get<DailyQuestManager>();
        var login = quests.QuestDataTable.Single(static quest => quest.Type == QuestType.Login);
        (quests.GetQuests().Single(quest => quest == login).GetSaveData() as QuestSaveData)!.IsGet = false;
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.Login, 1);
        var before = Record.Progress;
        quests.GetDailyQuest(login);
        Assert.Equal(before + login.Point, Record.Progress);
    }

    [Fact]
    public void Buyers_earn_more_beyond_the_last_step()
    {
        AddPoints(2150);
        Assert.Empty(_passes.ClaimExtraRewards(Monthly));
        Assert.True(Buy());
        Assert.Equal((2, 250), (Monthly.GetExtraRewardStep(), Monthly.GetCurrentExtraProgress()));
        Assert.Equal(4, Assert.Single(_passes.ClaimExtraRewards(Monthly)).Amount);
        Assert.Equal(50, Monthly.GetCurrentExtraProgress());
        AddPoints(9999);
        Assert.Equal(36, Assert.Single(_passes.ClaimExtraRewards(Monthly)).Amount);
        Assert.Empty(_passes.ClaimExtraRewards(Monthly));

        _passes.MonthlyReset(long.MaxValue - 1);
        AddPoints(2150);
        Assert.True(Buy());
        Assert.Equal(4, Assert.Single(_passes.ClaimExtraRewards(Monthly)).Amount);
    }

    [Fact]
    public void A_new_month_also_mails_the_extra_rewards_that_buyers_have_earned()
    {
        AddPoints(2150);
        Assert.True(Buy());
        var extra = Monthly.ExtraReward!.Rewards[0].GetSubType();
        var onTheWay = _passes.GetAllRewards(Monthly).SingleOrDefault(reward => reward.GetSubType() == extra)?.Amount ?? 0;
        _passes.MonthlyReset(long.MaxValue - 1);
        Assert.Equal(onTheWay + 4,
            _stage.Mails.Stored.Values.Single(static mail => mail.Sender == "UnclaimedPass").Rewards.Single(reward => reward.SubType == extra).Amount);
    }

    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(400, false, 250)]
    [InlineData(450, true, 30 * 50 + 8 * 500)]
    public void A_new_month_mails_the_unclaimed_rewards(int progress, bool isBought, int gems)
    {
        AddPoints(progress);
        if (isBought)
            Buy();
        _stage.Mails.IsDown = true;
        _passes.MonthlyReset(long.MaxValue - 1);
        Assert.Equal(gems == 0, Record.ResetTime == long.MaxValue - 1);

        _stage.Mails.IsDown = false;
        _passes.MonthlyReset(long.MaxValue - 1);
        _passes.MonthlyReset(long.MaxValue - 1);
        var mail = _stage.Mails.Stored.Values.SingleOrDefault(static mail => mail.Sender == "UnclaimedPass");
        Assert.Equal(gems, mail is null ? 0 : (int)mail.Rewards.Single(static reward => reward.SubType == nameof(CurrencyType.Gem)).Amount);
        Assert.Equal((0, false, 1), ((int)Record.Progress, Monthly.IsBought, Record.Remain));
    }

    [Theory]
    [InlineData("instantRewardGrid")]
    [InlineData("totalRewardGrid")]
    public void A_new_month_updates_the_rewards_shown_before_a_purchase(string grid)
    {
        AddPoints(450);
        _passes.Claim(Monthly);
        _stage.Screens.Pop<PopupPassBuyInfo>(popup => popup.SetData(Monthly));
        _stage.Step(0.1f);
        var before = ReadRewards();
        _passes.MonthlyReset(long.MaxValue - 1);
        _stage.Step(0.1f);
        Assert.NotEqual(before, ReadRewards());

        string ReadRewards() => string.Join(' ', _stage.Tree.Find<Node>(grid).All().OfType<Label>().Select(static label => label.Text));
    }

    [Fact]
    public void The_mine_pass_promises_nothing_at_once_before_the_first_level_is_won()
    {
        _stage.Screens.Pop<PopupPassBuyInfo>(popup => popup.SetData(_passes.Passes.Single(static pass => pass.PassType is PassType.MinePass1)));
        _stage.Step(0.1f);
        Assert.False(_stage.Tree.Shows("instantRewardGrid"));
        Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.Mine, 1, 0);
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Shows("instantRewardGrid"));
    }

    /// <summary>Levels show their total; quests count from the last step.</summary>
    [Fact]
    public void The_bar_shows_the_progress_to_the_next_step()
    {
        AddPoints(640);
        _stage.EnterLobby();
        _stage.Screens.Pop<PopupPass>();
        _stage.Step(0.1f);
        Assert.Equal(("7", "40/100", "8"), ReadProgressBar());
        foreach (var type in (PassType[])[PassType.UpgradePass1, PassType.ChapterPass1])
        {
            var pass = _passes.Passes.Single(pass => pass.PassType == type);
            _stage.Tree.Press("tab" + type);
            _stage.Step(0.1f);
            Assert.EndsWith($"{pass.GetProgress()}/{pass.Rewards[pass.GetProgressStep()].Goal}", ReadProgressBar().Progress);
        }
        Assert.Equal(Main.Instance.Get<StageManager>().Definitions.MainStageData.Count,
            _passes.Passes.Single(static pass => pass.PassType is PassType.ChapterPass1).Rewards[^1].Goal);

        (string From, string Progress, string To) ReadProgressBar() =>
            (_stage.Tree.Read("txtCurrentLevel"), _stage.Tree.Read("imgProgress"), _stage.Tree.Read("txtNextLevel"));
    }

    [Fact]
    public void The_list_scrolls_to_the_current_step_after_a_claim_and_after_the_purchase()
    {
        AddPoints(1550);
        SampleEvents.Run();
        SampleEvents.Give(EventCurrencyType.ChuseokPassPoint, 700);
        _stage.EnterLobby();
        _stage.Screens.Pop<PopupPass>();
        TakeAll();
        Assert.True(IsInView(15));
        Assert.True(Buy());
        _stage.Step(0.1f);
        Assert.True(IsInView(0));
        TakeAll();
        Assert.True(IsInView(25));

        _stage.ClosePopup();
        _stage.Screens.Pop(PopupType.Popup_Event);
        _stage.Tree.Press("tabPass");
        TakeAll();
        Assert.True(IsInView(14));

        void TakeAll()
        {
            _stage.Step(0.5f);
            Assert.True(List().All().OfType<UIButton>()
                .First(static cell => cell.All().Any(static part => part is Image { Sprite: "badge", IsShown: true })).Press());
            _stage.Step(0.5f);
            _stage.ClosePopup();
            _stage.Step(0.5f);
        }
        bool IsInView(int step) => List().CellOf(step) is not null;
        RecycledGrid List() => _stage.Tree.Find<Node>("scrollRect").All().OfType<RecycledGrid>().Single();
    }

    [Fact]
    public void Beyond_the_last_step_no_pass_shows_another_goal()
    {
        AddPoints(9999);
        SampleEvents.Run();
        SampleEvents.Give(EventCurrencyType.ChuseokPassPoint, 1040);
        _stage.EnterLobby();
        _stage.Screens.Pop<PopupPass>();
        _stage.Step(0.1f);
        Assert.Equal(Lang.K.main_max, _stage.Tree.Read("imgProgress"));
        Assert.False(_stage.Tree.Press("PopupPass/btnGetReward"), "Extra rewards are for buyers only.");
        _stage.Screens.Pop(PopupType.Popup_Event);
        _stage.Step(0.1f);
        _stage.Tree.Press("tabPass");
        _stage.Step(0.1f);
        Assert.Equal(Lang.K.main_max, _stage.Tree.Read("txtGauge"));
    }

    private static int Gems(List<ItemBase> rewards) => (int)rewards.Single(static reward => reward.GetSubType() == nameof(CurrencyType.Gem)).Amount;

    private static bool Buy() => Main.Instance.Get<ShopManager>().FinalizePurchase(PassManager.PidMonthlyPass, 1, PurchaseSource.Purchase, isAd: false);

    private static void AddPoints(int points) => Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.DailyQuestClear, points);
}
