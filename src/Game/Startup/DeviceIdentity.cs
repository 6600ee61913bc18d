namespace Quorvane.Startup;

/// <summary>Tells this installation from others. It outlives the preferences, which a player may delete.</summary>
public static class DeviceIdentity
{
    private const string FileName = "device.id";

    public static string Id => Session.State<Holder>().Id;

    private static string ReadOrMake()
    {
        if (Session.Current.PathOf(FileName) is not { } path)
            return "";
        if (File.Exists(path) && Guid.TryParse(File.ReadAllText(path), out var known))
            return known.ToString("N");
        var made = Guid.NewGuid().ToString("N");
        AtomicFile.Write(path, made);
        return made;
    }

    private sealed class Holder
    {
        public string Id { get; } = ReadOrMake();
    }
}
