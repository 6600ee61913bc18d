namespace Quorvane.Events;

/// <summary>The board of a rush event with the player's score as it is now, even before the backend has heard of it.</summary>
internal sealed class RushLeaderboard
{
    private const int MostEntries = 100;

    private List<RankData> _fetched = [];
    private Func<BigInteger> _score = static () => 0;

    public List<RankData> Entries { get; private set; } = [];

    public RankData? Own { get; private set; }

    /// <summary>From 1; 0 as long as the player has no points.</summary>
    public int OwnRank => Own?.rank ?? 0;

    private static NetworkManager? Network => Main.Instance.Contains<NetworkManager>() ? Main.Instance.Get<NetworkManager>() : null;

    /// <summary>Shows the player alone until the others are fetched.</summary>
    public async void Load(RankType board, Func<BigInteger> score)
    {
        (_fetched, _score) = ([], score);
        Merge();
        if (Network is not { dbManager: { } boards })
            return;
        try
        {
            Show(await boards.GetRankList(board, MostEntries));
        }
        catch (BackendException exception)
        {
            BLog.LogError("[RushEvent] The ranking can't be read: " + exception.Message);
        }
    }

    internal void Show(List<RankData> entries)
    {
        _fetched = entries;
        Merge();
    }

    /// <summary>Puts the player's present score in its place.</summary>
    public void Merge()
    {
        var score = (long)_score();
        var entries = new List<RankData>(_fetched);
        Own = Network is { } network && score > 0 ? RankEntry.Create(network, score) : null;
        if (Own is not null)
        {
            entries.RemoveAll(entry => entry.numberId == Own.numberId);
            entries.Add(Own);
        }
        Entries = [.. entries.OrderByDescending(static entry => entry.score)];
        for (var place = 0; place < Entries.Count; place++)
            Entries[place].rank = place + 1;
    }
}
