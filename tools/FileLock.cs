namespace Quorvane.Tools;

/// <summary>Several builds may run at once, but they take turns at what they share.</summary>
internal static class FileLock
{
    /// <summary>Waits until the file is free. Others wait until the result is disposed.</summary>
    public static async Task<IDisposable> Acquire(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        while (true)
        {
            try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) { await Task.Delay(100); }
        }
    }
}
