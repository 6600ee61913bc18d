using System.Globalization;
using System.Runtime.InteropServices;
using Engine;
using Engine.Graphics;
using Quorvane.Desktop;
using Quorvane.Registry;
using Quorvane.Startup;
using R3;

try
{
    SystemLibraries.Require();
    UseInvariantFormats();
    GarbageCollection.BeginStartup();
    var options = Options.Read(args);
    if (!Resources.AreComplete())
        throw new StartException("Some of the game's files are missing. Please extract the whole archive and start the game from that folder.");
    SystemLibraries.RequireShipped();
    PackedPages.Folder = Path.Combine(options.DataFolder, "quorvane-pictures");
    StartupWarmup.Begin();
    Play(options);
    return 0;
}
catch (CommandLineReply reply)
{
    (reply.ExitCode == 0 ? Console.Out : Console.Error).WriteLine(reply.Message);
    // On Windows, a program with windows has no console to write to unless its output is redirected.
    if (Console.OpenStandardOutput() == Stream.Null)
        Dialog.Show(reply.Message);
    return reply.ExitCode;
}
catch (StartException failure)
{
    Log.Error("[Game] " + failure.Message);
    if (Console.IsErrorRedirected && !args.Contains("--remote-control"))
        Dialog.Show(failure.Message);
    return 1;
}

// Players send each other numbers, so the format is the same on every machine. The region stays the player's.
static void UseInvariantFormats()
{
    var culture = (CultureInfo)CultureInfo.CurrentCulture.Clone();
    (culture.NumberFormat, culture.DateTimeFormat) = (NumberFormatInfo.InvariantInfo, DateTimeFormatInfo.InvariantInfo);
    CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = culture;
}

static void Play(Options options)
{
    var log = Log.File = new LogFile(Path.Combine(options.DataFolder, "log.txt"));
    Log.Info($"[Game] {VersionUtils.GameVersion()} on {RuntimeInformation.OSDescription}");
    // The runtime prints these itself.
    AppDomain.CurrentDomain.UnhandledException += (_, failure) => log.Write("! " + failure.ExceptionObject);
    TaskScheduler.UnobservedTaskException += static (_, failure) => Log.Error($"[Game] {failure.Exception}");
    // Subscribers' failures would only be printed, where no player sees them.
    ObservableSystem.RegisterUnhandledExceptionHandler(static failure => Log.Error($"[Game] {failure}"));

    var loop = MainLoop.Install();
    // Tests want failures to end the program.
    loop.Failed = options.IsRemoteControlled ? null : static failure => Log.Error($"[Game] {failure}");
    var game = new Game(options, loop.Failed);
    using var trial = options.UsesGl is null && GlScreen.IsWorthTrying ? new GraphicsTrial(options.DataFolder) : null;
    using var window = new Window("Quorvane", game, loop, trial is { HasFailed: true } ? false : options.UsesGl);
    if (options.IsRemoteControlled)
        new RemoteControl(game).Begin();
    window.Run();
    PackedPages.MarkCleanExit();
}
