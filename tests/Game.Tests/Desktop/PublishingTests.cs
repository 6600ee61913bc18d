using System.Diagnostics;
using Quorvane.Tests.Road;

namespace Quorvane.Tests.Desktop;

public sealed class PublishingTests
{
    [Fact]
    public async Task Players_get_a_folder_that_needs_nothing_else()
    {
        if (!OperatingSystem.IsLinux())
            return;
        await Run("bash", "tools/publish.sh", "win-x64", "linux-x64");
        Assert.True(File.Exists(Published("win-x64/Quorvane.exe")));

        // Within the sources, contents that were left out would be found all the same.
        var folder = Directory.CreateTempSubdirectory("published").FullName;
        try
        {
            await Run("cp", "-r", Published("linux-x64"), folder);
            using var display = await VirtualDisplay.Open(360, 640);
            var program = Path.Combine(folder, "linux-x64", "Quorvane");
            using var game = new RunningGame(display, Path.Combine(folder, "data"), program: program);
            game.WaitFor("PopupPolicy");
            game.Close();
            Assert.DoesNotContain("[Art]", File.ReadAllText(Path.Combine(folder, "data", "log.txt")));

            File.Delete(Path.Combine(folder, "linux-x64", "content", "Data", "Monster.json"));
            Assert.Contains("files are incomplete", await BuiltProgram.RefusalOf(program));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static string Published(string path) => Path.Combine(BuiltProgram.Root, "artifacts", "players", path);

    private static async Task Run(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments)
        {
            WorkingDirectory = BuiltProgram.Root,
            RedirectStandardOutput = true,
        };
        // The style was checked when the tests were built.
        start.Environment.Remove("EnforceCodeStyleInBuild");
        using var process = Process.Start(start)!;
        var said = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        Assert.True(process.ExitCode == 0, said);
    }
}
