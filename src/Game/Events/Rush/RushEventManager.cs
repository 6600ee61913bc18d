namespace Quorvane.Events;

/// <summary>The events in which players race each other.</summary>
public sealed class RushEventManager(EventServices services) : EventFamily(services.Items, RushEventFactory.CreateAll(services))
{
    public override string ShopName => "Event";

    /// <summary>The running events, then those still closed or locked, by start time.</summary>
    public IReadOnlyList<EventInstance> GetBannerEvents() =>
    [
        .. Events.Where(static instance => instance.IsActive() || instance.IsUpcoming)
            .OrderBy(static instance => instance.IsUpcoming).ThenBy(static instance => instance.Period.StartTime),
    ];

    /// <summary>Reports the player's points to the boards on each save.</summary>
    public override void SaveData(SaveData saveData, IStatData statData)
    {
        foreach (var instance in Events.Where(static instance => instance.IsActive()))
            instance.GetContent<EventStepQuestHandler>()!.Report();
    }

    protected override Dictionary<string, EventSaveData> RecordsIn(PlayDataExt play) => (play.RushEvent ??= new RushEventSaveData()).QuestData ??= [];
}
