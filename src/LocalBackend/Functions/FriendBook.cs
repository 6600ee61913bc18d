using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Each character's friends, requests and gifts. Every change updates the character's flag, which the game listens to.</summary>
internal sealed class FriendBook
{
    private const long RequestLifetime = FriendManager.RequestExpiryDays * TimeUtils.OneDayMillisecond;

    private static readonly DataPath Friendships = "Friends";
    private static readonly DataPath Flags = (DataPath)"Live" / "Server" / "Group" / "FriendsFlag";

    private readonly Transaction _transaction;
    private readonly string _numberId;
    private readonly Map _book;

    private FriendBook(Transaction transaction, string numberId)
    {
        _transaction = transaction;
        _numberId = numberId;
        _book = transaction.ReadMap(Friendships / numberId) ?? [];
        foreach (var requests in new[] { RequestsIn, RequestsOut })
        {
            foreach (var (otherId, _) in requests.Where(request => request.Value is not long time || time <= transaction.Now - RequestLifetime).ToList())
                requests.Remove(otherId);
        }
    }

    public bool IsFull => Friends.Count >= FriendManager.MaxFriendCount;

    /// <summary>When each friendship began, by the friend's number id.</summary>
    public Map Friends => GetSection("friends");

    public Map RequestsIn => GetSection("requestsIn");

    public Map RequestsOut => GetSection("requestsOut");

    /// <summary>The newest gift of each kind, by the sender's number id.</summary>
    public Map Gifts => GetSection("gifts");

    /// <summary>Everyone with an entry here.</summary>
    public static List<string> OwnerIds(Transaction transaction) => [.. transaction.ReadBelow(Friendships).Select(static entry => entry.RelativePath)];

    public static FriendBook Open(Transaction transaction, string numberId) => new(transaction, numberId);

    public static void Remove(Transaction transaction, string numberId)
    {
        var book = Open(transaction, numberId);
        foreach (var otherId in book.Friends.Keys.Concat(book.RequestsIn.Keys).Concat(book.RequestsOut.Keys).Distinct().ToList())
            Open(transaction, otherId).RemoveEntries(numberId);
        transaction.Clear(Friendships / numberId);
        transaction.Clear(Flags / numberId);
    }

    public void RemoveEntries(string otherId)
    {
        foreach (var section in new[] { Friends, RequestsIn, RequestsOut, Gifts })
            section.Remove(otherId);
        Save();
    }

    public void Befriend(string otherId)
    {
        RequestsIn.Remove(otherId);
        RequestsOut.Remove(otherId);
        Friends[otherId] = _transaction.Now;
        Save();
    }

    /// <summary>False if the sender already gave something today.</summary>
    public bool AddGift(string sender, long today)
    {
        if (((Gifts.GetValueOrDefault(sender) as Map)?["Energy"] as Map)?["day"] as long? == today)
            return false;
        Gifts[sender] = new Map { ["Energy"] = new Map { ["count"] = (long)FriendManager.GiftEnergyAmount, ["day"] = today } };
        Save();
        return true;
    }

    public void Save()
    {
        _transaction.Write(Friendships / _numberId, _book);
        var last = _transaction.ReadMap(Flags / _numberId)?["updatedAt"] as long? ?? 0;
        _transaction.Write(Flags / _numberId, new Map { ["updatedAt"] = Math.Max(_transaction.Now, last + 1) });
    }

    private Map GetSection(string name)
    {
        if (_book.GetValueOrDefault(name) is not Map section)
            _book[name] = section = [];
        return section;
    }
}
