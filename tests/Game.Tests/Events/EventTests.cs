using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Events;

public sealed class EventTests : IDisposable
{
    private readonly EventSession _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Steps_left_behind_come_by_mail_once_the_mailbox_can_be_reached()
    {
        var quest = _game.OfRush<EventStepQuestHandler>();
        _game.Quests.UpdateProgress(QuestType.RushEnergy, 4999);
        Assert.Equal(100, Sum(quest.ClaimReward(2), CurrencyType.Gem));
        Assert.Empty(quest.ClaimReward(2));
        Assert.Empty(quest.ClaimReward(9));
        _game.Quests.UpdateProgress(QuestType.RushEnergy, 1);

        _game.Mails.IsDown = true;
        SampleEvents.Run(version: 2);
        Assert.Equal((0, false), ((int)quest.TotalPoint, quest.IsStepClaimed(2)));
        _game.Mails.IsDown = false;
        SampleEvents.Run(version: 2);
        SampleEvents.Run(version: 2);

        // All steps but the third, and as all were reached, what is given for the whole.
        Assert.Equal(3800 - 100 + 4000, _game.Mailed(CurrencyType.Gem));
        var mail = Assert.Single(_game.Mails.Stored).Value;
        mail = DataConvertManager.DictionaryToObject<MailData>(mail)!;
        foreach (var language in new[] { LanguageCode.De, LanguageCode.En })
        {
            Lang.SetLanguage(language);
            Assert.Equal(Lang.K.main_rushevent_quest_reward_title(Lang.K.MainEventType_RushEnergy), mail.GetTitle());
        }
    }

    [Fact]
    public void Whoever_has_claimed_every_step_is_paid_once_more()
    {
        var quest = _game.OfRush<EventStepQuestHandler>();
        _game.Quests.UpdateProgress(QuestType.RushEnergy, 5000);
        for (var step = 0; step < quest.Steps.Count; step++)
        {
            Assert.Empty(quest.ClaimCompleteReward());
            quest.ClaimReward(step);
        }
        Assert.Equal(4000, Sum(quest.ClaimCompleteReward(), CurrencyType.Gem));
        Assert.Empty(quest.ClaimCompleteReward());
    }

    [Fact]
    public void A_festival_opens_while_somebody_plays()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var now = TimeUtils.GetCurrentTime();
        SubscribeData.EventMap.Value = new() { ["Chuseok2026"] = new() { Name = "Chuseok2026", On = true, Start = now, End = now + 86_400_000, Ver = 1 } };
        Assert.Equal(0, stage.Items.Get(EventCurrencyType.ChuseokHarvestCharge));
        stage.Step(1.1f);
        Assert.Equal(20, stage.Items.Get(EventCurrencyType.ChuseokHarvestCharge));
    }

    [Fact]
    public void A_race_is_shut_until_the_player_gets_to_where_it_is_run()
    {
        using var stage = new GameStage();
        var rush = Main.Instance.Get<RushEventManager>();
        var progress = Main.Instance.Get<StageManager>().Record!;
        progress.Chapter = 5;
        SubscribeData.EventMap.Value = new() { ["RushMine"] = new() { Name = "RushMine", On = true, Start = 1, End = TimeUtils.MaxTime, Ver = 1 } };
        Assert.Equal((true, false), (Assert.Single(rush.GetBannerEvents()).IsShut, rush.OnIsBadge.CurrentValue));
        Assert.False(rush.FinalizePurchase("zv_rush_mine_package_free", 1, PurchaseSource.Purchase));

        progress.Chapter = 20;
        rush.CheckActive();
        Assert.Equal((false, true), (Assert.Single(rush.GetBannerEvents()).IsShut, rush.OnIsBadge.CurrentValue));
    }

    [Theory]
    [InlineData(1, 30)]
    [InlineData(-1, 20)]
    public void The_daily_gift_holds_charges_as_long_as_the_field_is_open(int days, int charges)
    {
        var schedule = new Dictionary<string, EventType>(SubscribeData.EventMap.Value!);
        schedule["Chuseok2026"] = new EventType { Name = "Chuseok2026", On = true, Start = 1, End = TimeUtils.GetCurrentTime() + days * 86_400_000L, Ver = 1 };
        SubscribeData.EventMap.Value = schedule;
        Assert.True(_game.Festivals.FinalizePurchase("zv_event_harvest_free", 1, PurchaseSource.Purchase));
        Assert.Equal((50, charges), ((int)_game.Items.Get(CurrencyType.Gem), (int)_game.Items.Get(EventCurrencyType.ChuseokHarvestCharge)));
    }

    [Fact]
    public void A_bought_pass_owes_its_rewards_beyond_the_season()
    {
        var pass = _game.Festival<EventPassContent>();
        Assert.False(pass.OnIsBadge.CurrentValue);
        SampleEvents.Give(EventCurrencyType.ChuseokPassPoint, 149);
        Assert.True(pass.OnIsBadge.CurrentValue);
        Assert.Equal(120, Sum(pass.ClaimAll()));
        Assert.Empty(pass.ClaimAll());
        Assert.True(_game.Festivals.FinalizePurchase(pass.PremiumProduct.Pid, 1, PurchaseSource.Purchase));
        Assert.False(_game.Festivals.FinalizePurchase(pass.PremiumProduct.Pid, 1, PurchaseSource.Purchase));
        Assert.Equal(1400, Sum(pass.ClaimAll(), EventCurrencyType.ChuseokSongpyeon));

        // The season changes while nobody plays.
        SampleEvents.Run(version: 2);
        Assert.Equal(18 * 700, _game.Mailed(EventCurrencyType.ChuseokSongpyeon));
        Assert.Distinct(_game.Mails.Stored.Values.Single().Rewards.Select(static reward => (reward.Type, reward.SubType)));
        Assert.Equal((false, 0), (pass.IsBought, (int)pass.CurrentPoint));

        // Nobody bought the next one, so there is nothing to send when it ends.
        SampleEvents.Run(version: 2, days: -1);
        Assert.Single(_game.Mails.Stored);
    }

    [Fact]
    public void Daily_quests_count_what_is_alike_and_begin_again_for_gems_or_with_the_day()
    {
        var quests = _game.Festival<EventDailyQuestContent>();
        foreach (var (type, amount) in new[]
        {
            (QuestType.UseEnergy, 60), (QuestType.PlayMainGame, 4), (QuestType.UseFastBattle, 1),
            (QuestType.UsePickAxe, 15), (QuestType.MinigameSpawnTile, 20), (QuestType.MinigameMerge, 10),
        })
            _game.Quests.UpdateProgress(type, amount);
        _game.Give(CurrencyType.Gem, 600);
        Assert.False(quests.TryResetWithGem());
        var songpyeon = quests.Quests.Append<IContentQuest>(quests.AllCompleteQuest).Sum(quest => (int)Sum(quests.Claim(quest), EventCurrencyType.ChuseokSongpyeon));
        Assert.Equal(6 * 30 + 150, songpyeon);

        // What was done beyond the goal counts for the round that was paid for.
        Assert.True(quests.TryResetWithGem());
        Assert.Equal((300, 35, false), ((int)_game.Items.Get(CurrencyType.Gem), (int)quests.Quests[1].GetProgress(), quests.IsAllCompleteClaimed));
        var now = TimeUtils.GetCurrentTime();
        _game.Festivals.DailyReset(now);
        Assert.Equal((0, 3, true), ((int)quests.Quests[1].GetProgress(), quests.ResetRemaining, quests.Quests[0].CanClaim()));

        // A season that begins during the day doesn't bring that day's offers twice.
        SampleEvents.Run(version: 2);
        _game.Quests.UpdateProgress(QuestType.UseEnergy, 5);
        _game.Festivals.DailyReset(now);
        Assert.Equal(5, quests.Quests[1].GetProgress());
    }

    [Theory]
    [InlineData("zv_event_chuseok_shop_equip_select_box_s", 2, 20000, true)]
    [InlineData("zv_event_chuseok_shop_equip_select_box_s", 2, 19999, false)]
    [InlineData("zv_event_chuseok_shop_equip_select_box_s", 3, 99999, false)]
    [InlineData("zv_event_chuseok_shop_equip_select_box_s", 0, 99999, false)]
    public void The_festivals_shop_trades_as_long_as_it_is_open(string product, int count, int songpyeon, bool isSold)
    {
        SampleEvents.Give(EventCurrencyType.ChuseokSongpyeon, songpyeon);
        Assert.Equal(isSold, _game.Festivals.FinalizePurchase(product, count, PurchaseSource.Purchase));
        Assert.Equal(isSold ? 0 : songpyeon, _game.Items.Get(EventCurrencyType.ChuseokSongpyeon));
        Assert.Equal(isSold ? 2 : 0, _game.Items.Get(CurrencyType.EquipSelectionTicketS));

        EventSession.Pass(TimeSpan.FromDays(6));
        Assert.False(_game.Festivals.FinalizePurchase("zv_event_chuseok_shop_gold_2h", 1, PurchaseSource.Purchase));
    }

    [Fact]
    public void Charges_come_back_while_the_game_is_closed_up_to_the_cap()
    {
        var since = -1L;
        using var recharger = new EventCurrencyRecharger(_game.Items, _game.Timers, TimerManager.TimerType.Harvest2048ChargeRecovery,
            EventCurrencyType.Harvest2048Charge, ItemTrace.MinigameHarvestChargeRecovery, static () => 5, static () => 600);
        recharger.Bind(() => since, time => since = time);
        recharger.SetActive(true);
        EventSession.Pass(TimeSpan.FromMinutes(25));
        recharger.Resync();
        Assert.Equal(2, _game.Items.Get(EventCurrencyType.Harvest2048Charge));
        Assert.InRange(TimeUtils.GetCurrentTime() - since, 300_000, 310_000);
        EventSession.Pass(TimeSpan.FromDays(2));
        recharger.Resync();
        Assert.Equal((5, -1L), ((int)_game.Items.Get(EventCurrencyType.Harvest2048Charge), since));
    }

    private static BigInteger Sum(IEnumerable<ItemBase> items, Enum? currency = null) =>
        items.Where(item => currency is null || item.GetSubType() == currency.ToString()).Aggregate(BigInteger.Zero, static (sum, item) => sum + item.Amount);
}
