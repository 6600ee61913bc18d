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
    /// <param name="fallback">For languages that have none.</param>
    public static LocalizedText TitleOf(Dictionary<string, MailMultilingual>? languages, string? fallback) =>
        ToLocalizedText(languages, static texts => texts.Title, fallback);

    /// <inheritdoc cref="TitleOf"/>
    public static LocalizedText TextOf(Dictionary<string, MailMultilingual>? languages, string? fallback) =>
        ToLocalizedText(languages, static texts => texts.Text, fallback);

    private static LocalizedText ToLocalizedText(Dictionary<string, MailMultilingual>? languages, Func<MailMultilingual, string?> read, string? fallback)
    {
        var words = languages?.ToDictionary(static language => language.Key, language => read(language.Value)) ?? [];
        words.TryAdd(nameof(LanguageCode.En), fallback);
        return new LocalizedText { Words = words };
    }
}
