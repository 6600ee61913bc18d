namespace Quorvane.Localization;

/// <summary>A stored text, shown in the language selected when it is read.</summary>
public sealed class LocalizedText
{
    private const string English = nameof(LanguageCode.En);

    public string? Key { get; set; }

    /// <summary>Values for the text's placeholders.</summary>
    public List<LocalizedText> Arguments { get; set; } = [];

    /// <summary>A text without a key, by language; English is the fallback.</summary>
    public Dictionary<string, string?> Words { get; set; } = [];

    public static implicit operator LocalizedText(string words) => new() { Words = { [English] = words } };

    public static implicit operator LocalizedText(int number) => number.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <param name="key">The name of a text, such as <c>nameof(Lang.K.main_notice)</c>.</param>
    /// <param name="arguments">What is filled in.</param>
    public static LocalizedText Of(string key, params IEnumerable<LocalizedText> arguments) => new() { Key = key, Arguments = [.. arguments] };

    public override string ToString() => Key is { } key
        ? Lang.GetStringFromKey(key, [.. Arguments])
        : Words.GetValueOrDefault(Lang.OnLanguageChange.CurrentValue.ToString()) ?? Words.GetValueOrDefault(English) ?? "";
}
