namespace Quorvane.Backend;

/// <summary>Reads a level's latest clears. The last complete result is cached, so opening it again reads nothing.</summary>
public sealed class ClearLogFetcher
{
    private const string TimeField = "time";
    private const int FetchCount = 5;
    private const int PageSize = 10;
    private const int MaxPages = 5;

    private List<ClearLogData>? _cachedLogs;
    private BattleContents _cachedContents;
    private int _cachedLevel = -1;

    public static string ChapterKey(int levelNumber) => $"Lv{levelNumber:D3}";

    /// <summary>The latest clears, newest first. Throws if they can't be read.</summary>
    /// <param name="contents">What was played.</param>
    /// <param name="level">Counted from 0; the records count from 1.</param>
    public async Task<List<ClearLogData>> FetchRecentClearsAsync(BattleContents contents, int level)
    {
        if (_cachedLogs is not null && _cachedContents == contents && _cachedLevel == level)
            return _cachedLogs;
        var clears = new List<ClearLogData>();
        await Fetch((DataPath)"clearlog" / contents.ToString() / ChapterKey(level + 1), clears);
        (_cachedLogs, _cachedContents, _cachedLevel) = (clears, contents, level);
        return clears;
    }

    public void ClearCache()
    {
        _cachedLogs = null;
        _cachedLevel = -1;
    }

    private static async Task Fetch(DataPath node, List<ClearLogData> clears)
    {
        TreeChild? cursor = null;
        for (var page = 0; page < MaxPages && clears.Count < FetchCount; page++)
        {
            var query = new TreeQuery(node, TimeField) { Last = PageSize };
            if (cursor is { } last)
                query = query with { Last = PageSize + 1, EndAt = (TimeOf(last), last.Key) };
            var records = (await BackendHost.Current.Tree(TreeStore.Logs).List(query))
                .Where(child => child.Key != cursor?.Key)
                .OrderByDescending(TimeOf)
                .ThenByDescending(child => child.Key, StringComparer.Ordinal)
                .ToList();
            clears.AddRange(records.Select(child => ClearLogData.Parse(child.Value)).OfType<ClearLogData>().Take(FetchCount - clears.Count));
            if (records.Count < PageSize)
                return;
            cursor = records[^1];
        }
    }

    private static double TimeOf(TreeChild child) =>
        child.Value is IReadOnlyDictionary<string, object?> fields ? Convert.ToDouble(fields.GetValueOrDefault(TimeField) ?? 0) : 0;
}
