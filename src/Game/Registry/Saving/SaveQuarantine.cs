namespace Quorvane.Registry;

/// <summary>Keeps unreadable saves, so that nothing is lost when the player continues from an older copy.</summary>
public static class SaveQuarantine
{
    /// <summary>Null if the session stores no files.</summary>
    public static string? Folder => Session.Current.PathOf("unreadable");

    /// <summary>Stores the ciphertext as is, named by character and the time needed to decrypt it.</summary>
    public static void Add(string uid, string? userKey, string cipherText, long time)
    {
        if (Folder is not { } folder)
            return;
        var path = Path.Combine(folder, $"{GetFilePrefix(uid)}_{userKey}_{time}.save");
        try
        {
            AtomicFile.Write(path, cipherText);
            Log.Error($"[Save] The unreadable save was set aside as {Path.GetFileName(path)}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Save] The unreadable save can't be set aside: {exception.Message}");
        }
    }

    /// <summary>Deletes the account's saves; false if one remains.</summary>
    public static bool Delete(string uid)
    {
        if (Folder is not { } folder || !Directory.Exists(folder))
            return true;
        try
        {
            Array.ForEach(Directory.GetFiles(folder, GetFilePrefix(uid) + "_*"), File.Delete);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Save] A save that was set aside can't be removed: {exception.Message}");
            return false;
        }
    }

    private static string GetFilePrefix(string uid) => string.Concat(uid.Where(char.IsAsciiLetterOrDigit));
}
