using Quorvane.Tests.Backend;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Quests;

/// <summary>Mails on a real backend, with the game killed at the worst moments.</summary>
public class MailPaymentTests
{
    /// <summary>More than the history usually holds.</summary>
    private const int MailCount = 45;

    public enum KillMoment
    {
        Never,
        BeforeTheSave,
        BeforeMarkingTheMailRead,
        BeforeRemovingTheMail,
        BeforeMarkingTheSecondRead,
    }

    [Theory]
    [InlineData(KillMoment.Never)]
    [InlineData(KillMoment.BeforeTheSave)]
    [InlineData(KillMoment.BeforeMarkingTheMailRead)]
    [InlineData(KillMoment.BeforeRemovingTheMail)]
    [InlineData(KillMoment.BeforeMarkingTheSecondRead)]
    public void A_mail_is_paid_once_whenever_the_game_is_killed(KillMoment moment)
    {
        using var game = new MailboxGame();
        for (var i = 0; i < MailCount; i++)
            Assert.True(game.Wait(game.Documents.AddMailbox(Present("present " + i), MailSource.Local)));

        game.Play(moment);
        game.Play(KillMoment.Never);
        game.Until(() => game.Wait(game.Documents.GetPrivateMailList())!.Count == 0);
        game.Play(KillMoment.Never);

        Assert.Equal(MailCount, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gem));
        Assert.Equal(40, Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt.Mail!.Keys.Count);
        Assert.True(game.Wait(game.Documents.AddMailbox(Present("present 0"), MailSource.Local)));
        Assert.Empty(game.Wait(game.Documents.GetPrivateMailList())!);
    }

    private static MailData Present(string id) =>
        MailData.Builder().WithMailId(id).AddReward(new MailReward(new CurrencyItem(CurrencyType.Gem, 1))).Build();

    private sealed class MailboxGame : OnlineGame
    {
        /// <summary>Starts from the backend's save, claims all mail, and dies at that moment.</summary>
        public void Play(KillMoment moment)
        {
            var saves = Enter(Wait(FunctionManager.GetUserData())!);
            var items = Main.Instance.Get<ItemManager>();
            Main.Instance.Register(new TimerManager());
            var mails = Injector.Create<MailManager>(new InterruptedNetwork(Documents, moment));
            Main.Instance.Register(new CurrencyManager(Main.Instance.Get<QuestManager>()));
            Main.Instance.Register(mails);
            saves.InitSaveData();
            Wait(mails.InitMailAsync());
            saves.GetSaveData().IsTemp = moment == KillMoment.BeforeTheSave;
            mails.ReceiveAllMail();
            mails.ReceiveAllMail();
            Assert.Empty(mails.GetUnreadMailList());
            Wait(saves.Save());
            if (moment is KillMoment.Never or KillMoment.BeforeMarkingTheSecondRead)
                Until(() => Wait(Documents.GetPrivateMailList())!.Count == (moment is KillMoment.Never ? 0 : MailCount - 1));
            Wait(saves.Save());
        }
    }

    /// <summary>Forwards mail calls to the backend until it is cut.</summary>
    private sealed class InterruptedNetwork(IMailNetwork network, KillMoment moment) : IMailNetwork
    {
        private int _marked;

        public Task GetMail(MailSaveData cursor, Action<List<MailData>> callback) => network.GetMail(cursor, callback);

        public Task<bool> AddMailbox(MailData mail, MailSource source) => network.AddMailbox(mail, source);

        public Task<bool> AddMailRead(MailData mail) =>
            moment is KillMoment.BeforeMarkingTheMailRead || moment is KillMoment.BeforeMarkingTheSecondRead && _marked++ > 0
                ? Task.FromResult(false) : network.AddMailRead(mail);

        public Task<List<MailData>?> GetReadMailList() => network.GetReadMailList();

        public Task<bool> DeleteMailbox(MailData mail) =>
            moment is KillMoment.BeforeRemovingTheMail ? Task.FromResult(false) : network.DeleteMailbox(mail);

        public Task DeleteReadMail(MailData mail) => network.DeleteReadMail(mail);

        public void GetRestoreData(Action<RestoreData> callback) => network.GetRestoreData(callback);

        public Task RestoreEnd(RestoreData data) => network.RestoreEnd(data);
    }
}
