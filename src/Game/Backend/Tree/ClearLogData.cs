using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvane.Backend;

/// <summary>How somebody cleared a level.</summary>
public sealed record ClearLogData(int Chapter, List<string> Skills, Dictionary<StatType, string> Stat, UserSimpleData StatData)
{
    /// <summary>Parses a stored record; null if it is malformed.</summary>
    public static ClearLogData? Parse(object? stored)
    {
        if (stored is null)
            return null;
        try
        {
            var record = JObject.FromObject(stored);
            var summary = DataConvertManager.JsonToObject<UserSimpleData>(record.ToString())!;
            return new ClearLogData(
                summary.ParseChapter().Chapter,
                record["skills"]?.ToObject<List<string>>() ?? [],
                ParseStat(record["stat"] as JObject),
                summary);
        }
        catch (Exception exception) when (exception is JsonException or ArgumentException)
        {
            return null;
        }
    }

    private static Dictionary<StatType, string> ParseStat(JObject? stored)
    {
        var stats = new Dictionary<StatType, string>();
        foreach (var (name, value) in stored ?? [])
        {
            if (Enum.TryParse<StatType>(name, ignoreCase: true, out var type) && Enum.IsDefined(type))
                stats[type] = value?.ToString() ?? "";
        }
        return stats;
    }
}
