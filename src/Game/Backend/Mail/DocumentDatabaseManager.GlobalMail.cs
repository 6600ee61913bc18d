namespace Quorvane.Backend;

// Mails published for everyone; each character gets its own copy.
public sealed partial class DocumentDatabaseManager
{
    private bool _isReceiving;
    private bool _receivesAgain;

    /// <summary>
    /// Copies mails published since the cursor, oldest first. The cursor only passes a
    /// mail that was copied or isn't for this character, so failed copies are retried.
    /// </summary>
    private async Task ReceiveGlobalMails(MailSaveData cursor)
    {
        if (_isReceiving)
        {
            _receivesAgain = true;
            return;
        }
        _isReceiving = true;
        try
        {
            do
            {
                _receivesAgain = false;
                await ReceiveNewerThan(cursor);
            }
            while (_receivesAgain);
        }
        catch (BackendException exception)
        {
            Log.Error($"[Mail] Global mails can't be received: {exception.Message}");
        }
        finally
        {
            _isReceiving = false;
        }
    }

    private async Task ReceiveNewerThan(MailSaveData cursor)
    {
        var published = await Live.List(new DocumentQuery(GlobalMails) { Above = ("Time", cursor.Time), DescendingBy = "Time" });
        Log.Info($"[Mail] Global List Received {published.Count}");
        foreach (var document in published.Reverse())
        {
            if (ReadGlobalMail(document) is { } mail && IsForCharacter(mail) && !await AddMailbox(mail, MailSource.Global))
                return;
            cursor.Time = Math.Max(cursor.Time, document.Fields["Time"] as long? ?? 0);
        }
    }

    private static MailData? ReadGlobalMail(Document document)
    {
        MailData? mail = null;
        TryRead(GlobalMails / document.Id, () =>
        {
            mail = DecryptData<MailData>(To<MailDataContainer>(document.Fields)!);
            if (mail is null || GetMultilingual(document) is not { } texts)
                return;
            mail.KeptTitle = MailMultilingual.TitleOf(texts, mail.Title);
            mail.KeptText = MailMultilingual.TextOf(texts, mail.Text);
        });
        return mail;
    }

    private bool IsForCharacter(MailData mail) =>
        mail.Time >= GetCharacterCreationTime()
        && IsDeliverable(mail, TimeUtils.GetCurrentTime())
        && (mail.Server < 1 || mail.Server == _serverIndex);
}
