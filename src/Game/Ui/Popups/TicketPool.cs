namespace Quorvane.Ui;

/// <summary>What tickets and boxes of one kind may become. Whoever holds those things offers a pool.</summary>
public interface ITicketPool
{
    bool Serves(CurrencyType ticket);

    /// <summary>Everything that one ticket may become, in the order in which it is shown.</summary>
    IReadOnlyList<ItemBase> GetCandidates(CurrencyType ticket);

    /// <summary>How far the player's own one of a candidate has grown, if he has it and it can grow.</summary>
    string LevelOf(ItemBase candidate) => "";

    /// <summary>Draws and grants that many; empty when nothing could be granted.</summary>
    List<ItemBase> Draw(CurrencyType ticket, int count);

    /// <summary>Under which the grant and the spent tickets are written down.</summary>
    ItemTrace TraceOf(CurrencyType ticket);

    /// <summary>Tells about a candidate without offering to do anything with it.</summary>
    void ShowInfo(ItemBase candidate, Node cell);
}

public static class TicketPools
{
    public static IList<ITicketPool> All => Session.State<Holder>().Pools;

    public static ITicketPool? Of(CurrencyType ticket) => All.FirstOrDefault(pool => pool.Serves(ticket));

    private sealed class Holder
    {
        public List<ITicketPool> Pools { get; } = [];
    }
}
