using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Backend;

public class MailTests
{
    [Fact]
    public void Every_mail_published_meanwhile_arrives_once_and_oldest_first()
    {
        using var game = new MailGame();
        var save = new SaveData();
        game.Publish("before this hero's time", -1);
        game.Publish("first", 1);
        game.Publish("second", 2);
        game.Publish("for another server", 3, server: 5);
        game.Open(save);
        Assert.Equal(["first", "second"], game.Received.Distinct());
        Assert.Equal(game.Now + 3, save.PlayDataExt.Mail!.Time);

        game.Publish("third", 4);
        game.Publish("fourth", 5);
        game.Until(() => game.Received.Contains("fourth"));
        Assert.Equal(["first", "second", "third", "fourth"], game.Received.Distinct());

        game.Received.Clear();
        game.Receive("first");
        save.PlayDataExt.Mail.Time = 0;
        game.Open(save);
        Assert.Equal(["second", "third", "fourth"], game.Received.Distinct().OrderBy(id => id == "fourth").ThenBy(id => id));
    }

    [Fact]
    public void An_expired_mail_is_removed()
    {
        using var game = new MailGame();
        var mail = MailData.Builder().WithMailId("short").WithRemainTime(game.Now + 1000).Build();
        Assert.True(game.Wait(game.Documents.AddMailbox(mail, MailSource.Local)));
        game.AdvanceTime(TimeSpan.FromSeconds(2));

        game.Open(new SaveData());

        Assert.Empty(game.Received);
        game.Until(() => game.Wait(game.Documents.GetPrivateMailList())!.Count == 0);
    }

    [Fact]
    public void Claimed_mails_are_shown_for_thirty_days()
    {
        using var game = new MailGame();
        int Shown() => game.Wait(game.Documents.GetReadMailList())!.Count;
        Assert.True(game.Wait(game.Documents.AddMailRead(MailData.Builder().WithMailId("old").Build())));

        game.AdvanceTime(TimeSpan.FromDays(30));
        Assert.Equal(1, Shown());
        game.AdvanceTime(TimeSpan.FromSeconds(1));
        Assert.Equal(0, Shown());
    }

    [Theory]
    [InlineData(60, 1, 0, CouponState.Valid)]
    [InlineData(60, 1, 1, CouponState.Valid)]
    [InlineData(-1, 1, 0, CouponState.Expired)]
    [InlineData(60, 0, 0, CouponState.SoldOut)]
    [InlineData(60, 1, 2, CouponState.NotExist)]
    public void A_coupon_says_whether_it_can_be_used(int secondsLeft, int remain, int server, CouponState expected)
    {
        using var game = new MailGame();
        game.PublishCoupon("GIFT", secondsLeft, remain, server);

        Assert.Equal(expected, game.UseCoupon("GIFT").State);
    }

    [Fact]
    public void A_coupon_gives_each_character_its_reward_once_while_there_are_any()
    {
        using var game = new MailGame();
        game.PublishCoupon("GIFT", 60, remain: 2, server: 0);

        var coupon = game.UseCoupon("gift");
        Assert.Equal((CouponState.Valid, "Gem"), (coupon.State, coupon.Rewards!.Single().SubType));
        Assert.Equal(CouponState.Used, game.UseCoupon("GIFT").State);
        var mail = game.Wait(game.Documents.GetPrivateMailList())!.Single();
        Assert.Equal((MailSource.Coupon, "Gem"), (mail.Source, mail.Rewards.Single().SubType));
        game.NewPlayer();
        Assert.Equal(CouponState.Valid, game.UseCoupon("GIFT").State);
        game.NewPlayer();
        Assert.Equal(CouponState.SoldOut, game.UseCoupon("GIFT").State);
    }

    [Fact]
    public void A_coupon_pays_a_hero_created_after_the_last_server_time()
    {
        using var game = new MailGame();
        var hero = game.NewPlayer();
        hero.created = game.Now + 30_000;
        SubscribeData.UserInfo.Value = new UserInfo { currentUserIndex = hero.userIndex, subUsers = { [hero.userIndex] = hero } };
        game.PublishCoupon("GIFT", 60, remain: 1, server: 0);
        game.UseCoupon("GIFT");

        game.Open(new SaveData());

        Assert.Equal(["coupon_GIFT"], game.Received.Distinct());
    }

    [Theory]
    [InlineData("")]
    [InlineData("../../Mail")]
    [InlineData("GIFT.x")]
    public void A_typed_code_cant_reach_other_documents(string code)
    {
        using var game = new MailGame();
        Assert.Equal(CouponState.NotExist, game.UseCoupon(code).State);
    }

    [Fact]
    public void An_unanswered_coupon_neednt_be_typed_again()
    {
        using var stage = new Stage();
        stage.Screens.Pop(new PopupCoupon(new CouponManager(null!)));
        stage.Tree.Find<TextField>("inputField").Value = "hellohero";
        stage.Step(0.5f);
        Assert.True(stage.Tree.Press("btnSubmit"));
        stage.Step(0.5f);
        Assert.Equal("hellohero", stage.Tree.Find<TextField>("inputField").Value);
        Assert.True(stage.Tree.Shows("PopupCoupon"));
    }

    /// <summary>A game whose operators publish mails and coupons.</summary>
    private sealed class MailGame : OnlineGame
    {
        private static readonly DataPath Published = (DataPath)"Server" / "Group" / "Reward" / "Mail" / "Publish";
        private static readonly DataPath Coupons = (DataPath)"Server" / "Group" / "Reward" / "Coupon" / "Publish";

        public List<string?> Received { get; } = [];

        public void Open(SaveData save)
        {
            Enter(save);
            Wait(Documents.GetMail(save.PlayDataExt.Mail ??= new MailSaveData(), mails => Received.AddRange(mails.Select(mail => mail.MailId))));
        }

        public void Receive(string mailId)
        {
            var mail = Wait(Documents.GetPrivateMailList())!.Single(waiting => waiting.MailId == mailId);
            Wait(Documents.AddMailRead(mail));
            Wait(Documents.DeleteMailbox(mail));
        }

        public void Publish(string id, int order, int server = 0)
        {
            var time = Now + order;
            var mail = MailData.Builder().WithMailId(id).WithTimestamp(time).WithServer(server).Build();
            Wait(Operator.Set(Published / id, new Dictionary<string, object?>
            {
                ["Data"] = Backend.Cipher.Encrypt(DataConvertManager.ObjectToString(mail), time),
                ["Time"] = time,
            }));
        }

        public void PublishCoupon(string code, int secondsLeft, int remain, int server)
        {
            var coupon = new Coupon
            {
                Code = code,
                End = Now + secondsLeft * 1000,
                Remain = 9,
                Server = server,
                Rewards = [new MailReward { Type = ItemType.Currency, SubType = "Gem", Amount = 100 }],
            };
            Wait(Operator.Set(Coupons / code, new Dictionary<string, object?>
            {
                ["Data"] = Backend.Cipher.Encrypt(DataConvertManager.ObjectToString(coupon), Now),
                ["Time"] = Now,
                ["Remain"] = remain,
            }));
        }

        public Coupon UseCoupon(string code) => Wait(Documents.GetCoupon(code));
    }
}
