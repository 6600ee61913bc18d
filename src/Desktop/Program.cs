using Engine;
using Quorvane.Desktop;

var options = Options.Read(args);
var loop = MainLoop.Install();
var game = new Game(options);
using var window = new Window("Quorvane", game, loop, options.UsesGl);
if (options.IsSteered)
    new Steering(game, options).Begin();
window.Run();
