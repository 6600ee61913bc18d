using System.Globalization;
using System.Runtime.InteropServices;
using Engine;
using Quorvane.Desktop;
using Quorvane.Registry;
using Quorvane.Startup;

// Players read and send each other numbers, so they are written alike on every machine. The region stays the player's.
var culture = (CultureInfo)CultureInfo.CurrentCulture.Clone();
(culture.NumberFormat, culture.DateTimeFormat) = (NumberFormatInfo.InvariantInfo, DateTimeFormatInfo.InvariantInfo);
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = culture;

MemoryCare.BeginStart();
Rehearsal.Begin();
try
{
    Play(Options.Read(args));
    return 0;
}
catch (StartException failure)
{
    Log.Error("[Game] " + failure.Message);
    return 1;
}

static void Play(Options options)
{
    var log = Log.File = new LogFile(Path.Combine(options.DataFolder, "log.txt"));
    Log.Info($"[Game] {VersionUtils.GameVersion()} on {RuntimeInformation.OSDescription}");
    // The system writes these to the console by itself.
    AppDomain.CurrentDomain.UnhandledException += (_, failure) => log.Write("! " + failure.ExceptionObject);
    TaskScheduler.UnobservedTaskException += static (_, failure) => Log.Error($"[Game] {failure.Exception}");

    var loop = MainLoop.Install();
    if (!options.IsSteered)
        loop.Failed = static failure => Log.Error($"[Game] {failure}");
    var game = new Game(options);
    using var window = new Window("Quorvane", game, loop, options.UsesGl);
    if (options.IsSteered)
        new Steering(game, options).Begin();
    window.Run();
}
