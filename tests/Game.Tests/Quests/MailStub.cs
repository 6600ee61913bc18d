namespace Quorvane.Tests.Quests;

/// <summary>Keeps mails like the backend, and answers at once.</summary>
internal sealed class MailStub : IMailNetwork
{
    private Action<List<MailData>>? _deliver;

    public bool IsDown { get; set; }
    public Exception? Failure { get; set; }
    public int Fetched { get; set; }
    public Dictionary<string, MailData> Stored { get; } = [];
    public List<MailData> Read { get; init; } = [];
    public List<string?> Ended { get; } = [];
    public Action<RestoreData>? Restore { get; private set; }

    public void Deliver(params MailData[] mails) => _deliver!([.. mails]);

    public Task GetMail(MailSaveData cursor, Action<List<MailData>> callback)
    {
        _deliver = callback;
        Fetched++;
        return Failure is null ? Task.CompletedTask : Task.FromException(Failure);
    }

    public Task<bool> AddMailbox(MailData mail, MailSource source)
    {
        if (!IsDown)
            Stored.TryAdd(mail.MailId!, mail);
        return Task.FromResult(!IsDown);
    }

    public Task<bool> AddMailRead(MailData mail) => Task.FromResult(true);

    public Task<List<MailData>?> GetReadMailList() => Task.FromResult<List<MailData>?>(Read);

    public Task<bool> DeleteMailbox(MailData mail) => Task.FromResult(true);

    public Task DeleteReadMail(MailData mail)
    {
        Read.Remove(mail);
        return Task.CompletedTask;
    }

    public void GetRestoreData(Action<RestoreData> callback) => Restore = callback;

    public Task RestoreEnd(RestoreData data)
    {
        Ended.Add(data.Key);
        return Task.CompletedTask;
    }
}
