namespace Quorvane.Economy;

/// <summary>Messages from services to the player, implemented by the screens.</summary>
public interface INotices
{
    /// <param name="subject">A new toast replaces the last one on the same subject; empty means the text itself.</param>
    void Toast(string text, string subject = "");

    /// <summary>Says that progress can't be saved at the moment.</summary>
    void ShowUnsaved();

    /// <summary>Says that a currency ran short, and where to get more of it.</summary>
    void ShowShortage(Purse currency, BigInteger needed);

    void ShowRewards(IReadOnlyList<ItemBase> items);

    /// <summary>Asks the player how many to buy.</summary>
    void Offer(ItemBase item, Purse purse, BigInteger price, BigInteger limit, Action<BigInteger> buy);

    /// <summary>Runs an action once the player confirms; without one it only informs him.</summary>
    /// <param name="goods">What he gets for it.</param>
    void Ask(string title, string text, Action? onConfirmed = null, string? confirmLabel = null, IReadOnlyList<ItemBase>? goods = null);

    void ShowPowerChange(BigNumber before, BigNumber after);
}

/// <summary>Connects services to the running game's screens.</summary>
public static class Notices
{
    /// <summary>Null as long as there are no screens.</summary>
    public static INotices? Current
    {
        get => Session.State<Holder<INotices>>().Value;
        set => Session.State<Holder<INotices>>().Value = value;
    }
}
