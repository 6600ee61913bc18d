using System.Diagnostics;
using Quorvane.Desktop;

namespace Quorvane.Bench;

/// <summary>The running program, under remote control.</summary>
internal sealed class RunningGame : IDisposable
{
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private readonly Process _process;
    private readonly RemoteProgram _program;

    public RunningGame(string folder)
    {
        _process = Process.Start(RemoteProgram.Command(Environment.ProcessPath!, [typeof(Window).Assembly.Location], folder))!;
        _program = new RemoteProgram(_process);
    }

    public TimeSpan Elapsed => _watch.Elapsed;

    /// <summary>The CPU time that all its threads have used.</summary>
    public TimeSpan CpuTime
    {
        get
        {
            _process.Refresh();
            return _process.TotalProcessorTime;
        }
    }

    public double MemoryMegabytes
    {
        get
        {
            _process.Refresh();
            return _process.WorkingSet64 / 1e6;
        }
    }

    public long FrameCount => long.Parse(Ask("frames"));

    public bool Shows(string control) => Ask("shows " + control) == bool.TrueString;

    public void WaitFor(string control)
    {
        while (!Shows(control))
            Thread.Sleep(10);
    }

    public string Ask(string order) => _program.Ask(order);

    public void Dispose()
    {
        Process.Start("kill", [_process.Id.ToString()]).WaitForExit();
        _process.WaitForExit();
        _process.Dispose();
    }
}
