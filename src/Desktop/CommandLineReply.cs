namespace Quorvane.Desktop;

/// <summary>A reply to the command line instead of a game, with the program's exit code.</summary>
internal sealed class CommandLineReply(int exitCode, string text) : Exception(text)
{
    public int ExitCode => exitCode;
}
