using System.Diagnostics;
using Quorvane.Desktop;

namespace Quorvane.Bench;

/// <summary>A running program and somebody who plays it.</summary>
internal sealed class RunningGame : IDisposable
{
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private readonly Process _program;

    public RunningGame(string data) =>
        _program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(Window).Assembly.Location, "--steered", "--data=" + data])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;

    public TimeSpan Elapsed => _watch.Elapsed;

    /// <summary>What all its threads have used of the processors.</summary>
    public TimeSpan Worked
    {
        get
        {
            _program.Refresh();
            return _program.TotalProcessorTime;
        }
    }

    public double Megabytes
    {
        get
        {
            _program.Refresh();
            return _program.WorkingSet64 / 1e6;
        }
    }

    public long Frames => long.Parse(Order("frames"));

    public bool Sees(string control) => Order("shows " + control) == bool.TrueString;

    public void WaitFor(string control)
    {
        while (!Sees(control))
            Thread.Sleep(10);
    }

    public string Order(string order)
    {
        _program.StandardInput.WriteLine(order);
        while (_program.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith("= ", StringComparison.Ordinal))
                return line[2..];
        }
        throw new InvalidOperationException("The program has ended: " + _program.StandardError.ReadToEnd());
    }

    public void Dispose()
    {
        Process.Start("kill", [_program.Id.ToString()]).WaitForExit();
        _program.WaitForExit();
        _program.Dispose();
    }
}
