namespace Quorvane.LocalBackend;

/// <summary>The folder with the player's data, used by one running game at a time.</summary>
internal sealed class DataFolder : IDisposable
{
    private readonly FileStream _lock;

    private DataFolder(string path, FileStream @lock) => (Path, _lock) = (path, @lock);

    public string Path { get; }

    /// <summary>Gives null when another copy of the game uses the folder.</summary>
    public static DataFolder? Take(string path)
    {
        Engine.PrivateFolder.Make(path);
        var file = System.IO.Path.Combine(path, "lock");
        try
        {
            return new DataFolder(path, new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException) when (File.Exists(file))
        {
            return null;
        }
    }

    public void Dispose() => _lock.Dispose();
}
