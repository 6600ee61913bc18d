namespace Engine;

/// <summary>What happened and what went wrong. All of it goes to a file, and only errors to the console.</summary>
public static class Log
{
    private static readonly AsyncLocal<Action<string>?> Sink = new();

    /// <summary>The log file of the whole program; null for none.</summary>
    public static LogFile? File { get; set; }

    /// <summary>Sends messages of code started from here, on any thread, to a sink instead of file and console.</summary>
    public static void SendTo(Action<string>? sink) => Sink.Value = sink;

    public static void Info(string message)
    {
        if (Sink.Value is { } sink)
            sink(message);
        else
            File?.Write(message);
    }

    public static void Error(string message)
    {
        if (Sink.Value is { } sink)
            sink(message);
        else if (File?.WriteFailure(message) != false)
            Print(message);
    }

    private static void Print(string message)
    {
        try
        {
            Console.Error.WriteLine(message);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The terminal was closed, or the output goes to a file on a full disk. Neither must stop the game.
        }
    }
}
