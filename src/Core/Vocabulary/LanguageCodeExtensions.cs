namespace Quorvane.Core;

public static class LanguageCodeExtensions
{
    public static string GetDisplayName(this LanguageCode code) => code switch
    {
        LanguageCode.Kr => "한국어",
        LanguageCode.En => "English",
        LanguageCode.Zhs => "简体中文",
        LanguageCode.Zht => "繁體中文",
        LanguageCode.Ja => "日本語",
        LanguageCode.De => "Deutsch",
        LanguageCode.Fr => "Français",
        LanguageCode.Es => "Español",
        LanguageCode.Pt => "Português",
        LanguageCode.Vi => "Tiếng Việt",
        _ => throw new ArgumentOutOfRangeException(nameof(code), code, null),
    };
}
