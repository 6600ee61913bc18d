using System.Text;

namespace Engine;

/// <summary>Replaces a player's files completely or not at all, even if the program is killed midway.</summary>
public static class AtomicFile
{
    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var unfinishedPath = path + ".new";
        using (var file = PrivateFile.Write(unfinishedPath, FileMode.Create))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(unfinishedPath, path, overwrite: true);
    }

    /// <summary>Moves an unreadable file aside so that nothing overwrites it, and logs why; false if it can't be moved.</summary>
    public static bool SetAside(string path, string reason)
    {
        var keptPath = $"{path}.damaged-{Guid.NewGuid():N}";
        try
        {
            File.Move(path, keptPath);
            Log.Error($"[File] {Path.GetFileName(path)} can't be read and was kept as {Path.GetFileName(keptPath)}: {reason}");
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[File] {Path.GetFileName(path)} can't be read ({reason}) or set aside: {exception.Message}");
            return false;
        }
    }
}
