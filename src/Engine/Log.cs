namespace Engine;

/// <summary>What happened and what went wrong. The program sets the sink; by default the lines go to the console.</summary>
public static class Log
{
    [ThreadStatic] private static Action<string>? _sink;

    /// <summary>Takes this thread's messages from now on.</summary>
    public static void SendTo(Action<string>? sink) => _sink = sink;

    public static void Info(string message) => (_sink ?? Console.Out.WriteLine)(message);

    public static void Error(string message) => (_sink ?? Console.Error.WriteLine)(message);
}
