namespace Quorvane.Backend;

/// <summary>A mail as the backend stores it: encrypted except for title and id.</summary>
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

    /// <param name="languages">The texts by language, if there are any.</param>
    /// <param name="otherwise">For languages that have none.</param>
    public static KeptText TitleOf(Dictionary<string, MailMultilingual>? languages, string? otherwise) =>
        Gather(languages, static texts => texts.Title, otherwise);

    /// <inheritdoc cref="TitleOf"/>
    public static KeptText TextOf(Dictionary<string, MailMultilingual>? languages, string? otherwise) =>
        Gather(languages, static texts => texts.Text, otherwise);

    private static KeptText Gather(Dictionary<string, MailMultilingual>? languages, Func<MailMultilingual, string?> read, string? otherwise)
    {
        var words = languages?.ToDictionary(static language => language.Key, language => read(language.Value)) ?? [];
        words.TryAdd(nameof(LanguageCode.En), otherwise);
        return new KeptText { Words = words };
    }
}
