namespace Quorvane.Core;

/// <summary>What is fixed about a main event, for everything that deals with them. A new one begins with its row here, in the order of the lobby's cards.</summary>
/// <param name="Emblem">What is drawn on its card.</param>
public record MainEvent(MainEventType Type, ViewLocale Place, EventCurrencyType Emblem, PopupType Popup)
{
    public static IReadOnlyList<MainEvent> All { get; } =
    [
        new(MainEventType.MinigameDiceBlackjack, ViewLocale.MainEventDiceBlackjack, EventCurrencyType.DiceBlackjackTicket, PopupType.Popup_Blackjack),
        new Festival(MainEventType.Chuseok2026, ViewLocale.MainEventChuseok2026, EventCurrencyType.ChuseokPassPoint, PopupType.Popup_Event, EveryDays: 28, FromDay: 0, Days: 21),
    ];

    public static MainEvent? Find(ViewLocale place) => All.FirstOrDefault(row => row.Place == place);
}

/// <summary>An event that comes round again, where the others never end. All festivals have the same kind of window.</summary>
/// <param name="EveryDays">From one season to the next; its shops are open all the time.</param>
/// <param name="FromDay">When the first season begins, in days after a Monday.</param>
/// <param name="Days">How long each season lasts.</param>
public sealed record Festival(
    MainEventType Type, ViewLocale Place, EventCurrencyType Emblem, PopupType Popup, int EveryDays, int FromDay, int Days) : MainEvent(Type, Place, Emblem, Popup);
