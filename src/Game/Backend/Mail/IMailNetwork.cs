namespace Quorvane.Backend;

/// <summary>The mailbox as the backend keeps it.</summary>
public interface IMailNetwork
{
    /// <summary>Hands over the waiting mails, then each later one.</summary>
    /// <param name="mark">Which global mails the player has; new ones are noted there.</param>
    /// <param name="callback">Gets some mails at a time.</param>
    Task GetMail(MailSaveData mark, Action<List<MailData>> callback);

    /// <summary>Puts a mail into the player's own mailbox; one that was received before doesn't come back.</summary>
    Task<bool> AddMailbox(MailData mail, MailSource source);

    /// <summary>Notes that a mail was received.</summary>
    Task<bool> AddMailRead(MailData mail);

    Task<List<MailData>?> GetReadMailList();
    Task<bool> DeleteMailbox(MailData mail);
    Task DeleteReadMail(MailData mail);

    /// <summary>Hands over each purchase that is to be granted again.</summary>
    void GetRestoreData(Action<RestoreData> callback);

    Task RestoreEnd(RestoreData data);
}
