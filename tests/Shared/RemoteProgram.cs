using System.Diagnostics;
using Quorvane.Desktop;

namespace Quorvane.Tests;

/// <summary>The real program, run with --remote-control: it obeys orders and answers each.</summary>
internal sealed class RemoteProgram(Process process)
{
    private readonly Queue<string> _lastLines = [];

    public static ProcessStartInfo Command(string program, IEnumerable<string> arguments, string folder) =>
        new(program, [.. arguments, "--remote-control", "--data=" + folder]) { RedirectStandardInput = true, RedirectStandardOutput = true };

    /// <summary>Its last log lines.</summary>
    public string LastLines => string.Join('\n', _lastLines);

    public string Ask(string order)
    {
        process.StandardInput.WriteLine(order);
        while (process.StandardOutput.ReadLineAsync().WaitAsync(TestEnvironment.TimeLimit).GetAwaiter().GetResult() is { } line)
        {
            if (line.StartsWith(RemoteControl.ReplyPrefix, StringComparison.Ordinal))
                return line[RemoteControl.ReplyPrefix.Length..];
            _lastLines.Enqueue(line);
            if (_lastLines.Count > 12)
                _lastLines.Dequeue();
        }
        throw new InvalidOperationException($"The game ended without answering \"{order}\". Last lines:\n{LastLines}");
    }
}
