namespace Quorvane.Core;

/// <summary>Reads the definition tables. A missing or broken one is logged and empty; the game goes on without it.</summary>
public static class DataLoader
{
    public static List<T> DataLoad<T>(string filePath)
    {
        try
        {
            if (Resources.ReadText(filePath) is { } json && DataConvertManager.JsonToObject<List<T>>(json) is { } rows)
                return rows;
        }
        catch (Exception exception)
        {
            BLog.LogError($"{filePath} {typeof(T).FullName} {exception.Message}");
        }
        BLog.LogWarning($"JSON file not found. {filePath} {typeof(T).FullName}");
        return [];
    }
}
