namespace Engine;

/// <summary>Files that only their user can read, whoever may look into their folder.</summary>
public static class PrivateFile
{
    private const UnixFileMode User = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>Opens a file for writing; one that isn't there yet is made for its user alone.</summary>
    public static FileStream Write(string path, FileMode mode, FileShare share = FileShare.Read, int bufferSize = 4096)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write, Share = share, BufferSize = bufferSize };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = User;
        return new FileStream(path, options);
    }

    /// <summary>Closes a file to others that was made open to them, where its disk knows such a thing.</summary>
    public static void Close(string path)
    {
        try
        {
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(path, User);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Info($"[File] {Path.GetFileName(path)} stays as open as it is: {exception.Message}");
        }
    }
}
