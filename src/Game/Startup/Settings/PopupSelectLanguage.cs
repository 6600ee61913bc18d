namespace Quorvane.Startup;

public sealed class PopupSelectLanguage : Popup
{
    public static IReadOnlyList<LanguageCode> Offered { get; } = [.. Enum.GetValues<LanguageCode>().Where(Lang.IsOffered)];

    protected override Node Build()
    {
        var languages = Tiles(2).Spaced(20, 20);
        foreach (var language in Offered)
        {
            languages.Add(Button("btn" + language, () => Choose(language), () => language.GetDisplayName()).High(108)
                .Bound(() => Lang.OnLanguageChange.CurrentValue == language,
                    static (button, isChosen) => button.Kind = isChosen ? ButtonKind.Secondary : ButtonKind.Neutral));
        }
        return Frame(static () => Lang.K.main_popup_select_language_txt_title, languages.Wide(InnerWidth), CloseButton(Close));
    }

    private void Choose(LanguageCode language)
    {
        Lang.SetLanguage(language);
        Close();
    }
}
