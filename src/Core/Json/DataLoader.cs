using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvane.Core;

/// <summary>Reads the definition tables. Unreadable rows are logged and skipped; the game continues without them.</summary>
public static class DataLoader
{
    public static List<T> DataLoad<T>(string filePath)
    {
        if (Resources.ReadText(filePath) is { } json)
            return Read<T>(filePath, json);
        Log.Error($"[Data] The table {filePath} is missing.");
        return [];
    }

    internal static List<T> Read<T>(string filePath, string json)
    {
        try
        {
            return ReadRows<T>(filePath, JArray.Parse(json));
        }
        catch (JsonException exception)
        {
            Log.Error($"[Data] {filePath} can't be read: {exception.Message}");
            return [];
        }
    }

    private static List<T> ReadRows<T>(string filePath, JArray table)
    {
        var serializer = JsonSerializer.Create(JsonSettings.DictionarySettings);
        var rows = new List<T>(table.Count);
        for (var i = 0; i < table.Count; i++)
        {
            try
            {
                if (table[i].ToObject<T>(serializer) is { } row)
                    rows.Add(row);
            }
            catch (Exception exception) when (exception is JsonException or FormatException or ArgumentException or OverflowException or InvalidCastException)
            {
                Log.Error($"[Data] {filePath}, row {i + 1} ({(table[i] as JObject)?.PropertyValues().FirstOrDefault() ?? "without Key"}): {exception.Message}");
            }
        }
        return rows;
    }
}
