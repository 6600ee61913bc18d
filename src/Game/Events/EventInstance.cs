namespace Quorvane.Events;

/// <summary>
/// An event made of parts. The server's schedule opens and closes it; a higher version on the schedule starts a new season, which resets every part.
/// </summary>
public sealed class EventInstance : IDisposable
{
    private readonly ReactiveProperty<bool> _isActive = new();
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly EventContent[] _contents;
    private Task _mailTask = Task.CompletedTask;

    public EventInstance(MainEventType type, params EventContent[] contents)
    {
        (Type, _contents) = (type, contents);
        foreach (var content in contents)
        {
            content.Parent = this;
            content.OnIsBadge.Subscribe(_ => UpdateBadge());
        }
    }

    public MainEventType Type { get; }

    /// <summary>Currencies that a new season resets.</summary>
    public IReadOnlyList<EventCurrencyType> Currencies { get; init; } = [];

    /// <summary>The lock on the place where the event is played, if it has its own.</summary>
    public IButtonLock? Lock { get; init; }

    public EventPeriod Period { get; private set; }

    /// <summary>Null until the save is bound.</summary>
    public EventSaveData? Record { get; private set; }

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>A shop can stay open after the event.</summary>
    public bool IsAnyPartOpen => IsActive() || Array.Exists(_contents, static content => content.IsActive());

    public bool IsLocked => Lock is { } buttonLock && (buttonLock.IsVisibleLock() || buttonLock.IsInteractableLock());

    /// <summary>Visible, but it can't be entered yet.</summary>
    public bool IsUpcoming => Period.IsWaitingToOpen || Period.IsOpen && IsLocked;

    public bool IsActive() => Period.IsOpen && !IsLocked;

    public string TitleKey => $"MainEventType_{Type}";

    public string GetTitle() => Lang.GetStringFromKey(TitleKey);

    public string GetDescription() => Lang.GetStringFromKey($"MainEventType_desc_{Type}");

    public string GetBannerImage() => $"EventBanner_{Type}";

    /// <summary>The first part of that type, or null.</summary>
    public T? GetContent<T>() where T : class => Array.Find(_contents, static content => content is T) as T;

    public IEnumerable<T> GetContents<T>() where T : class => _contents.OfType<T>();

    public void InitSaveData(EventSaveData record)
    {
        Record = record;
        foreach (var content in _contents)
            content.CreateSaveData(record);
    }

    public void SetStatus(EventPeriod period)
    {
        Period = period;
        CheckActive();
        CheckBadge();
    }

    /// <summary>Checks the clock, and tells every part if the event has opened or closed.</summary>
    public void CheckActive()
    {
        if (_isActive.Value == IsActive())
            return;
        _isActive.Value = IsActive();
        foreach (var content in _contents)
            content.OnActiveChanged(_isActive.Value);
        CheckBadge();
    }

    public void CheckBadge()
    {
        foreach (var content in _contents)
            content.CheckBadge();
    }

    /// <summary>Starts a new season in the given period if the version is higher than the last one seen.</summary>
    public bool VersionReset(int version, EventPeriod period)
    {
        if (Record is not { } record || record.Version >= version)
            return false;
        Period = period;
        foreach (var content in _contents)
            content.ResetSaveData(record, version);
        record.Version = version;
        InitSaveData(record);
        return true;
    }

    public void NotifyVersionResetCompleted()
    {
        foreach (var content in _contents)
            content.OnVersionResetCompleted();
    }

    /// <summary>Mails what is owed, unless already doing so.</summary>
    public void MailPendingRewards()
    {
        if (Record is { } record && _mailTask.IsCompleted)
            _mailTask = MailAll(record);
    }

    public void Dispose()
    {
        Record = null;
        foreach (var content in _contents)
            content.Dispose();
        _isActive.Dispose();
        _isBadge.Dispose();
    }

    private async Task MailAll(EventSaveData record)
    {
        foreach (var content in _contents)
        {
            try
            {
                await content.MailPendingRewards(record);
            }
            catch (Exception exception)
            {
                Log.Error($"[Event] Mailing the rewards of {Type} failed and will be retried: {exception}");
            }
        }
    }

    private void UpdateBadge() => _isBadge.Value = Array.Exists(_contents, static content => content.OnIsBadge.CurrentValue);
}
