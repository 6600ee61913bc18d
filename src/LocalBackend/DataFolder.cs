namespace Quorvane.LocalBackend;

/// <summary>The folder with the player's data, used by one running game at a time.</summary>
internal sealed class DataFolder : IDisposable
{
    /// <summary>The Unix and Windows error codes for a read-only disk.</summary>
    private const int ReadOnlyDisk = 30, WriteProtected = 19;

    private readonly FileStream _lock;

    private DataFolder(string path, FileStream @lock) => (Path, _lock) = (path, @lock);

    public string Path { get; }

    /// <summary>Null if another copy of the game uses the folder.</summary>
    public static DataFolder? TryLock(string path)
    {
        Engine.PrivateFolder.Make(path);
        // Version 1.0.0 didn't make them private.
        Array.ForEach(Directory.GetFiles(path, "backend.db*"), Engine.PrivateFile.Restrict);
        var file = System.IO.Path.Combine(path, "lock");
        try
        {
            return new DataFolder(path, Engine.PrivateFile.Write(file, FileMode.OpenOrCreate, FileShare.None));
        }
        catch (IOException failure) when (File.Exists(file) && (failure.HResult & 0xFFFF) is not (ReadOnlyDisk or WriteProtected))
        {
            return null;
        }
    }

    public void Dispose() => _lock.Dispose();
}
