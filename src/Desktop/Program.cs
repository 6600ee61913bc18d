using Engine;
using Quorvane.Desktop;

var loop = MainLoop.Install();
using var window = new Window("Quorvane", new Meadow(), loop, usesGl: !args.Contains("--no-gl"));
window.Run();
