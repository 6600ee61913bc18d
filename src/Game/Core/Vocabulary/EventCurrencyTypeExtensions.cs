namespace Quorvane.Core;

public static class EventCurrencyTypeExtensions
{
    private static readonly ViewLocale[] DiceGotos = [ViewLocale.MainEventDiceBlackjack];

    private static readonly PidType[] DiceProducts =
        [PidType.zv_event_blackjack_dicepack_0, PidType.zv_event_blackjack_dicepack_1, PidType.zv_event_blackjack_dicepack_2];

    public static string GetName(this EventCurrencyType currency) => Lang.GetStringFromKey($"currency_{currency}");

    public static Sprite? GetImage(this EventCurrencyType currency) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, "atlas_main_icon_" + currency.ToString().ToLowerInvariant());

    public static Tier GetTier(this EventCurrencyType currency) => Tier.A;

    /// <summary>Where the currency can be earned; null when there is no such place.</summary>
    public static IReadOnlyList<ViewLocale>? GetGoto(this EventCurrencyType currency) =>
        currency is EventCurrencyType.DiceBlackjackTicket ? DiceGotos : null;

    /// <summary>The products offered when the currency runs short; null when there are none.</summary>
    public static IReadOnlyList<PidType>? GetLackCurrencyPids(this EventCurrencyType currency) =>
        currency is EventCurrencyType.DiceBlackjackTicket ? DiceProducts : null;
}
