namespace Quorvane.Backend;

/// <summary>The mailbox as the backend keeps it.</summary>
public interface IMailNetwork
{
    /// <summary>Delivers the waiting mails, then each new one.</summary>
    /// <param name="cursor">Tracks which global mails the player has; updated here.</param>
    /// <param name="callback">Gets mails in batches.</param>
    Task GetMail(MailSaveData cursor, Action<List<MailData>> callback);

    /// <summary>Adds a mail to the player's mailbox, unless he has received it before.</summary>
    Task<bool> AddMailbox(MailData mail, MailSource source);

    /// <summary>Marks a mail as received.</summary>
    Task<bool> AddMailRead(MailData mail);

    Task<List<MailData>?> GetReadMailList();
    Task<bool> DeleteMailbox(MailData mail);
    Task DeleteReadMail(MailData mail);

    /// <summary>Reports each purchase that is to be granted again.</summary>
    void GetRestoreData(Action<RestoreData> callback);

    Task RestoreEnd(RestoreData data);
}
