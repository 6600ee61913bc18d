namespace Quorvane.Tools;

/// <summary>Several builds may run at once; what they have in common they make one after the other.</summary>
internal static class Turn
{
    /// <summary>Waits for those who hold the file. Others wait until the result is disposed.</summary>
    public static async Task<IDisposable> Wait(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        while (true)
        {
            try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) { await Task.Delay(100); }
        }
    }
}
