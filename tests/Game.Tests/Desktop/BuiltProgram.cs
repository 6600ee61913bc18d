using System.Diagnostics;

namespace Quorvane.Tests.Desktop;

/// <summary>Where the program lies that was built together with the tests.</summary>
internal static class BuiltProgram
{
    public static string Path { get; } = System.IO.Path.Combine(Surroundings.Root, "src", "Desktop",
        System.IO.Path.GetRelativePath(System.IO.Path.Combine(Surroundings.Root, "tests", "Game.Tests"), AppContext.BaseDirectory), "Desktop.dll");

    /// <summary>What a program says that can't begin, where there is no display.</summary>
    public static async Task<string> RefusalOf(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = null, ["WAYLAND_DISPLAY"] = null },
        })!;
        var said = await process.StandardError.ReadToEndAsync().WaitAsync(Surroundings.TimeLimit);
        await process.WaitForExitAsync();
        Assert.Equal(1, process.ExitCode);
        Assert.DoesNotContain("   at ", said);
        return said;
    }
}
