namespace Quorvane.Battle;

/// <summary>How often the player may still change the cards in this battle.</summary>
public sealed class CardAllowance(int rerolls)
{
    public const int MaxAdRerolls = 2;
    public const int MaxTakeAlls = 2;

    public int MaxRerolls { get; } = rerolls;

    /// <summary>Free ones.</summary>
    public int Rerolls { get; set; } = rerolls;

    public int AdRerolls { get; set; } = MaxAdRerolls;

    /// <summary>Taking every card of an offer, for an advertisement.</summary>
    public int TakeAlls { get; set; } = MaxTakeAlls;
}
