using Quorvane.Tests.Economy;
using Quorvane.Tests.Registry;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Quests;

public class MailManagerTests
{
    private static readonly long Noon = new DateTimeOffset(2026, 5, 4, 12, 30, 0, TimeSpan.FromHours(9)).ToUnixTimeMilliseconds();

    [Fact]
    public void Claiming_all_mails_shows_one_reward_and_keeps_those_that_fail()
    {
        using var game = Start(out var mails, out var network);
        var now = TimeUtils.GetCurrentTime();
        network.Deliver(
            Mail("a", CurrencyType.Gold, 100), Mail("b", CurrencyType.Gold, 200), Mail("b", CurrencyType.Gold, 200),
            Mail("last moment", CurrencyType.Gold, 300, now), Mail("too late", CurrencyType.Gold, 1000, now - 1),
            MailData.Builder().WithMailId("broken").AddReward(new MailReward { Type = ItemType.Currency, SubType = "Gold", Amount = 50 })
                .AddReward(new MailReward { Type = ItemType.Portrait }).Build());
        Assert.True(mails.OnIsBadge.CurrentValue);

        mails.ReceiveAllMail();

        var shown = Assert.IsAssignableFrom<IReadOnlyList<ItemBase>>(Assert.Single(game.ShownNotices.All));
        Assert.Equal((600, 600), (Assert.Single(shown).Amount, game.Items.Get(CurrencyType.Gold)));
        Assert.Equal("broken", Assert.Single(mails.GetUnreadMailList()).MailId);
        Assert.Equal(3, mails.GetReadMailList().Count);
        Assert.True(mails.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void An_expired_mail_disappears()
    {
        using var game = Start(out var mails, out var network);
        var now = TimeUtils.GetCurrentTime();
        network.Deliver(Mail("a", CurrencyType.Gold, 100, now + TimeUtils.OneHourMillisecond));

        foreach (var isThere in new[] { true, false })
        {
            TimeUtils.UpdateServerTime(now + (isThere ? 1 : 2) * TimeUtils.OneHourMillisecond);
            Main.Instance.Get<TimerManager>().UpdateTimers(1);
            Assert.Equal((isThere, isThere), (mails.GetUnreadMailList().Count == 1, mails.OnIsBadge.CurrentValue));
        }
    }

    [Fact]
    public void The_mailbox_is_fetched_once_and_again_only_after_a_failure()
    {
        using var game = Start(out _, out var network);
        using var mails = Injector.Create<MailManager>(network);
        mails.InitSaveData(game.Save, new StatData());
        network.Fetched = 0;
        network.Failure = new InvalidOperationException();
        Assert.True(mails.InitMailAsync().IsFaulted);
        network.Failure = null;

        Assert.Same(mails.InitMailAsync(), mails.InitMailAsync());
        Assert.Equal(2, network.Fetched);
    }

    [Theory]
    [InlineData(-91, null)]
    [InlineData(0, "Gem")]
    [InlineData(89, "Gem")]
    [InlineData(90, null)]
    [InlineData(450, "EquipLegendaryKey")]
    [InlineData(630, null)]
    public void A_daily_gift_comes_only_in_its_hours(int minutesAfterHalfPastTwelve, string? reward)
    {
        using var game = Start(out _, out var network);

        Send(Noon + minutesAfterHalfPastTwelve * TimeUtils.OneMinuteMillisecond);

        var present = network.Stored.Values.SingleOrDefault();
        Assert.Equal(reward, present?.Rewards[0].SubType);
        if (present is not null)
            Assert.Equal(Noon + minutesAfterHalfPastTwelve * TimeUtils.OneMinuteMillisecond + TimeUtils.OneDayMillisecond, present.ReceiveDeadline);
    }

    [Fact]
    public void A_daily_gift_comes_once_per_window_and_is_retried_until_stored()
    {
        using var game = Start(out _, out var network);
        network.IsDown = true;
        Send(Noon);
        Assert.Equal(0, game.Save.PlayData.Info!.latestPushTime);

        network.IsDown = false;
        Send(Noon);
        Send(Noon + TimeUtils.OneHourMillisecond);
        Assert.Equal((1, 1), (network.Stored.Count, game.Save.PlayData.Info.getPushCount));
        Assert.EndsWith($", {TimeUtils.TimestampToLocalDateTime(Noon).Hour}:00)", network.Stored.Values.Single().GetTitle());

        Send(Noon + TimeUtils.OneDayMillisecond);
        Assert.Equal(2, network.Stored.Count);
    }

    [Fact]
    public void A_restored_purchase_is_mailed_once_and_closed_only_then()
    {
        using var game = Start(out _, out var network);
        Main.Instance.Register(new OneProductShop());
        var restore = new RestoreData { Key = "order 7", Pid = "zv_gem_0" };

        network.IsDown = true;
        network.Restore!(restore);
        Assert.Empty(network.Ended);

        network.IsDown = false;
        network.Restore(restore);
        network.Restore(restore);
        Assert.Single(network.Stored);

        network.Restore(new RestoreData { Key = "order 8", Pid = "unknown" });
        Assert.DoesNotContain("order 8", network.Ended);

        ((StubBackend)BackendHost.Current).Answer = ResCode.Error;
        network.Restore(new RestoreData { Key = "order 9", Pid = "zv_gem_0" });
        Assert.False(network.Ended.Contains("order 9"), "An unsaved purchase must stay restorable.");
    }

    private static void Send(long time) =>
        Assert.True(DailyPushManager.SendPush(Main.Instance.Get<MailManager>(), Main.Instance.Get<SaveManager>(), time).IsCompletedSuccessfully);

    private static MailData Mail(string id, CurrencyType currency, int amount, long remainTime = TimeUtils.MaxTime) =>
        MailData.Builder().WithMailId(id).WithRemainTime(remainTime).AddReward(new MailReward(new CurrencyItem(currency, amount))).Build();

    private static EconomySession Start(out MailManager mails, out MailStub network)
    {
        var game = new EconomySession();
        BackendHost.Current = new StubBackend();
        Main.Instance.Register(new BrokenHandler());
        Main.Instance.Register(new TimerManager());
        Main.Instance.Register(mails = Injector.Create<MailManager>(network = new MailStub()));
        game.Begin();
        _ = mails.InitMailAsync();
        return game;
    }

    private sealed class OneProductShop : IShopHandler
    {
        public ShopType ShopType => ShopType.Gem;
        public ReadOnlyReactiveProperty<bool> OnIsBadge { get; } = new ReactiveProperty<bool>();

        public ShopDataContainer? GetShopData(string productId) => productId == "zv_gem_0"
            ? new ShopDataContainer(new ShopModel(productId, new CurrencyItem(CurrencyType.Gem, 100)), null) : null;

        public bool FinalizePurchase(string productId, int count, PurchaseSource source)
        {
            Main.Instance.Get<MailManager>().SendPersonalMail(Mail($"{productId}_{Guid.NewGuid()}", CurrencyType.Gem, 100), MailSource.Restore);
            return true;
        }

        public bool FinalizePurchaseAd(string productId, int count, PurchaseSource source) => throw new NotSupportedException();

        public void CheckBadge()
        {
        }
    }
}
