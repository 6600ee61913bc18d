using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Events;

public sealed class EventTests : IDisposable
{
    private readonly EventSession _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Events_open_and_offers_expire_during_play()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var (rushEvents, offers) = (Main.Instance.Get<RushEventManager>(), Main.Instance.Get<TimeLimitedPackageManager>());
        offers.OfferRecipes(11);
        var now = TimeUtils.GetCurrentTime() + 2 * TimeUtils.OneHourMillisecond;
        TimeUtils.UpdateServerTime(now);
        SubscribeData.EventMap.Value = new[] { "Chuseok2026", "RushEnergy" }
            .ToDictionary(static name => name, name => new EventType { Name = name, On = true, Start = now, End = now + 86_400_000, Ver = 1 });
        Assert.Equal((0, false, 1), (stage.Items.Get(EventCurrencyType.ChuseokHarvestCharge), rushEvents.OnIsBadge.CurrentValue, offers.Offers.Count));
        stage.Step(1.1f);
        Assert.Equal((20, true, 0), (stage.Items.Get(EventCurrencyType.ChuseokHarvestCharge), rushEvents.OnIsBadge.CurrentValue, offers.Offers.Count));
        var quests = Main.Instance.Get<EventManager>().GetEventData(MainEventType.Chuseok2026)!.GetContent<EventDailyQuestContent>()!;
        Assert.True(quests.Quests.Single(static quest => quest.Type == QuestType.Login).CanClaim());
    }

    [Fact]
    public void Each_event_is_entered_from_the_lobby_and_shows_its_name()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var events = Enum.GetValues<MainEventType>().Select(Main.Instance.Get<EventManager>().GetEventData).OfType<EventInstance>().ToList();
        Assert.Equal(MainEvent.All.Select(static row => row.Type).Order(), events.Select(static festival => festival.Type));
        foreach (var festival in events)
        {
            SubscribeData.EventMap.Value = events.ToDictionary(static other => other.Type.ToString(), other => new EventType
            {
                Name = other.Type.ToString(), On = other == festival, Start = 1, End = TimeUtils.GetCurrentTime() + 86_400_000, Ver = 1,
            });
            stage.Step(0.1f);
            var card = Assert.Single(MainEvent.All, row => stage.Tree.Shows($"btn{row.Locale}"));
            Assert.Equal(festival.Type, card.Type);
            stage.Screens.Press($"btn{card.Locale}");
            stage.Step(1);
            Assert.True(stage.Screens.IsPopupOpen(card.Popup), $"{card.Popup} didn't open.");
            var window = stage.Screens.GetTopPopup()!;
            Assert.Contains(festival.GetTitle(), ReadTexts(window));
            Assert.Empty(stage.Tree.FindFaults());
            foreach (var tab in window.All().OfType<UIButton>().Where(static button => button.IsShown && button.Name.StartsWith("tab")).ToList())
            {
                stage.Screens.Press(tab.Name);
                Assert.Empty(stage.Tree.FindFaults());
            }
            stage.ClosePopup();
            stage.Step(1);
        }
    }

    [Fact]
    public void Every_event_currency_has_a_name_and_a_description() => Assert.All(
        Enum.GetValues<EventCurrencyType>().Except([EventCurrencyType.None]).Select(static currency => new EventCurrencyItem(currency, 1)),
        static item => Assert.DoesNotContain("###", item.GetName() + item.GetDescription()));

    /// <summary>A bundle without one is named after its first item.</summary>
    [Fact]
    public void Each_event_bundle_has_its_own_name() => Assert.Distinct(
        from row in MainEvent.All
        from shop in _game.Festivals.GetEventData(row.Type)!.GetContents<EventPackageShop>()
        from bundle in shop.Containers.Values
        select bundle.Model.GetName());

    [Fact]
    public void A_new_season_removes_every_currency_of_its_festival() => Assert.All(MainEvent.All.OfType<Festival>(), row =>
    {
        var festival = _game.Festivals.GetEventData(row.Type)!;
        var fields = festival.GetContents<Harvest2048Content>().SelectMany(static field => new[] { field.Charge, field.Crop });
        var points = festival.GetContents<EventPassContent>().Select(static pass => pass.Points);
        var prices = festival.GetContents<EventCurrencyShop>().SelectMany(static shop => shop.Containers.Values)
            .Select(static product => ((ShopModel)product.Model).EventCurrencyType);
        Assert.Empty(fields.Concat(points).Concat(prices).Except(festival.Currencies));
    });

    /// <summary>A season's end removes its currencies, and a shared product sells in one shop only.</summary>
    [Fact]
    public void No_two_events_share_a_currency_or_a_product()
    {
        var events = MainEvent.All.Select(row => _game.Festivals.GetEventData(row.Type)!).ToList();
        var products = events.SelectMany(static festival => festival.GetContents<EventShop>()).SelectMany(static shop => shop.Containers.Keys).ToList();
        Assert.Distinct(events.SelectMany(static festival => festival.Currencies));
        Assert.Distinct(events.SelectMany(static festival => festival.GetContents<Harvest2048Content>()).Select(static field => field.Binding.ChargeTimer));
        Assert.Distinct(products);
        Assert.Empty(products.Except(Enum.GetNames<PidType>()));
    }

    [Theory]
    [InlineData(LanguageCode.En, "24 Sep – 30 Sep")]
    [InlineData(LanguageCode.De, "24.9. – 30.9.")]
    [InlineData(LanguageCode.Fr, "24/9 – 30/9")]
    public void An_event_names_its_first_and_its_last_day(LanguageCode language, string period)
    {
        Lang.SetLanguage(language);
        Assert.Equal(period, new EventPeriod(true, Midnight(24), Midnight(31)).GetPeriodText());

        static long Midnight(int day) =>
            TimeUtils.DateTimeToTimestamp(new DateTime(2026, 9, 1, 0, 0, 0, DateTimeKind.Local).AddDays(day - 1).ToUniversalTime());
    }

    [Theory]
    [InlineData(1, 30)]
    [InlineData(-1, 20)]
    public void The_daily_gift_holds_charges_as_long_as_the_field_is_open(int days, int charges)
    {
        var schedule = new Dictionary<string, EventType>(SubscribeData.EventMap.Value!);
        schedule["Chuseok2026"] = new EventType { Name = "Chuseok2026", On = true, Start = 1, End = TimeUtils.GetCurrentTime() + days * 86_400_000L, Ver = 1 };
        SubscribeData.EventMap.Value = schedule;
        Assert.True(_game.Festivals.GetEventData(MainEventType.Chuseok2026)!.IsAnyPartOpen);
        var shop = _game.GetFestivalContent<EventPackageShop>();
        Assert.True(shop.OnIsBadge.CurrentValue);
        Assert.True(_game.Festivals.FinalizePurchase("zv_event_harvest_free", 1, PurchaseSource.Purchase));
        Assert.False(shop.OnIsBadge.CurrentValue);
        Assert.Equal((50, charges), ((int)_game.Items.Get(CurrencyType.Gem), (int)_game.Items.Get(EventCurrencyType.ChuseokHarvestCharge)));
    }

    [Fact]
    public void When_a_festival_ends_the_gift_on_show_loses_its_charges()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        new FestivalOffers().Open(stage.Screens);
        var card = stage.Tree.Find<Node>("packagezv_event_harvest_free");
        Assert.Contains("x10", ReadTexts(card));
        End(stage, "Chuseok2026");
        Assert.DoesNotContain("x10", ReadTexts(card));
    }

    [Fact]
    public void Accepting_an_offer_too_late_says_so()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        new FestivalOffers().Open(stage.Screens);
        stage.Screens.Press("packagezv_event_harvest_daily/btnBuy");
        End(stage, "Chuseok2026_package");
        stage.Screens.Press("btnOk");
        stage.Step(0.1f);
        Assert.Contains(Lang.K.main_soldout_late, ReadTexts(stage.Tree.Find<Node>("ToastArea")));
    }

    [Theory]
    [InlineData(typeof(FestivalQuests), "Chuseok2026")]
    [InlineData(typeof(RushSteps), "RushEnergy")]
    [InlineData(typeof(BlackjackTable), "MinigameDiceBlackjack")]
    public void An_event_that_ends_while_open_says_so(Type screen, string festival)
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        ((IScreenExhibit)Activator.CreateInstance(screen)!).Open(stage.Screens);
        stage.Step(1);
        End(stage, festival, seconds: 1.2f);
        Assert.Contains(Lang.K.main_event_over(Lang.GetStringFromKey("MainEventType_" + festival)), ReadTexts(stage.Tree.Find<Node>("ToastArea")));
    }

    [Fact]
    public void Unclaimed_rewards_of_a_bought_pass_are_mailed_after_the_season()
    {
        var pass = _game.GetFestivalContent<EventPassContent>();
        Assert.False(pass.OnIsBadge.CurrentValue);
        SampleEvents.Give(EventCurrencyType.ChuseokPassPoint, 149);
        Assert.True(pass.OnIsBadge.CurrentValue);
        Assert.Equal(120, EventSession.Sum(pass.ClaimAll()));
        Assert.Empty(pass.ClaimAll());
        Assert.True(_game.Festivals.FinalizePurchase(pass.PremiumProduct.Pid, 1, PurchaseSource.Purchase));
        Assert.False(_game.Festivals.FinalizePurchase(pass.PremiumProduct.Pid, 1, PurchaseSource.Purchase));
        Assert.Equal(1400, EventSession.Sum(pass.ClaimAll(), EventCurrencyType.ChuseokSongpyeon));
        SampleEvents.Run();
        Assert.Empty(_game.Mails.Stored);

        // The season changes while nobody plays.
        SampleEvents.Run(version: 2);
        Assert.Equal(18 * 700, _game.Mailed(EventCurrencyType.ChuseokSongpyeon));
        Assert.Distinct(_game.Mails.Stored.Values.Single().Rewards.Select(static reward => (reward.Type, reward.SubType)));
        Assert.Equal((false, 0), (pass.IsBought, (int)pass.CurrentPoint));

        // The next pass was never bought, so its end sends nothing.
        SampleEvents.Run(version: 2, days: -1);
        Assert.Single(_game.Mails.Stored);
        SampleEvents.Run(version: 3);
        Assert.True(_game.Festivals.FinalizePurchase(pass.PremiumProduct.Pid, 1, PurchaseSource.Purchase));
    }

    [Fact]
    public void Daily_quests_count_similar_actions_and_reset_for_gems_or_with_the_day()
    {
        var quests = _game.GetFestivalContent<EventDailyQuestContent>();
        foreach (var (type, amount) in new[]
        {
            (QuestType.UseEnergy, 60),
            (QuestType.PlayMainGame, 1), (QuestType.UseFastBattle, 1), (QuestType.DungeonFast, 1), (QuestType.PlayPvp, 1), (QuestType.PlayRuneDungeon, 1),
            (QuestType.UsePickAxe, 15), (QuestType.MinigameSpawnTile, 20), (QuestType.MinigameMerge, 10),
        })
            _game.Quests.UpdateProgress(type, amount);
        _game.Give(CurrencyType.Gem, 600);
        Assert.False(quests.TryResetWithGem());
        Assert.Equal(6 * 30, EventSession.Sum([.. quests.Quests.SelectMany(quests.Claim)], EventCurrencyType.ChuseokSongpyeon));
        Assert.False(quests.TryResetWithGem());
        Assert.Equal(150, EventSession.Sum(quests.ClaimAllCompleted(), EventCurrencyType.ChuseokSongpyeon));

        // Progress beyond the goal counts for the round that was bought.
        Assert.True(quests.TryResetWithGem());
        Assert.Equal((300, 35, false), ((int)_game.Items.Get(CurrencyType.Gem), (int)quests.Quests[1].GetProgress(), quests.IsAllCompleteClaimed));
        var now = TimeUtils.GetCurrentTime();
        _game.Festivals.DailyReset(now);
        Assert.Equal((0, 3, true), ((int)quests.Quests[1].GetProgress(), quests.ResetRemaining, quests.Quests[0].CanClaim()));

        // A season that starts during the day doesn't repeat that day's reset.
        SampleEvents.Run(version: 2);
        _game.Quests.UpdateProgress(QuestType.UseEnergy, 5);
        _game.Festivals.DailyReset(now);
        Assert.Equal(5, quests.Quests[1].GetProgress());
    }

    [Fact]
    public void A_festival_has_no_quests_in_locked_places()
    {
        using var stage = new GameStage();
        SampleEvents.Run();
        var quests = Main.Instance.Get<EventManager>().GetEventData(MainEventType.Chuseok2026)!.GetContent<EventDailyQuestContent>()!;
        Assert.Equal(6, quests.AllCompleteQuest.Goal);
        Main.Instance.Get<StageManager>().Record!.Chapter = 8;
        Assert.Equal((5, false), ((int)quests.AllCompleteQuest.Goal, quests.Quests.Any(static quest => quest.Type is QuestType.UsePickAxe)));
    }

    [Fact]
    public void After_the_last_chapter_quests_ask_for_fast_battles()
    {
        var battles = _game.GetFestivalContent<EventDailyQuestContent>().Quests[2];
        _game.Quests.UpdateProgress(QuestType.PlayMainGame, 3);
        Assert.Equal(("Fight 5 chapter battles", ViewLocale.MainBattle), (battles.GetTitle(), battles.GotoLocale));
        Main.Instance.Get<StageManager>().Record!.ClearAllChapter = true;
        Assert.Equal(("Fight 5 fast battles", ViewLocale.MainPopupFastClear), (battles.GetTitle(), battles.GotoLocale));
        _game.Quests.UpdateProgress(QuestType.UseFastBattle, 2);
        Assert.True(battles.CanClaim());
    }

    [Fact]
    public void Three_more_rounds_of_quests_can_be_bought_a_day()
    {
        var quests = _game.GetFestivalContent<EventDailyQuestContent>();
        _game.Give(CurrencyType.Gem, 1200);
        do
        {
            foreach (var quest in quests.Quests)
                quest.SetProgress(quest.Type, -1, quest.Goal);
            quests.Claim(quests.AllCompleteQuest);
            Assert.False(quests.CanReset, "A reset would lose unclaimed rewards.");
            foreach (var quest in quests.Quests)
                quests.Claim(quest);
        }
        while (quests.TryResetWithGem());
        Assert.Equal((0, 300), (quests.ResetRemaining, (int)_game.Items.Get(CurrencyType.Gem)));
    }

    [Fact]
    public void Sold_out_products_return_with_the_next_day_or_season()
    {
        const string daily = "zv_event_harvest_daily", pack = "zv_event_harvest_pack_1", traded = "zv_event_chuseok_shop_equip_select_box_s";
        SampleEvents.Give(EventCurrencyType.ChuseokSongpyeon, 20000);
        foreach (var (product, limit) in new[] { (daily, 1), (pack, 3), (traded, 2) })
            Assert.True(_game.Festivals.FinalizePurchase(product, limit, PurchaseSource.Purchase));
        Assert.Equal([false, false, false], CanBuy());
        _game.Festivals.DailyReset(TimeUtils.GetCurrentTime());
        Assert.Equal([true, false, false], CanBuy());
        SampleEvents.Run(version: 2);
        Assert.Equal([true, true, true], CanBuy());

        IEnumerable<bool> CanBuy() => new[] { daily, pack, traded }.Select(product => _game.Festivals.GetShopData(product)!.CanBuy);
    }

    [Theory]
    [InlineData("zv_event_chuseok_shop_equip_select_box_s", 2, 20000, true)]
    [InlineData("zv_event_chuseok_shop_equip_select_box_s", 2, 19999, false)]
    [InlineData("zv_event_chuseok_shop_equip_select_box_s", 3, 99999, false)]
    [InlineData("zv_event_chuseok_shop_equip_select_box_s", 0, 99999, false)]
    public void The_festivals_shop_sells_while_it_is_open(string product, int count, int songpyeon, bool isSold)
    {
        SampleEvents.Give(EventCurrencyType.ChuseokSongpyeon, songpyeon);
        Assert.Equal(isSold, _game.Festivals.FinalizePurchase(product, count, PurchaseSource.Purchase));
        Assert.Equal(isSold ? 0 : songpyeon, _game.Items.Get(EventCurrencyType.ChuseokSongpyeon));
        Assert.Equal(isSold ? 2 : 0, _game.Items.Get(CurrencyType.EquipSelectionTicketS));

        EventSession.AdvanceTime(TimeSpan.FromDays(6));
        Assert.False(_game.Festivals.FinalizePurchase("zv_event_chuseok_shop_gold_2h", 1, PurchaseSource.Purchase));
    }

    [Fact]
    public void Charges_come_back_while_the_game_is_closed_up_to_the_cap()
    {
        var recoveryTime = -1L;
        using var recharger = new EventCurrencyRecharger(_game.Items, _game.Timers, TimerManager.TimerType.Harvest2048ChargeRecovery,
            EventCurrencyType.Harvest2048Charge, ItemTrace.MinigameHarvestChargeRecovery, static () => 5, static () => 600);
        recharger.Bind(() => recoveryTime, time => recoveryTime = time);
        recharger.SetActive(true);
        EventSession.AdvanceTime(TimeSpan.FromMinutes(25));
        recharger.Resync();
        Assert.Equal(2, _game.Items.Get(EventCurrencyType.Harvest2048Charge));
        Assert.InRange(TimeUtils.GetCurrentTime() - recoveryTime, 300_000, 310_000);
        EventSession.AdvanceTime(TimeSpan.FromDays(2));
        recharger.Resync();
        Assert.Equal((5, -1L), ((int)_game.Items.Get(EventCurrencyType.Harvest2048Charge), recoveryTime));
    }

    private static void End(GameStage stage, string part, float seconds = 3)
    {
        SubscribeData.EventMap.Value![part].End = TimeUtils.GetCurrentTime() + 1000;
        SubscribeData.EventMap.OnNext(SubscribeData.EventMap.Value);
        stage.Step(seconds);
    }

    private static IEnumerable<string> ReadTexts(Node part) =>
        part.All().OfType<Label>().Where(static label => label.IsShown).Select(static label => label.Text);
}
