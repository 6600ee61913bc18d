using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Each character's friends, requests and gifts. Every change updates the character's mark, which the game listens to.</summary>
internal sealed class FriendBook
{
    private const long RequestLifetime = FriendManager.RequestExpiryDays * ServerDays.DayLength;

    private static readonly DataPath Friendships = "Friends";
    private static readonly DataPath Marks = (DataPath)"Live" / "Server" / "Group" / "FriendsFlag";

    private readonly Transaction _transaction;
    private readonly string _number;
    private readonly Map _book;

    private FriendBook(Transaction transaction, string number)
    {
        _transaction = transaction;
        _number = number;
        _book = transaction.ReadMap(Friendships / number) ?? [];
        foreach (var requests in new[] { RequestsIn, RequestsOut })
            Drop(requests, time => time is not long requestTime || requestTime <= transaction.Now - RequestLifetime);
    }

    public bool IsFull => Friends.Count >= FriendManager.MaxFriendCount;

    /// <summary>When each friendship began, by the friend's number.</summary>
    public Map Friends => Section("friends");

    public Map RequestsIn => Section("requestsIn");

    public Map RequestsOut => Section("requestsOut");

    /// <summary>The newest gift of each kind, by the sender's number.</summary>
    public Map Gifts => Section("gifts");

    /// <summary>Everyone with an entry here.</summary>
    public static List<string> Numbers(Transaction transaction) => [.. transaction.ReadBelow(Friendships).Select(static entry => entry.RelativePath)];

    public static FriendBook Open(Transaction transaction, string number) => new(transaction, number);

    public static void Forget(Transaction transaction, string number)
    {
        var book = Open(transaction, number);
        foreach (var otherNumber in book.Friends.Keys.Concat(book.RequestsIn.Keys).Concat(book.RequestsOut.Keys).Distinct().ToList())
            Open(transaction, otherNumber).Leave(number);
        transaction.Clear(Friendships / number);
        transaction.Clear(Marks / number);
    }

    public void Leave(string otherNumber)
    {
        foreach (var section in new[] { Friends, RequestsIn, RequestsOut, Gifts })
            section.Remove(otherNumber);
        Save();
    }

    public void Befriend(string otherNumber)
    {
        RequestsIn.Remove(otherNumber);
        RequestsOut.Remove(otherNumber);
        Friends[otherNumber] = _transaction.Now;
        Save();
    }

    /// <summary>False if the sender already gave something today.</summary>
    public bool TakeGift(string sender, long today)
    {
        if (((Gifts.GetValueOrDefault(sender) as Map)?["Energy"] as Map)?["day"] as long? == today)
            return false;
        Gifts[sender] = new Map { ["Energy"] = new Map { ["count"] = (long)FriendManager.GiftEnergyAmount, ["day"] = today } };
        Save();
        return true;
    }

    public void Save()
    {
        _transaction.Write(Friendships / _number, _book);
        var last = _transaction.ReadMap(Marks / _number)?["updatedAt"] as long? ?? 0;
        _transaction.Write(Marks / _number, new Map { ["updatedAt"] = Math.Max(_transaction.Now, last + 1) });
    }

    private static void Drop(Map section, Func<object?, bool> isOver)
    {
        foreach (var (otherNumber, _) in section.Where(entry => isOver(entry.Value)).ToList())
            section.Remove(otherNumber);
    }

    private Map Section(string name)
    {
        if (_book.GetValueOrDefault(name) is not Map section)
            _book[name] = section = [];
        return section;
    }
}
