namespace Quorvane.Events;

/// <summary>Dice blackjack and its ticket shop.</summary>
internal static class DiceBlackjackDef
{
    public static EventInstance Create(EventServices services) => new(MainEventType.MinigameDiceBlackjack,
        new DiceBlackjackContent(services, new DiceBlackjackConfig(), new SeededDiceRoller(), new SeededDiceRoller()),
        new EventPackageShop(services, ItemTrace.MinigameDicePackageShop,
            DicePack(0, 1100, buyMax: 3, benefit: 10, Tickets(7)),
            DicePack(1, 3300, buyMax: 2, benefit: 11, Tickets(22), new CurrencyItem(CurrencyType.Gem, 300)),
            DicePack(2, 5500, buyMax: 1, benefit: 12, Tickets(40), new CurrencyItem(CurrencyType.Gem, 600))));

    private static ShopModel DicePack(int number, int price, int buyMax, int benefit, params ItemBase[] rewards) =>
        new("zv_event_blackjack_dicepack_" + number, rewards) { Price = price, BuyMax = buyMax, BenefitValue = benefit, ResetCycle = ResetCycle.Daily };

    private static EventCurrencyItem Tickets(int amount) => new(DiceBlackjackContent.Ticket, amount);
}
