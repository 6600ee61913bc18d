using Quorvane.Tests.Economy;
using Quorvane.Tests.Quests;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Events;

/// <summary>A game with all events, whose mails a test can read.</summary>
internal sealed class EventSession : IDisposable
{
    private readonly EconomySession _game = new();

    public EventSession()
    {
        QuestDataExtension.AddQuestProgressCalculator(new QuestProgressCalculator(QuestType.None, static quest => quest.GetSaveData()?.Progress ?? 0));
        Register<IContentLockManager>(new NoLocks());
        Register(new EventCurrencyManager());
        Register(Injector.Create<StageManager>());
        Register(Timers = new TimerManager());
        Register(Injector.Create<MailManager>(Mails));
        Register(Rush = new RushEventManager(SampleEvents.Services()));
        Register(Festivals = new EventManager(SampleEvents.Services()));
        _game.Begin();
        SampleEvents.Run();
        Mails.Stored.Clear();
    }

    public MailStub Mails { get; } = new();
    public TimerManager Timers { get; }
    public RushEventManager Rush { get; }
    public EventManager Festivals { get; }
    public NoticeRecorder ShownNotices => _game.ShownNotices;
    public ItemManager Items => _game.Items;
    public QuestManager Quests { get; } = Main.Instance.Get<QuestManager>();

    public static void AdvanceTime(TimeSpan time) => TimeUtils.UpdateServerTime(TimeUtils.GetCurrentTime() + (long)time.TotalMilliseconds);

    public static BigInteger Sum(IEnumerable<ItemBase> items, Enum? currency = null) =>
        items.Where(item => currency is null || item.GetSubType() == currency.ToString()).Aggregate(BigInteger.Zero, static (sum, item) => sum + item.Amount);

    public T GetFestivalContent<T>() where T : EventContent => Festivals.GetEventData(MainEventType.Chuseok2026)!.GetContent<T>()!;

    public T GetRushContent<T>() where T : EventContent => Rush.GetEventData(MainEventType.RushEnergy)!.GetContent<T>()!;

    public void Give(CurrencyType type, BigInteger amount) => _game.Give(type, amount);

    /// <summary>The total in all stored mails.</summary>
    public BigInteger Mailed(Enum currency) => Mails.Stored.Values.SelectMany(static mail => mail.Rewards)
        .Where(reward => reward.SubType == currency.ToString()).Aggregate(BigInteger.Zero, static (sum, reward) => sum + reward.Amount);

    public void Dispose() => _game.Dispose();

    private static void Register<T>(T manager) where T : IManager => Main.Instance.Register(manager);

    private sealed class NoLocks : IContentLockManager
    {
        public bool IsLocked(ViewLocale content) => false;

        public LockContainer GetLockContainer(ViewLocale content) => new(content, [], []);

        public ViewLocale GetNextLocked() => ViewLocale.None;

        public ViewLocale GetNextUnannounced() => ViewLocale.None;

        public void FinishOpenGuide(ViewLocale content)
        {
        }
    }
}
