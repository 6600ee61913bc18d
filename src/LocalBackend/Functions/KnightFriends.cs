using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Knights as friends: they accept every request, send energy every day, and sometimes send requests themselves.</summary>
internal static class KnightFriends
{
    private const int OnlineMinutes = 17;

    public static bool IsKnight(string number) => long.TryParse(number, out var id) && Knights.IsResident(id);

    /// <summary>All knights, reordered every day.</summary>
    public static IEnumerable<string> InDailyOrder(Transaction transaction)
    {
        var day = transaction.Now / ServerDays.DayLength;
        return Enumerable.Range(1, Knights.Count).OrderBy(knight => (knight * 37 + day * 53) % 101).Select(static knight => Characters.Text(-knight));
    }

    public static Map Profile(Transaction transaction, string number)
    {
        var id = long.Parse(number);
        return new Map { ["name"] = Knights.NameOf(id), ["power"] = 0L, ["portrait"] = 0L,
            ["time"] = transaction.Now - -id % 12 * OnlineMinutes * TimeUtils.OneMinuteMillisecond };
    }

    /// <summary>Accepts the requests sent since the last visit, and sends today's gifts.</summary>
    public static void Visit(Transaction transaction)
    {
        var today = ServerDays.Day(transaction.Now);
        foreach (var knight in FriendBook.Numbers(transaction).Where(IsKnight))
        {
            var book = FriendBook.Open(transaction, knight);
            foreach (var asker in book.RequestsIn.Keys.ToList())
            {
                var askerBook = FriendBook.Open(transaction, asker);
                if (askerBook.IsFull)
                    continue;
                book.Befriend(asker);
                askerBook.Befriend(knight);
            }
            foreach (var friend in book.Friends.Keys)
                FriendBook.Open(transaction, friend).TakeGift(knight, today);
        }
    }

    /// <summary>Sends each player one knight's request per day, if he has room and none from a knight is pending.</summary>
    public static void Introduce(Transaction transaction)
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
