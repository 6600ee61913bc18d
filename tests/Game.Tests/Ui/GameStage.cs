using Quorvane.Tests.Quests;

namespace Quorvane.Tests.Ui;

/// <summary>A stage with the game's services and the account of a player who has played for weeks.</summary>
public sealed class GameStage : Stage
{
    public GameStage(LanguageCode language = LanguageCode.En, SpriteStore? sprites = null, SaveData? account = null) : base(language, sprites)
    {
        TimeUtils.UpdateServerTime(TimeUtils.GetLocalCurrentTime());
        BattleTemplates.Register();
        Main.Instance.Register(new NetworkManager());
        SubscribeData.ContentsLocks.Value = [];
        account ??= SampleAccount.Create();
        // There is no backend to save to, and a warning about it would cover the screens.
        account.IsTemp = true;
        Main.Instance.SetSaveData(account);
        Main.Instance.Init(new StatData());
        Mails = new MailStub { Read = [SampleMails.Old] };
        // The first service of a type wins, so this mailbox replaces the one that needs a backend.
        Main.Instance.Register(new TimerManager());
        Main.Instance.Register(Injector.Create<MailManager>(Mails));
        GameServices.Create();
        Main.Instance.Get<MailManager>().InitMail();
        Mails.Deliver(SampleMails.New);
        Main.Instance.Reset(ResetCycle.Monthly, TimeUtils.GetCurrentTime());
        Main.Instance.Reset(ResetCycle.Daily, TimeUtils.GetCurrentTime());
    }

    internal MailStub Mails { get; }

    public ItemManager Items => Main.Instance.Get<ItemManager>();

    /// <summary>Opens the game's own scene: the lobby with its bars, in front of a fight.</summary>
    public void EnterLobby()
    {
        var scene = World.Create("GameScene");
        scene.Add<GameManager>();
        scene.IsActive = true;
        // Until the first monsters are there.
        for (var frame = 0; frame < 300; frame++)
            World.Step(1f / 50);
    }
}
