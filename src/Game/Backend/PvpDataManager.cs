namespace Quorvane.Backend;

/// <summary>The arena's data: everyone's stats, for others to fight against, and the rating board.</summary>
public sealed class PvpDataManager(NetworkManager networkManager)
{
    private static readonly string[] CopiedFields = ["name", "portrait", "weaponKey", "power", "recordTime", "lc", "pt"];

    private static ITreeDatabase Arena => TreeDatabaseManager.GetPvpDB();

    private static IDocumentDatabase Live => BackendHost.Current.Documents(DocumentStore.Live);

    private string ServerKey => networkManager.DbManager.GetServerKey();

    private string OwnKey => networkManager.GetUserNumberIdString();

    /// <summary>Whether a stored lock flag says locked; null if unreadable.</summary>
    public static bool? ParseLockValue(object? value) => value switch
    {
        bool flag => flag,
        long number => number != 0,
        string text when bool.TryParse(text, out var flag) => flag,
        _ => null,
    };

    /// <summary>The stats of a stored opponent, or null.</summary>
    public Task<UserStatSourceData?> GetUserPvPData(long numberId) => BackendCall.Read("[PvP] data failed", async () =>
        DataConvertManager.DictionaryToObject<UserStatSourceData>((await Live.Get(DocumentDatabaseManager.GetPvPDataDoc(numberId.ToString())))?.Fields));

    public async Task<bool> SetUserPvPData(UserStatSourceData data)
    {
        if (FunctionManager.GetUserId() is not { Length: > 0 } uid)
            return false;
        var numberId = networkManager.GetUserNumberId();
        if (numberId <= 0)
        {
            Log.Error($"[PvP] [Save] data skipped, numberId: {numberId}");
            return false;
        }
        data.uid = uid;
        var fields = Fields.Of(data);
        return await BackendCall.Write("[PvP] [Save] data failed", () => Live.Set(DocumentDatabaseManager.GetPvPDataDoc(numberId.ToString()), fields));
    }

    /// <summary>Publishes the character's rating, which rises by at most one match at a time within a week.</summary>
    public async Task SetRank(RankData data)
    {
        var serverKey = ResolvePvpServerKey();
        if (serverKey.Length == 0 || OwnKey.Length == 0)
            return;
        await BackendCall.Write("[PvP] SetRank failed", async () =>
        {
            var node = Entry(serverKey);
            var stored = await Arena.Get(node) as IReadOnlyDictionary<string, object?>;
            await Arena.Update(node, BuildChanges(stored, data));
        });
    }

    public async Task<RankData?> GetRank() => ServerKey.Length == 0 || OwnKey.Length == 0
        ? null
        : await BackendCall.Read("[PvP] GetRank failed", async () => TreeDatabaseManager.ToRank(await Arena.Get(Entry(ServerKey))));

    /// <summary>The top of the board, highest rating first.</summary>
    public async Task<List<RankData>> GetPvPRankList(int count)
    {
        if (count < 1 || ServerKey.Length == 0)
            return [];
        return await BackendCall.Read("[PvP] GetPvPRankList failed", async () => await networkManager.DbManager.GetRankList(RankType.PvP, count)) ?? [];
    }

    /// <summary>Opponents with about that rating, the nearest first; a negative count looks downwards.</summary>
    public Task<List<RankData>> GetPvPListScore(long score, int count) => GetPvPList(score, count, "score");

    /// <summary>The character's rank in the last settled week; empty if it had none, null if unreadable.</summary>
    public async Task<RankData?> GetWeekRank()
    {
        var serverKey = ResolvePvpServerKey();
        return serverKey.Length == 0 || OwnKey.Length == 0 ? null : await BackendCall.Read("[PvP] GetWeekRank failed", async () =>
            TreeDatabaseManager.ToRank(await Arena.Get(TreeDatabaseManager.WeekPath(RankType.PvP, serverKey, OwnKey))) ?? new RankData());
    }

    /// <summary>Whether the arena is closed while a week is settled; null if unknown.</summary>
    public Task<bool?> IsPvPLocked() => BackendCall.Read("[PvP] IsPvPLocked failed", async () =>
        await Arena.Get(TreeDatabaseManager.PvpState) is { } stored ? ParseLockValue(stored) : false);

    private DataPath Board => (DataPath)nameof(RankType.PvP) / ServerKey;

    private DataPath Entry(string serverKey) => (DataPath)nameof(RankType.PvP) / serverKey / OwnKey;

    private string ResolvePvpServerKey() =>
        SubscribeData.UserInfo.Value is { isAdmin: true } ? Backend.ServerKey.Administrators : ServerKey;

    private Dictionary<string, object?> BuildChanges(IReadOnlyDictionary<string, object?>? stored, RankData data)
    {
        var maxRating = PvpMatchPointTable.MaxNextRating(stored?.GetValueOrDefault("score") is { } score ? Convert.ToDouble(score) : null);
        var fields = Fields.Of(data);
        var changes = CopiedFields.ToDictionary(field => field, field => fields.GetValueOrDefault(field));
        changes["score"] = StoredScore.Of((long)Math.Clamp(data.score, 0, maxRating));
        changes["uid"] = networkManager.GetUserId();
        changes["numberId"] = networkManager.GetUserNumberId();
        // The first match sets the country; it doesn't change with the device.
        if (stored?.GetValueOrDefault("country") is null)
            changes["country"] = data.country;
        return changes;
    }

    private async Task<List<RankData>> GetPvPList(long value, int count, string field)
    {
        if (count == 0 || ServerKey.Length == 0)
            return [];
        var limit = Math.Abs(count);
        var query = count > 0
            ? new TreeQuery(Board, field) { StartAt = value, First = limit + 1 }
            : new TreeQuery(Board, field) { EndAt = (value, null), Last = limit + 1 };
        var nearest = await BackendCall.Read("[PvP] GetPvPList failed", async () =>
            (await Arena.List(query)).Select(child => TreeDatabaseManager.ToRank(child.Value)).OfType<RankData>().ToList()) ?? [];
        nearest.RemoveAll(entry => entry.numberId == networkManager.GetUserNumberId());
        if (count < 0)
            nearest.Reverse();
        return [.. nearest.Take(limit)];
    }
}
