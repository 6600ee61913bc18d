using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Knights as friends: they accept every request, send energy every day, and sometimes send requests themselves.</summary>
internal static class KnightFriends
{
    private const int OnlineMinutes = 17;

    public static bool IsKnight(string numberId) => long.TryParse(numberId, out var id) && Knights.IsResident(id);

    /// <summary>All knights, reordered every day.</summary>
    public static IEnumerable<string> InDailyOrder(Transaction transaction)
    {
        var day = transaction.Now / TimeUtils.OneDayMillisecond;
        return Knights.Residents.OrderBy(knight => (-knight * 37 + day * 53) % 101).Select(Characters.ToText);
    }

    public static Map GetProfile(Transaction transaction, string numberId)
    {
        var id = long.Parse(numberId);
        var lastOnline = transaction.Now - -id % 12 * OnlineMinutes * TimeUtils.OneMinuteMillisecond;
        return new Map { ["name"] = Knights.NameOf(id), ["power"] = 0L, ["portrait"] = 0L, ["time"] = lastOnline };
    }

    /// <summary>Accepts the requests sent since the last call, and sends today's gifts.</summary>
    public static void UpdateFriends(Transaction transaction)
    {
        var today = ServerDays.StartOfDay(transaction.Now);
        foreach (var knight in FriendBook.OwnerIds(transaction).Where(IsKnight))
        {
            var book = FriendBook.Open(transaction, knight);
            foreach (var sender in book.RequestsIn.Keys.ToList())
            {
                var senderBook = FriendBook.Open(transaction, sender);
                if (senderBook.IsFull)
                    continue;
                book.Befriend(sender);
                senderBook.Befriend(knight);
            }
            foreach (var friend in book.Friends.Keys)
                FriendBook.Open(transaction, friend).AddGift(knight, today);
        }
    }

    /// <summary>Sends each player one knight's request per day, if he has room and none from a knight is pending.</summary>
    public static void SendRequests(Transaction transaction)
    {
        foreach (var player in Characters.All(transaction))
        {
            var book = FriendBook.Open(transaction, player);
            if (book.IsFull || book.RequestsIn.Keys.Any(IsKnight))
                continue;
            var knight = InDailyOrder(transaction).FirstOrDefault(knight => !book.Friends.ContainsKey(knight) && !book.RequestsOut.ContainsKey(knight));
            if (knight is null)
                continue;
            book.RequestsIn[knight] = transaction.Now;
            book.Save();
        }
    }
}
