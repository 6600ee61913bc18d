namespace Quorvane.LocalBackend;

/// <summary>The folder with the player's data, used by one running game at a time.</summary>
internal static class DataFolder
{
    /// <summary>The Unix and Windows error codes for a read-only disk.</summary>
    private const int ReadOnlyDisk = 30, WriteProtected = 19;

    /// <summary>Reserves the folder until the result is disposed; null if another copy of the game uses it.</summary>
    public static IDisposable? TryLock(string path)
    {
        Engine.PrivateFolder.Make(path);
        // Version 1.0.0 didn't make them private, and in a copy from a disc they may be read-only.
        Array.ForEach([.. Directory.GetFiles(path, "backend.db*"), .. Directory.GetFiles(path, "lock")], Engine.PrivateFile.Restrict);
        var file = Path.Combine(path, "lock");
        try
        {
            return Engine.PrivateFile.Write(file, FileMode.OpenOrCreate, FileShare.None);
        }
        catch (IOException failure) when (File.Exists(file) && (failure.HResult & 0xFFFF) is not (ReadOnlyDisk or WriteProtected))
        {
            return null;
        }
    }
}
