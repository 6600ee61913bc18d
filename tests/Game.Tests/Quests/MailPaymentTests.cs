using Quorvane.Tests.Backend;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Quests;

/// <summary>Mails on a real backend, with the game killed at the worst moments.</summary>
public class MailPaymentTests
{
    /// <summary>More than the history usually holds.</summary>
    private const int Mails = 45;

    public enum Killed
    {
        Never,
        BeforeTheSave,
        BeforeMarkingTheMailRead,
        BeforeRemovingTheMail,
        BeforeMarkingTheSecondRead,
    }

    [Theory]
    [InlineData(Killed.Never)]
    [InlineData(Killed.BeforeTheSave)]
    [InlineData(Killed.BeforeMarkingTheMailRead)]
    [InlineData(Killed.BeforeRemovingTheMail)]
    [InlineData(Killed.BeforeMarkingTheSecondRead)]
    public void A_mail_is_paid_once_whenever_the_game_is_killed(Killed moment)
    {
        using var game = new MailboxGame();
        for (var i = 0; i < Mails; i++)
            Assert.True(game.Wait(game.Documents.AddMailbox(Present("present " + i), MailSource.Local)));

        game.Play(moment);
        game.Play(Killed.Never);
        game.Until(() => game.Wait(game.Documents.GetPrivateMailList())!.Count == 0);
        game.Play(Killed.Never);

        Assert.Equal(Mails, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gem));
        Assert.Equal(40, Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt.Mail!.Keys.Count);
        Assert.True(game.Wait(game.Documents.AddMailbox(Present("present 0"), MailSource.Local)));
        Assert.Empty(game.Wait(game.Documents.GetPrivateMailList())!);
    }

    private static MailData Present(string id) =>
        MailData.Builder().WithMailId(id).AddReward(new MailReward(new CurrencyItem(CurrencyType.Gem, 1))).Build();

    private sealed class MailboxGame : OnlineGame
    {
        /// <summary>Starts from the backend's save, claims all mail, and dies at that moment.</summary>
        public void Play(Killed moment)
        {
            var saves = Enter(Wait(FunctionManager.GetUserData())!);
            var items = Main.Instance.Get<ItemManager>();
            Main.Instance.Register(new TimerManager());
            var mails = Made.With<MailManager>(new Cable(Documents, moment));
            Main.Instance.Register(new CurrencyManager(Main.Instance.Get<QuestManager>()));
            Main.Instance.Register(mails);
            saves.InitSaveData();
            Wait(mails.InitMailAsync());
            saves.GetSaveData().IsTemp = moment == Killed.BeforeTheSave;
            mails.ReceiveAllMail();
            mails.ReceiveAllMail();
            Assert.Empty(mails.GetUnreadMailList());
            Wait(saves.Save());
            if (moment is Killed.Never or Killed.BeforeMarkingTheSecondRead)
                Until(() => Wait(Documents.GetPrivateMailList())!.Count == (moment is Killed.Never ? 0 : Mails - 1));
            Wait(saves.Save());
        }
    }

    /// <summary>Forwards mail calls to the backend until it is cut.</summary>
    private sealed class Cable(IMailNetwork network, Killed moment) : IMailNetwork
    {
        private int _marked;

        public Task GetMail(MailSaveData mark, Action<List<MailData>> callback) => network.GetMail(mark, callback);

        public Task<bool> AddMailbox(MailData mail, MailSource source) => network.AddMailbox(mail, source);

        public Task<bool> AddMailRead(MailData mail) =>
            moment is Killed.BeforeMarkingTheMailRead || moment is Killed.BeforeMarkingTheSecondRead && _marked++ > 0
                ? Task.FromResult(false) : network.AddMailRead(mail);

        public Task<List<MailData>?> GetReadMailList() => network.GetReadMailList();

        public Task<bool> DeleteMailbox(MailData mail) =>
            moment is Killed.BeforeRemovingTheMail ? Task.FromResult(false) : network.DeleteMailbox(mail);

        public Task DeleteReadMail(MailData mail) => network.DeleteReadMail(mail);

        public void GetRestoreData(Action<RestoreData> callback) => network.GetRestoreData(callback);

        public Task RestoreEnd(RestoreData data) => network.RestoreEnd(data);
    }
}
