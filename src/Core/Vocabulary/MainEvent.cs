namespace Quorvane.Core;

/// <summary>A main event's static data, for all code that needs it. A new one begins with its row here, in the order of the lobby's cards.</summary>
/// <param name="Emblem">What is drawn on its card.</param>
public record MainEvent(MainEventType Type, ViewLocale Locale, EventCurrencyType Emblem, PopupType Popup)
{
    public static IReadOnlyList<MainEvent> All { get; } =
    [
        new(MainEventType.MinigameDiceBlackjack, ViewLocale.MainEventDiceBlackjack, EventCurrencyType.DiceBlackjackTicket, PopupType.Popup_Blackjack),
        new Festival(MainEventType.Chuseok2026, ViewLocale.MainEventChuseok2026, EventCurrencyType.ChuseokPassPoint, PopupType.Popup_Event,
            EveryDays: 28, FromDay: 0, Days: 21),
    ];

    public static MainEvent? Find(ViewLocale locale) => All.FirstOrDefault(row => row.Locale == locale);
}

/// <summary>A recurring event; the others never end. All festivals have the same kind of window.</summary>
/// <param name="EveryDays">From one season to the next; its shops never close.</param>
/// <param name="FromDay">Start of the first season, in days after a Monday.</param>
/// <param name="Days">How long each season lasts.</param>
public sealed record Festival(
    MainEventType Type, ViewLocale Locale, EventCurrencyType Emblem, PopupType Popup, int EveryDays, int FromDay, int Days)
    : MainEvent(Type, Locale, Emblem, Popup);
