namespace Quorvane.LocalBackend;

/// <summary>Friend actions between the characters on this machine.</summary>
internal static class FriendFunctions
{
    private const int MaxRecommended = 20;

    private static readonly DataPath Summaries = (DataPath)"Live" / "Server" / "Group" / "UserSimple";

    private static readonly Dictionary<string, Func<Request, string, IReadOnlyDictionary<string, object?>, ResData>> Actions = new()
    {
        ["friendGet"] = (request, ownId, _) => Get(request, ownId),
        ["friendRecommend"] = (request, ownId, _) => Recommend(request, ownId),
        ["friendRequest"] = SendRequest,
        ["friendAccept"] = Accept,
        ["friendReject"] = Reject,
        ["friendDelete"] = Delete,
        ["giftSend"] = SendGifts,
    };

    public static ResData Call(Request request)
    {
        var ownId = request.GetText("numberId");
        if (!Characters.Exists(request.Transaction, ownId))
            return request.Refuse(ResCode.NotFound, "mappingNotFound");
        if (!Characters.IsOwner(request.Transaction, request.Uid, ownId))
            return request.Refuse(ResCode.UserNotMatched, "notYourAccount");
        var payload = request.Arguments.GetValueOrDefault("payload") as IReadOnlyDictionary<string, object?> ?? new Map();
        return Actions.TryGetValue(request.GetText("action"), out var action)
            ? action(request, ownId, payload)
            : request.Refuse(ResCode.Error, "unknownAction");
    }

    private static ResData Get(Request request, string ownId)
    {
        var book = FriendBook.Open(request.Transaction, ownId);
        Map ToEntries(Map times) => times.ToDictionary(
            entry => entry.Key,
            entry => (object?)new Map { ["time"] = entry.Value, ["profile"] = GetProfile(request.Transaction, entry.Key) });
        return request.Done(new Map
        {
            ["friends"] = ToEntries(book.Friends),
            ["requestsIn"] = ToEntries(book.RequestsIn),
            ["requestsOut"] = ToEntries(book.RequestsOut),
            ["gifts"] = book.Gifts,
        });
    }

    /// <summary>Characters the player hasn't asked yet: those on this machine, most recently active first, then knights, different ones each day.</summary>
    private static ResData Recommend(Request request, string ownId)
    {
        var book = FriendBook.Open(request.Transaction, ownId);
        bool IsNew(string otherId) => !book.Friends.ContainsKey(otherId) && !book.RequestsOut.ContainsKey(otherId);
        var recommended = request.Transaction.ReadBelow(Summaries)
            .Where(entry => entry.RelativePath != ownId && IsNew(entry.RelativePath))
            .Select(entry => new Map { ["id"] = entry.RelativePath, ["profile"] = GetProfile(request.Transaction, entry.RelativePath) })
            .OrderByDescending(entry => ((Map)entry["profile"]!)["time"] as long?)
            .Concat(KnightFriends.InDailyOrder(request.Transaction).Where(IsNew)
                .Select(knight => new Map { ["id"] = knight, ["profile"] = GetProfile(request.Transaction, knight) }))
            .Take(MaxRecommended);
        return request.Done(new Map { ["recommend"] = recommended.ToList() });
    }

    private static ResData SendRequest(Request request, string ownId, IReadOnlyDictionary<string, object?> payload)
    {
        var otherId = payload.GetValueOrDefault("targetId") as string ?? "";
        if (otherId == ownId || !Characters.Exists(request.Transaction, otherId) && !KnightFriends.IsKnight(otherId))
            return request.Refuse(ResCode.Error, "invalidTarget");
        var (ownBook, otherBook) = (FriendBook.Open(request.Transaction, ownId), FriendBook.Open(request.Transaction, otherId));
        if (ownBook.Friends.ContainsKey(otherId))
            return request.Refuse(ResCode.Error, "alreadyFriend");
        if (ownBook.IsFull)
            return request.Refuse(ResCode.Error, "friendListFull");
        if (otherBook.IsFull)
            return request.Refuse(ResCode.Error, "targetFriendListFull");

        var isMutual = ownBook.RequestsIn.ContainsKey(otherId);
        if (isMutual)
        {
            ownBook.Befriend(otherId);
            otherBook.Befriend(ownId);
        }
        else
        {
            ownBook.RequestsOut[otherId] = request.Transaction.Now;
            otherBook.RequestsIn[ownId] = request.Transaction.Now;
            ownBook.Save();
            otherBook.Save();
        }
        return request.Done(new Map { ["mutual"] = isMutual });
    }

    private static ResData Accept(Request request, string ownId, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, ownId, payload, book => book.RequestsIn, "noRequest", "accepted", (ownBook, otherBook, otherId) =>
        {
            if (ownBook.IsFull || otherBook.IsFull)
                return false;
            ownBook.Befriend(otherId);
            otherBook.Befriend(ownId);
            return true;
        });

    private static ResData Reject(Request request, string ownId, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, ownId, payload, book => book.RequestsIn, "noRequest", "rejected",
            (ownBook, otherBook, otherId) => Separate(ownBook, otherBook, ownId, otherId));

    private static ResData Delete(Request request, string ownId, IReadOnlyDictionary<string, object?> payload) =>
        ForEach(request, ownId, payload, book => book.Friends, "notFriend", "deleted",
            (ownBook, otherBook, otherId) => Separate(ownBook, otherBook, ownId, otherId));

    /// <summary>A friend gets one energy gift per day; the backend decides its size.</summary>
    private static ResData SendGifts(Request request, string ownId, IReadOnlyDictionary<string, object?> payload)
    {
        if (payload.GetValueOrDefault("giftType") as string != "energy")
            return request.Refuse(ResCode.MissingData, "Only gifts of energy can be sent.");
        var today = ServerDays.StartOfDay(request.Transaction.Now);
        return ForEach(request, ownId, payload, book => book.Friends, "noFriendToSend", "sent", (_, otherBook, _) => otherBook.AddGift(ownId, today));
    }

    private static bool Separate(FriendBook ownBook, FriendBook otherBook, string ownId, string otherId)
    {
        ownBook.RemoveEntries(otherId);
        otherBook.RemoveEntries(ownId);
        return true;
    }

    /// <summary>Runs an action for each given character on my list; those that fail count as skipped.</summary>
    private static ResData ForEach(
        Request request, string ownId, IReadOnlyDictionary<string, object?> payload, Func<FriendBook, Map> getSection, string emptyError, string countName,
        Func<FriendBook, FriendBook, string, bool> act)
    {
        var ownBook = FriendBook.Open(request.Transaction, ownId);
        var ids = (Values.Normalize(payload.GetValueOrDefault("ids"), null, 0) as List<object?> ?? [])
            .OfType<string>().Distinct().Where(getSection(ownBook).ContainsKey).ToList();
        if (ids.Count == 0)
            return request.Refuse(ResCode.Error, emptyError);
        var count = ids.Count(otherId => act(ownBook, FriendBook.Open(request.Transaction, otherId), otherId));
        return request.Done(new Map { [countName] = (long)count, ["skipped"] = (long)(ids.Count - count) });
    }

    private static Map GetProfile(Transaction transaction, string numberId)
    {
        if (KnightFriends.IsKnight(numberId))
            return KnightFriends.GetProfile(transaction, numberId);
        var summary = transaction.ReadMap(Summaries / numberId) ?? [];
        return new[] { "name", "power", "portrait", "time" }
            .Where(summary.ContainsKey)
            .ToDictionary(name => name, name => summary[name]);
    }
}
