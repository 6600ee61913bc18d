using Engine.Graphics;
using Quorvane.Bench;
using SkiaSharp;

if (args is ["save"])
{
    SaveBenchmark.Run();
    return;
}
using var crowd = new Crowd();
using var renderer = new Renderer(SpriteStore.Load());
for (var i = 0; i < 120; i++)
    crowd.World.Step(1 / 60f);
using var surface = SKSurface.Create(new SKImageInfo(720, 1280));
surface.Canvas.Scale(720 / 1080f);
var watch = System.Diagnostics.Stopwatch.StartNew();
renderer.Draw(surface.Canvas, crowd.World, crowd.Camera);
Console.WriteLine($"{watch.Elapsed.TotalMilliseconds} ms, {crowd.Hits} hits");
using var image = surface.Snapshot();
using var data = image.Encode(SKEncodedImageFormat.Png, 90);
using var file = File.Create(args[0]);
data.SaveTo(file);
