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
        // Version 1.0.0 left them as open as the folder.
        Array.ForEach(Directory.GetFiles(path, "backend.db*"), Engine.PrivateFile.Close);
        var file = System.IO.Path.Combine(path, "lock");
        try
        {
            return new DataFolder(path, Engine.PrivateFile.Write(file, FileMode.OpenOrCreate, FileShare.None));
        }
        catch (IOException) when (File.Exists(file))
        {
            return null;
        }
    }

    public void Dispose() => _lock.Dispose();
}
