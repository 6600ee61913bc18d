namespace Quorvane.Events;

/// <summary>One part of an event: a shop, quests, a pass or a minigame. Its records are stored in the event's.</summary>
public abstract class EventContent : IDisposable
{
    private readonly ReactiveProperty<bool> _isBadge = new();
    private IDisposable? _balanceSubscription;

    public EventInstance Parent { get; internal set; } = null!;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public virtual bool IsActive() => Parent.IsActive();

    /// <summary>Unused by the game, whose tabs have their own names.</summary>
    public virtual string GetTitle() => Lang.GetStringFromKey($"main_{Parent.Type}_{GetType().Name.Replace("Content", "")}");

    /// <summary>Binds the part's records, creating missing ones. Called again for each new season.</summary>
    public virtual void CreateSaveData(EventSaveData record)
    {
    }

    /// <summary>
    /// Ends a season: notes in the event's record what is still owed, then drops the part's
    /// own records. Today's resets are kept, or the new season would repeat the day's offers.
    /// </summary>
    public virtual void ResetSaveData(EventSaveData record, int newVersion)
    {
    }

    /// <summary>A new season has begun, and the event's currencies are empty.</summary>
    public virtual void OnVersionResetCompleted()
    {
    }

    /// <summary>The event has opened or closed.</summary>
    public virtual void OnActiveChanged(bool isActive)
    {
    }

    /// <summary>Mails what ended seasons still owe. Failures stay owed and are retried with the next schedule.</summary>
    public virtual Task MailPendingRewards(EventSaveData record) => Task.CompletedTask;

    public void CheckBadge() => _isBadge.Value = IsActive() && HasBadge();

    public virtual void Dispose()
    {
        _balanceSubscription?.Dispose();
        _isBadge.Dispose();
    }

    /// <summary>Whether there is something to collect.</summary>
    protected virtual bool HasBadge() => false;

    /// <summary>Updates the badge whenever the balance changes.</summary>
    protected void WatchBalance(ItemManager items, EventCurrencyType currency)
    {
        _balanceSubscription?.Dispose();
        _balanceSubscription = items.SubscribeCurrency(currency, _ => CheckBadge());
    }
}

/// <summary>A part with daily limits.</summary>
public interface IEventDailyResettable
{
    void DailyReset(long resetTime);
}

/// <summary>A part with quests that count what the player does.</summary>
public interface IEventQuestHandler
{
    IEnumerable<IQuestData> GetQuests();
}

/// <summary>A part that adds to the idle rewards.</summary>
public interface IEventIdleBonusSource
{
    void AppendIdleBonusRewards(List<ItemBase> rewards, long idleTimeMs, bool isShowUI);
}
