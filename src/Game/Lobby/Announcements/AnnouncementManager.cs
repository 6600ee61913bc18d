namespace Quorvane.Lobby;

/// <summary>Operator announcements, and which ones were read on this device.</summary>
public sealed class AnnouncementManager(NetworkManager? network) : IManager, IBadgeHandler
{
    private const string ReadNoticesKey = "ReadNotices";
    private const string ShownNoticeKey = "ShownNotice";
    private const string WantsNewsKey = "Push";
    private const char Separator = ',';

    private readonly ReactiveProperty<bool> _isBadge = new();
    private List<NoticeData> _notices = [];
    private HashSet<string> _readNoticeIds = [];

    /// <summary>Whether a notice is unread.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Newest first.</summary>
    public IReadOnlyList<NoticeData> AnnouncementList => _notices;

    public bool HasUnreadNotice => _notices.Exists(notice => !IsNoticeRead(notice.NoticeId));

    /// <summary>Whether the player wants announcements; asked before the first start.</summary>
    public static bool WantsNews
    {
        get => Preferences.IsOn(WantsNewsKey, fallback: true);
        set => Preferences.SaveSwitch(WantsNewsKey, value);
    }

    /// <summary>Whether the latest notice should open by itself, once.</summary>
    public bool IsNoticeDue => WantsNews && _notices.Count > 0
        && !IsNoticeRead(_notices[0].NoticeId) && Preferences.GetString(ShownNoticeKey) != _notices[0].NoticeId;

    public bool IsNoticeRead(string noticeId) => _readNoticeIds.Contains(noticeId);

    public async Task LoadNotices()
    {
        if (network is not { Status: BackendStatus.Available } || await network.GetNotices() is not { } notices)
            return;
        var readIds = Preferences.GetString(ReadNoticesKey).Split(Separator);
        SetNotices(notices, [.. readIds.Intersect(notices.Select(static notice => notice.NoticeId))]);
    }

    public void MarkRead(string noticeId)
    {
        if (!_readNoticeIds.Add(noticeId))
            return;
        Preferences.SetString(ReadNoticesKey, string.Join(Separator, _readNoticeIds));
        Preferences.Save();
        CheckBadge();
    }

    /// <summary>The list has been opened.</summary>
    public void MarkShown()
    {
        if (_notices.Count == 0)
            return;
        Preferences.SetString(ShownNoticeKey, _notices[0].NoticeId);
        Preferences.Save();
    }

    public void CheckBadge() => _isBadge.Value = HasUnreadNotice;

    public void Dispose() => _isBadge.Dispose();

    internal void SetNotices(IEnumerable<NoticeData> notices, HashSet<string> readIds)
    {
        (_notices, _readNoticeIds) = ([.. notices.OrderByDescending(static notice => notice.CreatedAt)], readIds);
        CheckBadge();
    }
}
