namespace Quorvane.Backend;

public sealed partial class TreeDatabaseManager
{
    /// <summary>Boards updated when the portrait changes. The backend itself updates names.</summary>
    private static readonly RankType[] PortraitBoards =
    [
        RankType.Stage, RankType.Challenge, RankType.PvP, RankType.RuneDungeon, .. Dungeon.Boards,
    ];

    public ITreeDatabase GetRankRootRef(RankType type) => type switch
    {
        RankType.PvP => GetPvpDB(),
        RankType.RushSummonEquip or RankType.RushSpiritStone or RankType.RushEnergy or RankType.RushMine => GetRotationDB(),
        _ => Tree(TreeStore.Ranking, _serverKey.Length == 0 ? 0 : GetDBIndexLast(_serverKey)),
    };

    /// <summary>Writes the character's entry unless its score is 0.</summary>
    public async Task SetRank(RankType type, RankData data)
    {
        var serverKey = _serverKey;
        if (SubscribeData.UserInfo.Value is { isAdmin: true })
        {
            serverKey = ServerKey.Administrators;
            Log.Info("[Rank] Admin SetDefault Server " + serverKey);
        }
        var ownKey = networkManager.GetUserNumberIdString();
        if (serverKey.Length == 0 || ownKey.Length == 0 || data.score == 0)
            return;
        var entry = Fields.Of(data);
        entry["score"] = StoredScore.Of(data.score);
        await BackendCall.Write("[Rank] UploadRank failed", () => GetRankRootRef(type).Set((DataPath)type.ToString() / serverKey / ownKey, entry));
    }

    public Task SetRankPortrait(long portraitId) => UpdateRankData("portrait", portraitId);

    /// <summary>Updates one field of the character's entries, on boards where it has one.</summary>
    public async Task UpdateRankData(string key, object? value)
    {
        var ownKey = networkManager.GetUserNumberIdString();
        if (_serverKey.Length == 0 || ownKey.Length == 0)
            return;
        foreach (var type in PortraitBoards)
        {
            await BackendCall.Write($"[Rank] Updating {key} failed", async () =>
            {
                var (board, entry) = (GetRankRootRef(type), (DataPath)type.ToString() / _serverKey / ownKey);
                if (await board.Get(entry) is not null)
                    await board.Set(entry / key, value);
            });
        }
    }

    /// <summary>The character's entry, or null.</summary>
    public async Task<RankData?> GetRank(RankType type)
    {
        var ownKey = networkManager.GetUserNumberIdString();
        if (ownKey.Length == 0 || _serverKey.Length == 0)
            return null;
        return await BackendCall.Read("[Rank] GetRank failed", async () =>
            ToRank(await GetRankRootRef(type).Get((DataPath)type.ToString() / _serverKey / ownKey)));
    }

    /// <summary>The top of the board, highest score first. Throws if it can't be read.</summary>
    public async Task<List<RankData>> GetRankList(RankType type, int count)
    {
        var entries = await GetRankRootRef(type).List(new TreeQuery((DataPath)type.ToString() / _serverKey, "score") { Last = count });
        return [.. entries.Select(child => ToRank(child.Value)).OfType<RankData>().Reverse()];
    }

    /// <summary>The character's rank in the last settled week; an empty record if it had none.</summary>
    public async Task<RankData> GetWeekRank(RankType type)
    {
        var ownKey = networkManager.GetUserNumberIdString();
        if (ownKey.Length == 0 || _serverKey.Length == 0)
            return new RankData();
        var stored = await GetRankRootRef(type).Get(WeekPath(type, _serverKey, ownKey));
        return ToRank(stored) ?? new RankData();
    }

    internal static DataPath WeekPath(RankType type, string serverKey, string ownKey) =>
        (DataPath)$"{type}Week" / "Rank" / serverKey / ownKey;

    internal static RankData? ToRank(object? stored) => DataConvertManager.DictionaryToObject<RankData>(stored);
}
