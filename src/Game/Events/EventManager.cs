namespace Quorvane.Events;

/// <summary>The seasonal and minigame events.</summary>
public sealed class EventManager(EventServices services) : EventFamily(services.Items, MainEventFactory.CreateAll(services))
{
    public override string ShopName => "MainEvent";

    /// <summary>Adds the running events' bonuses to the idle rewards.</summary>
    public void AppendIdleBonusRewards(List<ItemBase> rewards, long idleTimeMs, bool isShowUI)
    {
        foreach (var source in Events.Where(static instance => instance.IsActive())
            .SelectMany(static instance => instance.GetContents<IEventIdleBonusSource>()))
            source.AppendIdleBonusRewards(rewards, idleTimeMs, isShowUI);
    }

    protected override Dictionary<string, EventSaveData> RecordsIn(PlayDataExt play) => (play.MainEvent ??= new MainEventSaveData()).Events ??= [];
}
