namespace Quorvane.Startup;

/// <summary>Identifies this installation. Kept apart from the preferences, which a player may delete.</summary>
public static class DeviceIdentity
{
    private const string FileName = "device.id";

    public static string Id => Session.State<CachedId>().Id;

    private static string ReadOrCreate()
    {
        if (Session.Current.PathOf(FileName) is not { } path)
            return "";
        var newId = Guid.NewGuid().ToString("N");
        try
        {
            if (File.Exists(path) && Guid.TryParse(File.ReadAllText(path), out var knownId))
                return knownId.ToString("N");
            AtomicFile.Write(path, newId);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Device] {FileName} can't be read or written, so this run uses a temporary id: {exception.Message}");
        }
        return newId;
    }

    private sealed class CachedId
    {
        public string Id { get; } = ReadOrCreate();
    }
}
