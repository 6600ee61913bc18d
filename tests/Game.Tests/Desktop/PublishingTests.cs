using System.Diagnostics;
using System.IO.Compression;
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
        Assert.True(File.Exists(Published("Quorvane-win-x64/Quorvane.exe")));
        using (var archive = ZipFile.OpenRead(Published("Quorvane-win-x64.zip")))
            Assert.NotNull(archive.GetEntry("Quorvane.exe"));

        // Inside the source tree, missing contents would still be found.
        var folder = Directory.CreateTempSubdirectory("published").FullName;
        try
        {
            await Run("tar", "-xzf", Published("Quorvane-linux-x64.tar.gz"), "-C", folder);
            using var display = await VirtualDisplay.Open(360, 640);
            var unpacked = Path.Combine(folder, "Quorvane-linux-x64");
            var program = Path.Combine(unpacked, "Quorvane");
            Assert.Contains("It contains SDL", File.ReadAllText(Path.Combine(unpacked, "licenses.txt")));
            using var game = new RunningGame(display, Path.Combine(folder, "data"), program: program);
            game.WaitFor("PopupPolicy");
            game.Close();
            Assert.DoesNotContain("[Art]", File.ReadAllText(Path.Combine(folder, "data", "log.txt")));

            foreach (var file in new[] { "content/Data/Monster.json", "libSDL3.so" })
            {
                File.Move(Path.Combine(unpacked, file), Path.Combine(folder, "missing"));
                Assert.Contains("files are missing", await BuiltProgram.GetStartupError(program));
                File.Move(Path.Combine(folder, "missing"), Path.Combine(unpacked, file));
            }

            Assert.Contains("pictures can't be read", await GetErrorOfDamagedPicture(unpacked, Path.Combine(folder, "damaged")));
            PlayOnWithoutFiles(display, Path.Combine(folder, "account"), unpacked);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task<string> GetErrorOfDamagedPicture(string unpacked, string data)
    {
        var path = Directory.GetFiles(Path.Combine(unpacked, "content", "Art"), "screens*")[0];
        var content = await File.ReadAllBytesAsync(path);
        content[content.Length / 2]++;
        await File.WriteAllBytesAsync(path, content);
        // Pictures are only read once there is a window.
        var error = await BuiltProgram.GetStartupError("env", "SDL_VIDEODRIVER=dummy", Path.Combine(unpacked, "Quorvane"), "--data=" + data);
        content[content.Length / 2]--;
        await File.WriteAllBytesAsync(path, content);
        return error;
    }

    /// <summary>Players may replace the folder while the game is open.</summary>
    private static void PlayOnWithoutFiles(VirtualDisplay display, string account, string unpacked)
    {
        StartedGame.Begin(account).Dispose();
        using var game = new RunningGame(display, account, program: Path.Combine(unpacked, "Quorvane"));
        game.WaitFor("btnPause");
        game.WaitUntil(() => !game.IsWarmingUp, "all libraries");
        Directory.Delete(unpacked, recursive: true);
        game.Hurry(true);
        game.WaitUntil(() =>
        {
            game.TryClick("btnClose");
            return game.Shows("card");
        }, "a choice of skills");
        game.Close();
    }

    private static string Published(string path) => Path.Combine(TestEnvironment.Root, "artifacts", "players", path);

    private static async Task Run(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments)
        {
            WorkingDirectory = TestEnvironment.Root,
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
