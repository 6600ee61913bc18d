namespace Quorvane.Backend;

// The mailbox: the player's waiting mails, received ones, and purchases to be granted again.
public sealed partial class DocumentDatabaseManager
{
    private static readonly long ReadMailRetention = 30 * TimeUtils.OneDayMillisecond;

    private Action<List<MailData>>? _mailsCallback;

    private DataPath MailDoc => (DataPath)"Users" / Uid / _userKey / "Mail";

    private DataPath Mailbox => MailDoc / "Mailbox";

    private DataPath ReadMails => MailDoc / "Read";

    private DataPath Restores => MailDoc / "Restore";

    private static DataPath GlobalMails => Group / "Reward" / "Mail" / "Publish";

    public async Task GetMail(MailSaveData cursor, Action<List<MailData>> callback)
    {
        _mailsCallback = callback;
        await ReceiveGlobalMails(cursor);
        ReplaceListener("GlobalMail", Live.Listen(new DocumentQuery(GlobalMails) { Above = ("Time", cursor.Time) },
            changes => _ = ReceiveGlobalMails(cursor)));
        try
        {
            if (await GetPrivateMailList() is { Count: > 0 } waiting)
                CheckAndSendEmail(waiting);
        }
        finally
        {
            // Also delivers what couldn't be read above.
            ListenToAdded("PrivateMail", Mailbox, document =>
            {
                if (DecryptMail(document) is { } mail)
                    CheckAndSendEmail([mail]);
            });
        }
    }

    public async Task<bool> AddMailbox(MailData mail, MailSource source)
    {
        mail.Source = source;
        mail.Time = GetNewMailTime();
        var entry = EncryptMail(mail);
        if (string.IsNullOrEmpty(mail.MailId))
        {
            Log.Error("[Mail] A mail without an id can be received twice: " + mail.Sender);
            return await Write("[Mail] Add", () => Live.Add(Mailbox, entry));
        }
        return await Write("[Mail] Add", () => Live.Transact(async transaction =>
        {
            var isDuplicate = await transaction.Get(Mailbox / mail.MailId) is not null
                || await transaction.Get(ReadMails / mail.MailId) is not null;
            if (!isDuplicate)
                transaction.Set(Mailbox / mail.MailId, entry);
            return isDuplicate;
        }));
    }

    public Task<bool> AddMailRead(MailData mail)
    {
        var fields = Fields.Of(mail);
        fields[nameof(MailData.ReceiveTime)] = TimeUtils.GetCurrentTime();
        return Write("[Mail] Read", () => Live.Set(ReadMails / mail.MailId!, fields));
    }

    /// <summary>Mails received within the last 30 days; older ones are removed.</summary>
    public async Task<List<MailData>?> GetReadMailList()
    {
        if (Uid.Length == 0)
            return null;
        var received = await ListMails(ReadMails, document => To<MailData>(document.Fields));
        var oldest = TimeUtils.GetCurrentTime() - ReadMailRetention;
        foreach (var mail in received.Where(mail => mail.ReceiveTime < oldest))
            _ = DeleteReadMail(mail);
        return received.FindAll(mail => mail.ReceiveTime >= oldest);
    }

    public Task<bool> DeleteMailbox(MailData mail) => DeleteMail(Mailbox, mail);

    public Task DeleteReadMail(MailData mail) => DeleteMail(ReadMails, mail);

    public void GetRestoreData(Action<RestoreData> callback) => ListenToAdded("Restore", Restores, document =>
    {
        Log.Info("[Restore] Private Event Received " + document.Id);
        if (DecryptData<RestoreData>(To<RestoreDataContainer>(document.Fields)!) is not { } restore)
            return;
        restore.Key = document.Id;
        callback(restore);
    });

    /// <summary>Deletes the record and logs it.</summary>
    public Task RestoreEnd(RestoreData data) => Write("[Restore] End", async () =>
    {
        await Live.Delete(Restores / data.Key!);
        await Live.Merge(MailDoc / "RestoreReceived" / "Log", new Dictionary<string, object?>
        {
            [TimeUtils.GetCurrentTime().ToString()] = new Dictionary<string, object?> { ["pid"] = data.Pid, ["sender"] = data.Sender },
        });
        Log.Info("[Restore] add Received " + data.Pid);
    });

    public async Task<List<MailData>?> GetPrivateMailList() => Uid.Length == 0 ? null : await ListMails(Mailbox, DecryptMail);

    private static Dictionary<string, object?> EncryptMail(MailData mail) => new()
    {
        ["Data"] = BackendHost.Current.Cipher.Encrypt(DataConvertManager.ObjectToString(mail), mail.Time),
        ["Time"] = mail.Time,
        ["Title"] = mail.Title,
        ["Key"] = mail.MailId,
    };

    private static MailData? DecryptMail(Document document)
    {
        var mail = DecryptData<MailData>(To<MailDataContainer>(document.Fields)!);
        mail?.MailId = document.Id;
        return mail;
    }

    /// <summary>The document's texts by language, if it has any.</summary>
    private static Dictionary<string, MailMultilingual>? GetMultilingual(Document document) =>
        document.Fields.GetValueOrDefault("Lan") is { } languages
            ? DataConvertManager.DictionaryToObject<Dictionary<string, MailMultilingual>>(languages)
            : null;

    private static Task<bool> DeleteMail(DataPath folder, MailData mail)
    {
        if (!string.IsNullOrEmpty(mail.MailId))
            return Write("[Mail] Delete", () => Live.Delete(folder / mail.MailId));
        Log.Error("[Mail] mail id is null");
        return Task.FromResult(false);
    }

    /// <summary>All readable mails of a folder.</summary>
    private static async Task<List<MailData>> ListMails(DataPath folder, Func<Document, MailData?> read)
    {
        var mails = new List<MailData>();
        foreach (var document in await Live.List(new DocumentQuery(folder)))
        {
            TryRead(folder / document.Id, () =>
            {
                if (read(document) is not { } mail)
                    return;
                mail.MailId = document.Id;
                mails.Add(mail);
            });
        }
        Log.Info($"[Mail] {folder.Name} List Received {mails.Count}");
        return mails;
    }

    private void ListenToAdded(string name, DataPath folder, Action<Document> added) =>
        ReplaceListener(name, Live.Listen(new DocumentQuery(folder) { DescendingBy = "Time" }, changes =>
        {
            foreach (var change in changes.Where(change => change.Kind == DocumentChangeKind.Added))
                TryRead(folder / change.Document.Id, () => added(change.Document));
        }));

    /// <summary>Passes on the mails that can still be received, and removes the others.</summary>
    private void CheckAndSendEmail(List<MailData> mails)
    {
        var now = TimeUtils.GetCurrentTime();
        var created = GetCharacterCreationTime();
        var valid = mails.FindAll(mail => IsDeliverable(mail, now) && mail.Time >= created);
        foreach (var mail in mails.Except(valid))
            _ = DeleteMailbox(mail);
        _mailsCallback?.Invoke(valid);
    }

    private static bool IsDeliverable(MailData mail, long now) => mail.ReceiveDeadline >= now && mail.RemainTime >= now;

    /// <summary>The server's time arrives late, so a new character can be slightly ahead of it. Mails older than their character would be dropped.</summary>
    private long GetNewMailTime() => Math.Max(TimeUtils.GetCurrentTime(), GetCharacterCreationTime());

    /// <summary>When the current character was created; -1 if unknown.</summary>
    private long GetCharacterCreationTime() =>
        networkManager.GetCurrentSubUserInfo() is { created: > 0 } character ? character.created : -1;
}
