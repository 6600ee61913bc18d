namespace Quorvane.Quests;

public sealed partial class MailManager
{
    private const int HistoryLength = 40;

    /// <summary>Granted mails not yet removed from the backend. The history must keep them.</summary>
    private readonly HashSet<string> _pendingRemovals = [];

    public void ReceiveMail(string? mailId)
    {
        if (FindMail(mailId) is { } mail)
            Receive([mail]);
    }

    public void ReceiveMail(MailData mail) => ReceiveMail(mail.MailId);

    public void ReceiveAllMail() => Receive([.. _mailData]);

    private void Receive(List<MailData> mails)
    {
        if (_saveData is null)
            return;
        DropExpired();
        var granted = new List<ItemBase>();
        var receivedMails = mails.FindAll(mail => _mailData.Contains(mail) && Grant(mail, granted));
        if (receivedMails.Count > 0)
            _ = RemoveOnceSaved(receivedMails);
        if (granted.Count > 0)
            Notices.Current?.ShowRewards(granted);
        Refresh();
    }

    private void DropExpired()
    {
        var now = TimeUtils.GetCurrentTime();
        var expired = _mailData.FindAll(mail => mail.RemainTime < now);
        if (expired.Count == 0)
            return;
        foreach (var mail in expired)
        {
            _mailData.Remove(mail);
            _ = Network.DeleteMailbox(mail);
        }
        Refresh();
    }

    /// <summary>Grants all of a mail's rewards; if that fails, the mail stays unread.</summary>
    private bool Grant(MailData mail, List<ItemBase> granted)
    {
        try
        {
            var items = itemManager.Add(mail.Rewards.Select(reward => reward.ToRewardData()),
                ActionLogType.Action, ActionLogDetailType.Acquire, ItemTrace.MailReceived, isMerge: true);
            itemManager.MakeTotalItemBase(granted, items, isMerge: true);
        }
        catch (Exception exception)
        {
            Log.Error($"[Mail] The rewards of {mail.MailId} can't be granted: {exception}");
            return false;
        }
        _saveData!.Keys.Add(mail.MailId!);
        _pendingRemovals.Add(mail.MailId!);
        _mailData.Remove(mail);
        mail.ReceiveTime = TimeUtils.GetCurrentTime();
        _readMailData.Add(mail);
        return true;
    }

    /// <summary>If the save fails, the next start removes the mails that a later save has recorded, and delivers the others again.</summary>
    private async Task RemoveOnceSaved(List<MailData> receivedMails)
    {
        if (!await saveManager.Save())
            return;
        foreach (var mail in receivedMails)
            await Remove(mail);
    }

    /// <summary>Removes mails already granted in the save, except those still waiting for their own save.</summary>
    private void RemoveReceived(List<MailData> receivedMails)
    {
        foreach (var mail in receivedMails.FindAll(mail => _pendingRemovals.Add(mail.MailId!)))
            _ = Remove(mail);
    }

    /// <summary>If the session ends meanwhile, the mail comes back next time and is removed then.</summary>
    private async Task Remove(MailData mail)
    {
        if (saveManager.IsClosed || !await Network.AddMailRead(mail) || saveManager.IsClosed || !await Network.DeleteMailbox(mail))
            return;
        _pendingRemovals.Remove(mail.MailId!);
        if (_saveData?.Keys is not { Count: > HistoryLength } history)
            return;
        var removed = history.FindAll(id => !_pendingRemovals.Contains(id));
        history.RemoveAll(removed.Take(history.Count - HistoryLength).ToHashSet().Contains);
    }
}
