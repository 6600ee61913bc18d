using Quorvane.Tests.Registry;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Economy;

/// <summary>A game whose player holds currencies; records every notice and counted quest.</summary>
internal sealed class EconomySession : IDisposable
{
    private readonly RegistrySession _session;

    public EconomySession(SaveData? save = null)
    {
        _session = new RegistrySession(save);
        Lang.Init();
        TimeUtils.UpdateServerTime(TimeUtils.GetLocalCurrentTime());
        Notices.Current = ShownNotices;
        Main.Instance.Register(Quests);
        Main.Instance.Register(Injector.Create<AbilityManager>());
        Main.Instance.Register(new CurrencyManager(Main.Instance.Get<QuestManager>()));
    }

    public NoticeRecorder ShownNotices { get; } = new();

    public QuestRecorder Quests { get; } = new();

    public ItemManager Items => Main.Instance.Get<ItemManager>();

    public SaveData Save => _session.Save;

    public World World => _session.World;

    public EconomySession Begin()
    {
        _session.Saves.InitSaveData();
        StatCalculator.InitPlayerBaseStat();
        return this;
    }

    public void Give(CurrencyType type, BigInteger amount) =>
        Items.Add(type, amount, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);

    public bool Take(CurrencyType type, BigInteger amount) =>
        Items.Use(type, amount, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);

    public void Dispose() => _session.Dispose();
}

internal sealed class NoticeRecorder : INotices
{
    public List<object> All { get; } = [];

    public void Toast(string text, string subject = "") => All.Add(text);

    public void ShowUnsaved() => All.Add(nameof(ShowUnsaved));

    public void ShowShortage(Purse currency, BigInteger needed) => All.Add(currency.Type);

    public void ShowRewards(IReadOnlyList<ItemBase> items) => All.Add(items);

    public void Offer(ItemBase item, Purse purse, BigInteger price, BigInteger limit, Action<BigInteger> buy) => All.Add(item);

    public void Ask(string title, string text, Action? agreed = null, string? agree = null, IReadOnlyList<ItemBase>? goods = null) => All.Add(text);

    public void ShowPowerChange(BigNumber before, BigNumber after) => All.Add((before, after));
}

/// <summary>A quest of every kind that records what is counted.</summary>
internal sealed class QuestRecorder : IQuestHandler, IQuestData
{
    public List<(QuestType Type, int SubType, BigInteger Progress)> Counted { get; } = [];

    public BigInteger Goal => 1;
    public QuestType Type => QuestType.None;
    public ResetCycle ResetCycle => ResetCycle.None;
    public int SubType => -1;
    public bool IsAchieve => false;

    public IEnumerable<IQuestData> GetQuests() => [this];

    public void SetProgress(QuestType type, int subType, BigInteger progress) => Counted.Add((type, subType, progress));

    public IQuestSaveData? GetSaveData() => null;

    public BigInteger GetCurrentGoal() => Goal;

    public bool IsLocked() => false;

    public void CheckBadge()
    {
    }
}

/// <summary>A service that can't store what it is given.</summary>
internal sealed class BrokenHandler : IItemHandler
{
    public ItemType ItemType => ItemType.Portrait;

    public List<ItemBase> Add(ItemBase item) => throw new InvalidOperationException();

    public List<ItemBase> Add(RewardData reward) => throw new InvalidOperationException();

    public void Use(ItemBase item)
    {
    }

    public ItemBase? ConvertToDisplayItem(RewardData item) => null;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
    }
}
