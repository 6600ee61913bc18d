using System.Diagnostics;

namespace Quorvane.Tests.Desktop;

public class ProgramTests
{
    [Theory]
    [InlineData("--ahead=1", "needs a display")]
    [InlineData("--ahead=abc", "needs a number of hours")]
    [InlineData("--fast", "Invalid option --fast")]
    public async Task A_program_that_cant_start_says_why_in_a_sentence(string option, string why)
    {
        if (!OperatingSystem.IsLinux())
            return;
        var folder = Directory.CreateTempSubdirectory().FullName;
        Assert.Contains(why, await BuiltProgram.GetStartupError("dotnet", BuiltProgram.Path, "--data=" + folder, option));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Programs installed as a snap pass their own data folder on to whatever is started in them.</summary>
    [Theory]
    [InlineData(false, ".local/share")]
    [InlineData(true, "snap/code/224/.local/share")]
    public async Task A_snaps_data_folder_is_only_used_if_progress_is_already_there(bool hasPlayedBefore, string expected)
    {
        if (!OperatingSystem.IsLinux())
            return;
        var home = Directory.CreateTempSubdirectory().FullName;
        var snapData = Path.Combine(home, "snap/code/224/.local/share");
        if (hasPlayedBefore)
            Directory.CreateDirectory(Path.Combine(snapData, "Quorvane"));
        await BuiltProgram.GetStartupError("env", "HOME=" + home, "XDG_DATA_HOME=" + snapData, "dotnet", BuiltProgram.Path);
        Assert.True(File.Exists(Path.Combine(home, expected, "Quorvane/log.txt")));
        Directory.Delete(home, recursive: true);
    }

    /// <summary>A window would wait for somebody to close it.</summary>
    [Theory]
    [InlineData("--help", 0, "--data=FOLDER")]
    [InlineData("--version", 0, "Quorvane ")]
    [InlineData("--fast", 1, "Invalid option --fast")]
    public async Task Console_options_are_answered_in_the_console(string argument, int code, string answer)
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await VirtualDisplay.Open(360, 640);
        var command = new ProcessStartInfo("dotnet", [BuiltProgram.Path, argument]) { RedirectStandardOutput = true, RedirectStandardError = true };
        var program = display.Start(command);
        await program.WaitForExitAsync(TestContext.Current.CancellationToken).WaitAsync(TestEnvironment.TimeLimit, TestContext.Current.CancellationToken);
        Assert.Equal(code, program.ExitCode);
        Assert.Contains(answer, await (code == 0 ? program.StandardOutput : program.StandardError).ReadToEndAsync(TestContext.Current.CancellationToken));
    }

    [Theory]
    [InlineData("LIBGL_ALWAYS_INDIRECT", "0")]
    // Indirect rendering fails like any OpenGL driver that can't be loaded.
    [InlineData("LIBGL_ALWAYS_INDIRECT", "1")]
    [InlineData("SDL_VIDEODRIVER", "wayland")]
    public async Task The_program_shows_a_picture_and_closes_when_asked(string setting, string value)
    {
        // Other systems have no virtual display.
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await VirtualDisplay.Open(720, 1280);
        var program = display.Start(new ProcessStartInfo("dotnet", [BuiltProgram.Path])
        {
            Environment = { [setting] = value },
        });

        await display.WaitFor(picture => picture.Distinct().Count() > 500, "a picture");
        display.Run("kill", program.Id.ToString());
        using var timeout = new CancellationTokenSource(TestEnvironment.TimeLimit);
        await program.WaitForExitAsync(timeout.Token);
        Assert.Equal(0, program.ExitCode);
    }
}
