using System.Diagnostics;
using Quorvane.Tests.Desktop;

namespace Quorvane.Tests.Road;

/// <summary>The real program in its window, played by clicks on its controls.</summary>
internal sealed class RunningGame : IDisposable
{
    private static readonly string[] News = ["PopupContentOpen", "PopupAnnouncement"];

    private readonly Process _process;
    private readonly RemoteProgram _program;

    /// <param name="hoursAhead">How far the game's clock is ahead of now.</param>
    /// <param name="program">The executable; by default the one built with the tests.</param>
    public RunningGame(VirtualDisplay display, string folder, double hoursAhead = 0, string? program = null)
    {
        var ahead = FormattableString.Invariant($"--ahead={hoursAhead}");
        _process = display.Start(RemoteProgram.Command(program ?? "dotnet", program is null ? [BuiltProgram.Path, ahead] : [ahead], folder));
        _program = new RemoteProgram(_process);
    }

    public bool IsRunning => !_process.HasExited;

    /// <summary>Whether threads still prepare the game in the background.</summary>
    public bool IsWarmingUp
    {
        get
        {
            var command = new ProcessStartInfo("ps", ["-T", "-o", "comm=", "-p", _process.Id.ToString()]) { RedirectStandardOutput = true };
            using var threads = Process.Start(command)!;
            return threads.StandardOutput.ReadToEnd().Contains("Warmup");
        }
    }

    public bool Shows(string control) => Ask("shows " + control) == bool.TrueString;

    public string Read(string label) => Ask("read " + label);

    public IReadOnlyList<string> Controls => Ask("controls").Split(' ');

    /// <summary>Where a click on the display hits the control, once it is there, free and still.</summary>
    public (string X, string Y) ClickPointOf(string control)
    {
        var clickPoint = "";
        WaitUntil(() => !CloseNews() && clickPoint == (clickPoint = Ask("point " + control)) && clickPoint.Length > 0, control);
        return (clickPoint.Split(' ')[0], clickPoint.Split(' ')[1]);
    }

    public bool TryClick(string control) => Ask("click " + control) == bool.TrueString;

    /// <summary>Clicks as soon as the control is there and free. Announcements may cover it first.</summary>
    public void Click(string control) => WaitUntil(() => !CloseNews() && TryClick(control), control);

    /// <summary>Closes an announcement; false when there is none.</summary>
    public bool CloseNews()
    {
        var open = Array.Find(News, Shows);
        if (open is not null)
            TryClick(open + "/btnClose");
        return open is not null;
    }

    public void WaitFor(string control) => WaitUntil(() => Shows(control), control);

    public void WaitUntil(Func<bool> condition, string what)
    {
        for (var waited = Stopwatch.StartNew(); !condition(); Thread.Sleep(100))
            Assert.True(waited.Elapsed < TestEnvironment.TimeLimit,
                $"Timed out waiting for {what}. Shown: {Ask("controls")}. Last lines:\n{_program.LastLines}");
    }

    /// <summary>Runs the game as fast as this machine can, or in real time again.</summary>
    public void Hurry(bool isOn) => Ask(isOn ? "hurry 100" : "hurry 0");

    /// <summary>Saves a picture of the window to artifacts/road once animations end.</summary>
    public void SavePicture(string name)
    {
        WaitUntil(() => !Shows("PanelSceneLoad"), "the loading screen to close");
        Thread.Sleep(700);
        Ask("picture " + Path.Combine(TestEnvironment.Root, "artifacts", "road", name + ".png"));
    }

    /// <summary>Closes the window as the player does; everything is saved then.</summary>
    public void Close()
    {
        using (var killer = Process.Start("kill", [_process.Id.ToString()]))
            killer.WaitForExit();
        _process.StandardOutput.ReadToEndAsync().WaitAsync(TestEnvironment.TimeLimit).GetAwaiter().GetResult();
        Assert.True(_process.WaitForExit(TestEnvironment.TimeLimit));
        Assert.Equal(0, _process.ExitCode);
    }

    /// <summary>Like a power failure.</summary>
    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        if (!_process.HasExited)
            Kill();
    }

    private string Ask(string order) => _program.Ask(order);
}
