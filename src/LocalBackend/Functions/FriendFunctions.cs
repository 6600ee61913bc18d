namespace Quorvane.LocalBackend;

/// <summary>Friend actions between the characters on this machine.</summary>
internal static class FriendFunctions
{
    private const int MaxRecommended = 20;

    private static readonly DataPath Summaries = (DataPath)"Live" / "Server" / "Group" / "UserSimple";

    private static readonly Dictionary<string, Func<Request, string, IReadOnlyDictionary<string, object?>, ResData>> Actions = new()
    {
        ["friendGet"] = (request, ownNumber, _) => Get(request, ownNumber),
        ["friendRecommend"] = (request, ownNumber, _) => Recommend(request, ownNumber),
        ["friendRequest"] = Ask,
        ["friendAccept"] = Accept,
        ["friendReject"] = Reject,
        ["friendDelete"] = Delete,
        ["giftSend"] = SendGifts,
    };

    public static ResData Call(Request request)
    {
        var ownNumber = request.Text("numberId");
        if (!Characters.Exists(request.Transaction, ownNumber))
            return request.Refuse(ResCode.NotFound, "mappingNotFound");
        if (!Characters.IsOwner(request.Transaction, request.Uid, ownNumber))
            return request.Refuse(ResCode.UserNotMatched, "notYourAccount");
        var payload = request.Arguments.GetValueOrDefault("payload") as IReadOnlyDictionary<string, object?> ?? new Map();
        return Actions.TryGetValue(request.Text("action"), out var action)
            ? action(request, ownNumber, payload)
            : request.Refuse(ResCode.Error, "unknownAction");
    }

    private static ResData Get(Request request, string ownNumber)
    {
        var book = FriendBook.Open(request.Transaction, ownNumber);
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
    private static ResData Recommend(Request request, string ownNumber)
    {
        var book = FriendBook.Open(request.Transaction, ownNumber);
        bool IsNew(string otherNumber) => !book.Friends.ContainsKey(otherNumber) && !book.RequestsOut.ContainsKey(otherNumber);
        var recommended = request.Transaction.ReadBelow(Summaries)
            .Where(entry => entry.RelativePath != ownNumber && IsNew(entry.RelativePath))
            .Select(entry => new Map { ["id"] = entry.RelativePath, ["profile"] = Profile(request.Transaction, entry.RelativePath) })
            .OrderByDescending(entry => ((Map)entry["profile"]!)["time"] as long?)
            .Concat(KnightFriends.InDailyOrder(request.Transaction).Where(IsNew)
                .Select(knight => new Map { ["id"] = knight, ["profile"] = Profile(request.Transaction, knight) }))
            .Take(MaxRecommended);
        return request.Done(new Map { ["recommend"] = recommended.ToList() });
    }

    private static ResData Ask(Request request, string ownNumber, IReadOnlyDictionary<string, object?> payload)
    {
        var otherNumber = payload.GetValueOrDefault("targetId") as string ?? "";
        if (otherNumber == ownNumber || !Characters.Exists(request.Transaction, otherNumber) && !KnightFriends.IsKnight(otherNumber))
            return request.Refuse(ResCode.Error, "invalidTarget");
        var (ownBook, otherBook) = (FriendBook.Open(request.Transaction, ownNumber), FriendBook.Open(request.Transaction, otherNumber));
        if (ownBook.Friends.ContainsKey(otherNumber))
            return request.Refuse(ResCode.Error, "alreadyFriend");
        if (ownBook.IsFull)
            return request.Refuse(ResCode.Error, "friendListFull");
        if (otherBook.IsFull)
            return request.Refuse(ResCode.Error, "targetFriendListFull");

        var isMutual = ownBook.RequestsIn.ContainsKey(otherNumber);
        if (isMutual)
        {
            ownBook.Befriend(otherNumber);
            otherBook.Befriend(ownNumber);
        }
        else
        {
            ownBook.RequestsOut[otherNumber] = request.Transaction.Now;
            otherBook.RequestsIn[ownNumber] = request.Transaction.Now;
            ownBook.Save();
            otherBook.Save();
        }
        return request.Done(new Map { ["mutual"] = isMutual });
    }

    private static ResData Accept(Request request, string ownNumber, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, ownNumber, payload, book => book.RequestsIn, "noRequest", "accepted", (ownBook, otherBook, otherNumber) =>
        {
            if (ownBook.IsFull || otherBook.IsFull)
                return false;
            ownBook.Befriend(otherNumber);
            otherBook.Befriend(ownNumber);
            return true;
        });

    private static ResData Reject(Request request, string ownNumber, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, ownNumber, payload, book => book.RequestsIn, "noRequest", "rejected",
            (ownBook, otherBook, otherNumber) => Separate(ownBook, otherBook, ownNumber, otherNumber));

    private static ResData Delete(Request request, string ownNumber, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, ownNumber, payload, book => book.Friends, "notFriend", "deleted",
            (ownBook, otherBook, otherNumber) => Separate(ownBook, otherBook, ownNumber, otherNumber));

    /// <summary>A friend gets one energy gift per day; the backend decides its size.</summary>
    private static ResData SendGifts(Request request, string ownNumber, IReadOnlyDictionary<string, object?> payload)
    {
        if (payload.GetValueOrDefault("giftType") as string != "energy")
            return request.Refuse(ResCode.MissingData, "Only gifts of energy can be sent.");
        var today = ServerDays.Day(request.Transaction.Now);
        return ForEach(request, ownNumber, payload, book => book.Friends, "noFriendToSend", "sent", (_, otherBook, _) => otherBook.TakeGift(ownNumber, today));
    }

    private static bool Separate(FriendBook ownBook, FriendBook otherBook, string ownNumber, string otherNumber)
    {
        ownBook.Leave(otherNumber);
        otherBook.Leave(ownNumber);
        return true;
    }

    /// <summary>Runs an action for each given character on my list; those that fail count as skipped.</summary>
    private static ResData ForEach(
        Request request, string ownNumber, IReadOnlyDictionary<string, object?> payload, Func<FriendBook, Map> list, string emptyError, string countName,
        Func<FriendBook, FriendBook, string, bool> act)
    {
        var ownBook = FriendBook.Open(request.Transaction, ownNumber);
        var ids = (Values.Accept(payload.GetValueOrDefault("ids"), null, 0) as List<object?> ?? [])
            .OfType<string>().Distinct().Where(list(ownBook).ContainsKey).ToList();
        if (ids.Count == 0)
            return request.Refuse(ResCode.Error, emptyError);
        var count = ids.Count(otherNumber => act(ownBook, FriendBook.Open(request.Transaction, otherNumber), otherNumber));
        return request.Done(new Map { [countName] = (long)count, ["skipped"] = (long)(ids.Count - count) });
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
