namespace Quorvane.Quests;

/// <summary>
/// The player's mailbox. One save stores a reward and its mail's id, and only then is the mail removed from the backend. After any interruption the mail
/// comes back, and the id tells whether it was granted.
/// </summary>
public sealed partial class MailManager(ItemManager itemManager, SaveManager saveManager, ShopManager shops, TimerManager timers, IMailNetwork? mailNetwork)
    : IBadgeHandler, ISaveHandler
{
    private readonly List<MailData> _mailData = [];
    private readonly List<MailData> _readMailData = [];
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly Subject<Unit> _refresh = new();
    private Task? _initialization;
    private MailSaveData? _saveData;
    private string? _restoreId;
    private Task<bool>? _restoreMail;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public Observable<Unit> OnRefresh => _refresh;

    private IMailNetwork Network => mailNetwork ?? throw new InvalidOperationException("Mail network is not initialized.");

    public IReadOnlyList<MailData> GetUnreadMailList() => _mailData;

    public IReadOnlyList<MailData> GetReadMailList() => _readMailData;

    public MailData? FindMail(string? mailId) => _mailData.Find(mail => mail.MailId == mailId);

    public void CheckBadge() => _isBadge.Value = _mailData.Count > 0;

    /// <summary>Fetches the mailbox in the background; errors are logged.</summary>
    public async void InitMail()
    {
        try
        {
            await InitMailAsync();
        }
        catch (Exception exception)
        {
            Log.Error($"[Mail] Initialization failed: {exception}");
        }
    }

    /// <summary>Fetches the mailbox only once; a call after a failure retries.</summary>
    public Task InitMailAsync() => _initialization is { IsFaulted: false } begun ? begun : _initialization = FetchMails();

    /// <summary>Sends a mail to the player through the backend, never twice under the same id.</summary>
    public Task<bool> SendPersonalMail(MailData mail, MailSource source)
    {
        if (saveManager.IsClosed)
            return Task.FromResult(false);
        if (_restoreId is null)
            return Network.AddMailbox(mail, source);
        mail.MailId = _restoreId;
        return _restoreMail = Network.AddMailbox(mail, source);
    }

    public void DeleteAllReadMail()
    {
        foreach (var mail in _readMailData)
            _ = Network.DeleteReadMail(mail);
        _readMailData.Clear();
        _refresh.OnNext(Unit.Default);
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayDataExt.Mail ??= new MailSaveData();
        timers.StartRepeatingTimer(TimerManager.TimerType.MailExpiry, 1, DropExpired);
    }

    public void Dispose()
    {
        _saveData = null;
        _mailData.Clear();
        _readMailData.Clear();
        _isBadge.Dispose();
        _refresh.Dispose();
    }

    private async Task FetchMails()
    {
        await Network.GetMail(_saveData ?? throw new InvalidOperationException("No save data is bound to the mailbox."), Deliver);
        Network.GetRestoreData(restore => _ = Restore(restore));
        if (await Network.GetReadMailList() is not { } readMails || _saveData is null)
            return;
        // Some may have been read meanwhile.
        _readMailData.AddRange(readMails.ExceptBy(_readMailData.Select(static mail => mail.MailId), static mail => mail.MailId));
        _refresh.OnNext(Unit.Default);
    }

    private void Deliver(List<MailData> mails)
    {
        if (_saveData is not { } record)
            return;
        var receivedMails = mails.FindAll(mail => record.Keys.Contains(mail.MailId!));
        foreach (var mail in mails.Except(receivedMails).Where(mail => FindMail(mail.MailId) is null))
        {
            Log.Info("[Mail] received " + mail.MailId);
            _mailData.Add(mail);
        }
        RemoveReceived(receivedMails);
        Refresh();
    }

    private void Refresh()
    {
        CheckBadge();
        _refresh.OnNext(Unit.Default);
    }

    /// <summary>Grants a purchase again. The shop's mail takes the restore record's id: if the record comes again, no second mail is sent.</summary>
    private async Task Restore(RestoreData restore)
    {
        if (_saveData is null)
            return;
        (_restoreId, _restoreMail) = ("restore_" + restore.Key, null);
        var isGranted = shops.FinalizePurchase(restore.Pid, 1, PurchaseSource.Restored, isAd: false);
        var mail = _restoreMail;
        _restoreId = null;
        if (!isGranted || mail is not null && !await mail || !await saveManager.Save())
            Log.Error("[Restore] Not granted yet: " + restore.Pid);
        else
            await Network.RestoreEnd(restore);
    }
}
