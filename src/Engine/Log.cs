namespace Engine;

/// <summary>
/// What happened and what went wrong. The program keeps it in a file; the console hears only what went wrong.
/// </summary>
public static class Log
{
    private static readonly AsyncLocal<Action<string>?> Sink = new();

    /// <summary>Keeps the lines of the whole program, or nothing.</summary>
    public static LogFile? File { get; set; }

    /// <summary>Takes the messages of all that starts from here, on whatever thread, in place of file and console.</summary>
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
        {
            sink(message);
            return;
        }
        if (File?.WriteFailure(message) != false)
            Console.Error.WriteLine(message);
    }
}
