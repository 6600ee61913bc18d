namespace Quorvane.Tests.Events;

/// <summary>Publishes a schedule as the backend does.</summary>
internal static class SampleEvents
{
    private static readonly string[] Names =
    [
        .. MainEvent.All.Select(static row => row.Type.ToString()),
        .. MainEvent.All.OfType<Festival>().SelectMany(static row => new[] { row.Type + "_shop", row.Type + "_package" }),
        "RushSummonEquip", "RushEnergy", "RushMine",
    ];

    private static readonly long Day = (long)TimeSpan.FromDays(1).TotalMilliseconds;

    /// <summary>All events started yesterday and end in some days, except the mine's rush, which is to come.</summary>
    public static void Run(int version = 1, int days = 5)
    {
        var now = TimeUtils.GetCurrentTime();
        SubscribeData.EventMap.Value = Names.ToDictionary(static name => name, name => new EventType
        {
            Name = name,
            On = true,
            Start = name == "RushMine" ? now + 2 * Day : now - Day,
            End = now + days * Day,
            Ver = version,
        });
    }

    /// <summary>The services of the running game.</summary>
    public static EventServices Services()
    {
        var main = Main.Instance;
        return new EventServices(main.Get<ItemManager>(), main.Get<QuestManager>(), main.Get<SaveManager>(), main.Get<TimerManager>(),
            main.Get<MailManager>(), main.Get<IContentLockManager>(), main.Get<StageManager>(), null);
    }

    /// <summary>The harvest board as an event of its own.</summary>
    public static EventInstance RunHarvest(EventSaveData? record = null)
    {
        var harvest = Harvest2048Def.Create(Services());
        harvest.InitSaveData(record ?? new EventSaveData { Version = 1 });
        harvest.SetStatus(new EventPeriod(true, TimeUtils.GetCurrentTime() - Day, TimeUtils.GetCurrentTime() + Day));
        return harvest;
    }

    public static void Give(EventCurrencyType type, int amount) =>
        Main.Instance.Get<ItemManager>().Add(type, amount, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
}
