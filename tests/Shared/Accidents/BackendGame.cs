using Quorvane.LocalBackend;

namespace Quorvane.Tests;

/// <summary>
/// A game without a screen. Each round changes every place that keeps progress: a mail brings gems, the gems buy a box,
/// and the hero gets a new name and a higher place on the board.
/// </summary>
internal sealed class BackendGame : IRoundGame
{
    private const int PriceOfBox = 3;

    /// <summary>The size of an old account's save.</summary>
    private const int LengthOfSave = 200_000;

    private readonly SynchronizationContext? _previousContext = SynchronizationContext.Current;
    private readonly MainLoop _loop = MainLoop.Install();
    private readonly Session _session;
    private readonly EmbeddedBackend _backend;
    private readonly NetworkManager _network = new();
    private readonly MailManager _mails;

    public BackendGame(string folder)
    {
        _session = new Session(new World()) { DataFolder = folder };
        _backend = new EmbeddedBackend(folder, _session.World.Clock, VersionUtils.GameVersion());
        BackendHost.Current = _backend;
        Lang.SetLanguage(LanguageCode.En);
        Main.Instance.Register(_network);
        if (!Wait(_network.Init()))
            throw new InvalidDataException($"The backend can't be opened: {_network.Status}");
        Wait(SignIn());

        var save = Wait(FunctionManager.DownloadSave()).Save ?? throw new InvalidDataException("The save can't be read.");
        Main.Instance.SetSaveData(save);
        Main.Instance.Init(new NoStats());
        Main.Instance.Register(new CurrencyManager(Main.Instance.Get<QuestManager>()));
        Main.Instance.Register(_mails = new MailManager(Items, Saves, Main.Instance.Get<ShopManager>(), new TimerManager(), _network.DocumentManager));
        Saves.InitSaveData();
        Wait(_mails.InitMailAsync());
    }

    private static ItemManager Items => Main.Instance.Get<ItemManager>();

    private static SaveManager Saves => Main.Instance.Get<SaveManager>();

    /// <summary>Gems may still be in the mailbox.</summary>
    public IEnumerable<(string Store, int Round)> Read()
    {
        var wealth = (int)Items.Get(CurrencyType.Gem) + PriceOfBox * ((int)Items.Get(CurrencyType.EquipCommonKey) + _mails.GetUnreadMailList().Count);
        RequireIntact(wealth % PriceOfBox == 0, "A box was paid for but not received, or the other way round");
        yield return ("mails, wallet and boxes", wealth / PriceOfBox);

        // These are written together, and have to stay together.
        var previousSave = Wait(FunctionManager.DownloadSave(SaveCopy.Previous)).Save!;
        RequireIntact(previousSave.PlayData.CheckPoint.version == Saves.GetSaveData().PlayData.CheckPoint.version - 1,
            "The previous save isn't the one before the current save");
        var round = int.Parse(_network.GetCurrentSubUserInfo()!.nickname!.Split('-')[0]);
        RequireIntact(IsTaken(NameOf(round)) && !IsTaken(NameOf(round + 1)), "The reserved names don't match the player's name");
        yield return ("the name", round);

        yield return ("the board", (int)(Wait(_network.DbManager.GetRank(RankType.Stage))?.score ?? 0));
    }

    public void Play(int round)
    {
        var mail = MailData.Builder().WithMailId($"present {round}").AddReward(new MailReward(new CurrencyItem(CurrencyType.Gem, PriceOfBox))).Build();
        Require(Wait(_network.DocumentManager.AddMailbox(mail, MailSource.Local)), "mail");
        Waiting.Until(() => _mails.GetUnreadMailList().Count > 0, _loop.Pump);
        _mails.ReceiveAllMail();
        Require(Items.Use(CurrencyType.Gem, PriceOfBox, ActionLogType.Purchase, ActionLogDetailType.Purchase, ItemTrace.Buy), "purchase");
        Items.Add([new RewardData(CurrencyType.EquipCommonKey, 1)], ActionLogType.Purchase, ActionLogDetailType.Purchase, ItemTrace.Buy, true);
        Saves.GetSaveData().PlayData.Stage = new StageSaveData { FindMonsterList = [new string((char)('a' + round % 26), LengthOfSave)] };
        Require(Wait(Saves.Save()), "save");

        var name = NameOf(round);
        Require(Wait(FunctionManager.SetUserName(0, name)) is true, "name");
        Wait(_network.DbManager.SetRank(RankType.Stage, new RankData { name = name, score = round }));
    }

    public void Dispose()
    {
        _network.Quit();
        Wait(_backend.DisposeAsync().AsTask());
        _session.Dispose();
        SynchronizationContext.SetSynchronizationContext(_previousContext);
    }

    private static string NameOf(int round) => $"{round}-boar";

    private bool IsTaken(string name) => Wait(_backend.OperatorDocuments(DocumentStore.Live).Get((DataPath)"Server" / "Record" / "ID" / name)) is not null;

    private async Task SignIn()
    {
        var user = _backend.Authentication.CurrentUser ?? await _backend.Authentication.SignInAnonymously();
        _network.SetAuth(user.Uid);
        var documents = _network.DocumentManager;
        if (await documents.GetUserInfo() is not { } account)
        {
            account = new UserInfo { uid = user.Uid };
            account.subUsers[0] = await documents.MakeSubUserInfo(account, 1) ?? throw new InvalidDataException("The hero can't be created.");
            Require(await documents.CreateUserInfo(account), "account");
        }
        await _network.SetSubUser(account.subUsers[0]);
    }

    private T Wait<T>(Task<T> task) => _loop.Wait(task);

    private void Wait(Task task) => _loop.Wait(task);

    private static void Require(bool isDone, string action)
    {
        if (!isDone)
            throw new InvalidOperationException($"The {action} was refused.");
    }

    private static void RequireIntact(bool isIntact, string fault)
    {
        if (!isIntact)
            throw new InvalidDataException(fault + ".");
    }
}
