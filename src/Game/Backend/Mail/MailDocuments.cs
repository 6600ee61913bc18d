namespace Quorvane.Backend;

/// <summary>A mail as the backend keeps it: enciphered, with title and id readable.</summary>
public sealed class MailDataContainer : DataContainer
{
    public string? Title { get; set; }
    public string? Key { get; set; }
}

/// <summary>The texts of a mail or coupon in one language.</summary>
public sealed class MailMultilingual
{
    public string? Title { get; set; }
    public string? Text { get; set; }
}
