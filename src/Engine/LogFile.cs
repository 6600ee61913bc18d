using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// The last lines of the log, which a player can send when something fails. When the file is full it becomes the old
/// one, and a new one begins. It never fails its caller, and names neither the player's home nor an e-mail address.
/// </summary>
public sealed partial class LogFile(string path, long longest = 1 << 19) : IDisposable
{
    private static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    private readonly Lock _lock = new();
    private readonly Dictionary<string, int> _failures = [];
    private FileStream? _file;
    private bool _isClosed;

    private string OldPath => Path.Combine(Path.GetDirectoryName(path)!, "old-" + Path.GetFileName(path));

    public void Write(string message)
    {
        lock (_lock)
        {
            try
            {
                if (!_isClosed)
                    Append(Encoding.UTF8.GetBytes($"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss.fff} {Clean(message)}\n"));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // A full disk is no reason to stop the game, and there is nobody left to tell.
            }
        }
    }

    /// <summary>
    /// Tells a failure in full once, which it answers, and then only after ten, a hundred, a thousand times: one that
    /// comes with each frame would soon leave nothing of what led to it.
    /// </summary>
    public bool WriteFailure(string message)
    {
        lock (_lock)
        {
            var kind = KindOf(message);
            var times = _failures[kind] = _failures.GetValueOrDefault(kind) + 1;
            if (times == 1)
                Write("! " + message);
            else if (Math.Log10(times) % 1 == 0)
                Write($"! {times} times: {message.Split('\n')[0]}");
            return times == 1;
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _isClosed = true;
            _file?.Dispose();
        }
    }

    private void Append(byte[] line)
    {
        if (_file is not null && _file.Length + line.Length > longest)
        {
            _file.Dispose();
            _file = null;
            _failures.Clear();
            File.Move(path, OldPath, overwrite: true);
        }
        _file ??= Open();
        // Another window may have written in the meantime.
        _file.Seek(0, SeekOrigin.End);
        _file.Write(line);
    }

    /// <summary>Without a buffer of its own, so that the last lines before a crash are there.</summary>
    private FileStream Open()
    {
        PrivateFolder.Make(Path.GetDirectoryName(path)!);
        return PrivateFile.Write(path, FileMode.Append, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
    }

    /// <summary>What comes from the same place of the code is the same, whatever numbers it names.</summary>
    private static string KindOf(string message) => message.Contains('\n') ? Digits().Replace(message, "") : message;

    private static string Clean(string message)
    {
        if (Home.Length > 1)
            message = message.Replace(Home, "~", StringComparison.Ordinal);
        return message.Contains('@') ? Address().Replace(message, "(e-mail)") : message;
    }

    [GeneratedRegex(@"[\w.+-]+@[\w-]+(\.[\w-]+)+")]
    private static partial Regex Address();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
