namespace Quorvane.Economy;

/// <summary>What services tell the player of their own accord. The screens answer it.</summary>
public interface INotices
{
    /// <param name="subject">What is said about the same takes the place of the last word; empty for the text itself.</param>
    void Toast(string text, string subject = "");

    /// <summary>Says that progress can't be saved just now.</summary>
    void Unsaved();

    /// <summary>Says that a currency ran short, and where to get more of it.</summary>
    void Shortage(Purse currency, BigInteger needed);

    void Rewards(IReadOnlyList<ItemBase> items);

    /// <summary>Lets the player say how many he wants to buy.</summary>
    void Offer(ItemBase item, Purse purse, BigInteger price, BigInteger limit, Action<BigInteger> buy);

    /// <summary>Does something once the player has agreed; without an action he is only told.</summary>
    /// <param name="goods">What he gets for it.</param>
    void Ask(string title, string text, Action? agreed = null, string? agree = null, IReadOnlyList<ItemBase>? goods = null);

    void PowerChange(BigNumber before, BigNumber after);
}

/// <summary>Leads services to the screens of the running game.</summary>
public static class Notices
{
    /// <summary>Null as long as there are no screens.</summary>
    public static INotices? Current
    {
        get => Session.State<Holder<INotices>>().Value;
        set => Session.State<Holder<INotices>>().Value = value;
    }
}
