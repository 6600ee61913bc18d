namespace Engine;

/// <summary>Where the engine says what went wrong. The program sets the sink; by default it is the error stream.</summary>
public static class Log
{
    [ThreadStatic] private static Action<string>? _sink;

    /// <summary>Takes this thread's messages from now on.</summary>
    public static void SendTo(Action<string>? sink) => _sink = sink;

    public static void Error(string message) => (_sink ?? Console.Error.WriteLine)(message);
}
