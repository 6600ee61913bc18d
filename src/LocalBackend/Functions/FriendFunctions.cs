namespace Quorvane.LocalBackend;

/// <summary>Friend actions between the characters on this machine.</summary>
internal static class FriendFunctions
{
    private const int MaxRecommended = 20;

    private static readonly DataPath Summaries = (DataPath)"Live" / "Server" / "Group" / "UserSimple";

    private static readonly Dictionary<string, Func<Request, string, IReadOnlyDictionary<string, object?>, ResData>> Actions = new()
    {
        ["friendGet"] = (request, me, _) => Get(request, me),
        ["friendRecommend"] = (request, me, _) => Recommend(request, me),
        ["friendRequest"] = Ask,
        ["friendAccept"] = Accept,
        ["friendReject"] = Reject,
        ["friendDelete"] = Delete,
        ["giftSend"] = SendGifts,
    };

    public static ResData Call(Request request)
    {
        var me = request.Text("numberId");
        if (!Characters.Exists(request.Transaction, me))
            return request.Refuse(ResCode.NotFound, "mappingNotFound");
        if (!Characters.IsOwner(request.Transaction, request.Uid, me))
            return request.Refuse(ResCode.UserNotMatched, "notYourAccount");
        var payload = request.Arguments.GetValueOrDefault("payload") as IReadOnlyDictionary<string, object?> ?? new Map();
        return Actions.TryGetValue(request.Text("action"), out var action)
            ? action(request, me, payload)
            : request.Refuse(ResCode.Error, "unknownAction");
    }

    private static ResData Get(Request request, string me)
    {
        var book = FriendBook.Open(request.Transaction, me);
        Map Entries(Map times) => times.ToDictionary(
            entry => entry.Key,
            entry => (object?)new Map { ["time"] = entry.Value, ["profile"] = Profile(request.Transaction, entry.Key) });
        return request.Done(new Map
        {
            ["friends"] = Entries(book.Friends),
            ["requestsIn"] = Entries(book.RequestsIn),
            ["requestsOut"] = Entries(book.RequestsOut),
            ["gifts"] = book.Gifts,
        });
    }

    /// <summary>Characters the player hasn't asked yet: those on this machine, most recently active first, then knights, different ones each day.</summary>
    private static ResData Recommend(Request request, string me)
    {
        var book = FriendBook.Open(request.Transaction, me);
        bool IsNew(string other) => !book.Friends.ContainsKey(other) && !book.RequestsOut.ContainsKey(other);
        var others = request.Transaction.Below(Summaries)
            .Where(entry => entry.Below != me && IsNew(entry.Below))
            .Select(entry => new Map { ["id"] = entry.Below, ["profile"] = Profile(request.Transaction, entry.Below) })
            .OrderByDescending(entry => ((Map)entry["profile"]!)["time"] as long?)
            .Concat(KnightFriends.InDailyOrder(request.Transaction).Where(IsNew)
                .Select(knight => new Map { ["id"] = knight, ["profile"] = Profile(request.Transaction, knight) }))
            .Take(MaxRecommended);
        return request.Done(new Map { ["recommend"] = others.ToList() });
    }

    private static ResData Ask(Request request, string me, IReadOnlyDictionary<string, object?> payload)
    {
        var other = payload.GetValueOrDefault("targetId") as string ?? "";
        if (other == me || !Characters.Exists(request.Transaction, other) && !KnightFriends.IsKnight(other))
            return request.Refuse(ResCode.Error, "invalidTarget");
        var (mine, theirs) = (FriendBook.Open(request.Transaction, me), FriendBook.Open(request.Transaction, other));
        if (mine.Friends.ContainsKey(other))
            return request.Refuse(ResCode.Error, "alreadyFriend");
        if (mine.IsFull)
            return request.Refuse(ResCode.Error, "friendListFull");
        if (theirs.IsFull)
            return request.Refuse(ResCode.Error, "targetFriendListFull");

        var isMutual = mine.RequestsIn.ContainsKey(other);
        if (isMutual)
        {
            mine.Befriend(other);
            theirs.Befriend(me);
        }
        else
        {
            mine.RequestsOut[other] = request.Transaction.Now;
            theirs.RequestsIn[me] = request.Transaction.Now;
            mine.Save();
            theirs.Save();
        }
        return request.Done(new Map { ["mutual"] = isMutual });
    }

    private static ResData Accept(Request request, string me, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, me, payload, book => book.RequestsIn, "noRequest", "accepted", (mine, theirs, other) =>
        {
            if (mine.IsFull || theirs.IsFull)
                return false;
            mine.Befriend(other);
            theirs.Befriend(me);
            return true;
        });

    private static ResData Reject(Request request, string me, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, me, payload, book => book.RequestsIn, "noRequest", "rejected", (mine, theirs, other) => Part(mine, theirs, me, other));

    private static ResData Delete(Request request, string me, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, me, payload, book => book.Friends, "notFriend", "deleted", (mine, theirs, other) => Part(mine, theirs, me, other));

    /// <summary>A friend gets one energy gift per day; the backend decides its size.</summary>
    private static ResData SendGifts(Request request, string me, IReadOnlyDictionary<string, object?> payload)
    {
        if (payload.GetValueOrDefault("giftType") as string != "energy")
            return request.Refuse(ResCode.MissingData, "Only gifts of energy can be sent.");
        var today = ServerDays.Day(request.Transaction.Now);
        return ForEach(request, me, payload, book => book.Friends, "noFriendToSend", "sent", (_, theirs, _) => theirs.TakeGift(me, today));
    }

    private static bool Part(FriendBook mine, FriendBook theirs, string me, string other)
    {
        mine.Leave(other);
        theirs.Leave(me);
        return true;
    }

    /// <summary>Runs an action for each given character on my list; those that fail count as skipped.</summary>
    private static ResData ForEach(
        Request request, string me, IReadOnlyDictionary<string, object?> payload, Func<FriendBook, Map> list, string noneLeft, string done,
        Func<FriendBook, FriendBook, string, bool> act)
    {
        var mine = FriendBook.Open(request.Transaction, me);
        var ids = (Values.Accept(payload.GetValueOrDefault("ids"), null, 0) as List<object?> ?? [])
            .OfType<string>().Distinct().Where(list(mine).ContainsKey).ToList();
        if (ids.Count == 0)
            return request.Refuse(ResCode.Error, noneLeft);
        var count = ids.Count(other => act(mine, FriendBook.Open(request.Transaction, other), other));
        return request.Done(new Map { [done] = (long)count, ["skipped"] = (long)(ids.Count - count) });
    }

    private static Map Profile(Transaction transaction, string number)
    {
        if (KnightFriends.IsKnight(number))
            return KnightFriends.Profile(transaction, number);
        var summary = transaction.ReadMap(Summaries / number) ?? [];
        return new[] { "name", "power", "portrait", "time" }
            .Where(summary.ContainsKey)
            .ToDictionary(name => name, name => summary[name]);
    }
}
