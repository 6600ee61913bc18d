namespace Quorvane.Ui;

/// <summary>What one kind of ticket or box can contain. The service behind those items provides it.</summary>
public interface ITicketPool
{
    bool Handles(CurrencyType ticket);

    /// <summary>Everything a ticket can contain, in display order.</summary>
    IReadOnlyList<ItemBase> GetCandidates(CurrencyType ticket);

    /// <summary>The level of the player's own copy, if he has one and it has levels.</summary>
    string GetLevelText(ItemBase candidate) => "";

    /// <summary>Draws and grants that many; empty when nothing could be granted.</summary>
    List<ItemBase> Draw(CurrencyType ticket, int count);

    /// <summary>How the grant and the spent tickets are logged.</summary>
    ItemTrace TraceOf(CurrencyType ticket);

    /// <summary>Shows a candidate's details, read-only.</summary>
    void ShowInfo(ItemBase candidate, Node cell);
}

public static class TicketPools
{
    public static List<ITicketPool> All => Session.State<List<ITicketPool>>();

    public static ITicketPool? Of(CurrencyType ticket) => All.Find(pool => pool.Handles(ticket));
}
