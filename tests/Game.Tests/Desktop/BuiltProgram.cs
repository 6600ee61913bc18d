using System.Diagnostics;

namespace Quorvane.Tests.Desktop;

/// <summary>The program that was built together with the tests.</summary>
internal static class BuiltProgram
{
    public static string Path { get; } = System.IO.Path.Combine(TestEnvironment.Root, "src", "Desktop",
        System.IO.Path.GetRelativePath(System.IO.Path.Combine(TestEnvironment.Root, "tests", "Game.Tests"), AppContext.BaseDirectory), "Desktop.dll");

    /// <summary>The error of a program that can't start, run without a display.</summary>
    public static async Task<string> GetStartupError(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = null, ["WAYLAND_DISPLAY"] = null },
        })!;
        var said = await process.StandardError.ReadToEndAsync().WaitAsync(TestEnvironment.TimeLimit);
        await process.WaitForExitAsync();
        Assert.Equal(1, process.ExitCode);
        Assert.DoesNotContain("   at ", said);
        return said;
    }
}
