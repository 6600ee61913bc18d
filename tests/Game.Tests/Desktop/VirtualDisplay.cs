using System.Buffers.Binary;
using System.Diagnostics;

namespace Quorvane.Tests.Desktop;

/// <summary>An X server without a screen; it draws into a file.</summary>
internal sealed class VirtualDisplay : IDisposable
{
    private readonly Process _server;
    private readonly string _folder;
    private readonly List<Process> _started = [];

    private VirtualDisplay(Process server, string folder, string name) => (_server, _folder, Name) = (server, folder, name);

    public string Name { get; }

    public static async Task<VirtualDisplay> Open(int width, int height, int depth = 24)
    {
        var folder = Directory.CreateTempSubdirectory("display").FullName;
        var server = Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", $"{width}x{height}x{depth}", "-fbdir", folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        server.BeginErrorReadLine();
        var number = await server.StandardOutput.ReadLineAsync().WaitAsync(TestEnvironment.TimeLimit);
        return new VirtualDisplay(server, folder, ":" + number);
    }

    public Process Start(string program, params string[] arguments)
    {
        var process = Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true, RedirectStandardOutput = true });
        process.BeginErrorReadLine();
        process.BeginOutputReadLine();
        return process;
    }

    public Process Start(ProcessStartInfo start)
    {
        start.Environment["DISPLAY"] = Name;
        start.Environment.Remove("WAYLAND_DISPLAY");
        // Keeps the program's data apart from the user's own.
        start.Environment["XDG_DATA_HOME"] = start.Environment["XDG_CONFIG_HOME"] = _folder;
        var process = Process.Start(start)!;
        _started.Add(process);
        return process;
    }

    public void Run(string program, params string[] arguments) => Assert.True(Start(program, arguments).WaitForExit(TestEnvironment.TimeLimit), program);

    /// <summary>Runs an xdotool mouse command at that point.</summary>
    public void UseMouse((string X, string Y) point, params string[] command) => Run("xdotool", ["mousemove", point.X, point.Y, .. command]);

    /// <summary>All pixels, row by row.</summary>
    public uint[] Read()
    {
        ReadOnlySpan<byte> file = File.ReadAllBytes(Path.Combine(_folder, "Xvfb_screen0"));
        var header = file[..100].ToArray();
        var (width, height, row, colors) = (Number(4), Number(5), Number(12), Number(19));
        var pixels = file[(Number(0) + colors * 12)..];
        var picture = new uint[width * height];
        for (var i = 0; i < picture.Length; i++)
            picture[i] = BinaryPrimitives.ReadUInt32LittleEndian(pixels[(i / width * row + i % width * 4)..]);
        return picture;

        int Number(int index) => BinaryPrimitives.ReadInt32BigEndian(header.AsSpan(index * 4));
    }

    public async Task WaitFor(Func<uint[], bool> isThere, string what)
    {
        for (var waited = Stopwatch.StartNew(); !isThere(Read()); await Task.Delay(100))
            Assert.True(waited.Elapsed < TestEnvironment.TimeLimit, $"The window never showed {what}.");
    }

    public void Dispose()
    {
        foreach (var process in _started.Append(_server))
        {
            if (!process.HasExited)
                process.Kill();
            process.Dispose();
        }
        Directory.Delete(_folder, recursive: true);
    }
}
