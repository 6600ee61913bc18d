using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// The latest lines of the log, which a player can send when something fails. A full file replaces the old one, and a new one
/// begins. Write errors are ignored; the player's home folder and e-mail addresses are removed.
/// </summary>
public sealed partial class LogFile(string path, long maxLength = 1 << 19) : IDisposable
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
                    Append(Encoding.UTF8.GetBytes($"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss.fff} {Redact(message)}\n"));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // A full disk must not stop the game, and there is nowhere left to report it.
            }
        }
    }

    /// <summary>
    /// Logs a failure in full the first time, and returns true; then only the 10th, 100th, 1000th time. One that repeats every
    /// frame would soon push out what led to it.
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
        if (_file is not null && _file.Length + line.Length > maxLength)
        {
            _file.Dispose();
            _file = null;
            _failures.Clear();
            File.Move(path, OldPath, overwrite: true);
        }
        _file ??= Open();
        // Another process may have written since.
        _file.Seek(0, SeekOrigin.End);
        _file.Write(line);
    }

    /// <summary>Unbuffered, so that the last lines before a crash are there.</summary>
    private FileStream Open()
    {
        PrivateFolder.Make(Path.GetDirectoryName(path)!);
        return PrivateFile.Write(path, FileMode.Append, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
    }

    /// <summary>Failures with a stack trace count as the same if only their numbers differ.</summary>
    private static string KindOf(string message) => message.Contains('\n') ? Digits().Replace(message, "") : message;

    private static string Redact(string message)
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
