namespace Quorvane.Backend;

// Honors for the first players, custom logs, and how levels were cleared.
public sealed partial class TreeDatabaseManager
{
    /// <summary>The holders of the server's honors, by honor; null if none.</summary>
    public async Task<Dictionary<string, RankData>?> GetHonor() => _serverKey.Length == 0
        ? null
        : await BackendCall.Read("[Honor] The honors can't be read", async () =>
            DataConvertManager.DictionaryToObject<Dictionary<string, RankData>>(await Tree(TreeStore.Honor).Get((DataPath)"honor" / _serverKey)));

    /// <summary>Stores a log that the game never reads back.</summary>
    public Task<bool> UploadLog(string key, IReadOnlyDictionary<string, object?> message) => Write(logs =>
        logs.Push((DataPath)"log" / key, Fields.Of(message)));

    /// <summary>Publishes how a level was cleared, replacing the character's earlier record of it.</summary>
    /// <param name="summary">The character as others see him.</param>
    /// <param name="battleContents">What was played.</param>
    /// <param name="levelNumber">Counted from 1.</param>
    public async Task<bool> UploadStageClearLog(UserSimpleData summary, BattleContents battleContents, int levelNumber, List<string> skills,
        string attack, string hp, string defence, string penetration,
        IEnumerable<(string Skill, BigNumber Damage)> damageMeter, float clearTime, (string Skill, BigNumber Damage) firstDamage)
    {
        if (networkManager.GetCurrentSubUserInfo() is not { } character)
        {
            Log.Error("[Log] SubUserInfo is null. Cannot upload stage clear log.");
            return false;
        }
        var record = Fields.Of(summary);
        record["skills"] = skills;
        record["stat"] = new Dictionary<string, object?>
        {
            ["attack"] = attack,
            ["hp"] = hp,
            ["defence"] = defence,
            ["penetration"] = penetration,
        };
        record["clearTime"] = (double)clearTime;
        record["damageMeter"] = damageMeter.Select(DamageRecord).ToList();
        record["firstLevelDamage"] = new List<object?> { DamageRecord(firstDamage) };
        var node = (DataPath)"clearlog" / battleContents.ToString() / ClearLogFetcher.ChapterKey(levelNumber) / $"P{character.numberId}";
        networkManager.ClearLogFetcher.ClearCache();
        return await Write(logs => logs.Set(node, record));
    }

    /// <param name="battleContents">What was played.</param>
    /// <param name="level">Counted from 0.</param>
    public Task<List<ClearLogData>> GetStageClearLog(BattleContents battleContents, int level) =>
        networkManager.ClearLogFetcher.FetchRecentClearsAsync(battleContents, level);

    private static object? DamageRecord((string Skill, BigNumber Damage) entry) => new Dictionary<string, object?>
    {
        ["skill"] = entry.Skill,
        ["damage"] = entry.Damage.GetUnitString(0),
    };

    private static Task<bool> Write(Func<ITreeDatabase, Task> write) => BackendCall.Write("[Log] Upload failed", () => write(Tree(TreeStore.Logs)));
}
