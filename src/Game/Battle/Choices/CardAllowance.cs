namespace Quorvane.Battle;

/// <summary>How many times the player can still change the cards in this battle.</summary>
public sealed class CardAllowance(int rerolls)
{
    public const int MaxAdRerolls = 2;
    public const int MaxTakeAlls = 2;

    private const int FirstScrollPrice = 20;
    private const int ScrollPriceStep = 10;

    public int MaxRerolls { get; } = rerolls;

    /// <summary>Free ones.</summary>
    public int Rerolls { get; set; } = rerolls;

    public int AdRerolls { get; set; } = MaxAdRerolls;

    /// <summary>Times left to take every card of an offer for an ad.</summary>
    public int TakeAlls { get; set; } = MaxTakeAlls;

    /// <summary>Whether the offer of the best cards is still to come.</summary>
    public bool HasBestOffer { get; set; } = true;

    /// <summary>Skill scrolls bought. Those sold again count, too, or trading them would make a profit.</summary>
    public int ScrollsBought { get; set; }

    /// <summary>What the next scroll costs, in lucky coins.</summary>
    public int ScrollPrice => FirstScrollPrice + ScrollPriceStep * ScrollsBought;
}
