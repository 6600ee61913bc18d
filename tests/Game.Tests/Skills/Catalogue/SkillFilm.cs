using SkiaSharp;

namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>Takes pictures of a fight and keeps them side by side in artifacts/skills.</summary>
internal sealed class SkillFilm : IDisposable
{
    private const int Side = 460;
    private const int Pictures = 4;

    private static readonly Lazy<SpriteStore> Sprites = new(SpriteStore.Load);

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(Side * Pictures, Side));
    private readonly Renderer _renderer = new(Sprites.Value);
    private readonly SkillFight _fight;
    private readonly Camera _camera;
    private int _taken;

    public SkillFilm(SkillFight fight)
    {
        (_fight, _camera) = (fight, fight.AddCamera());
        _camera.HalfHeight = 11;
    }

    public void Shoot()
    {
        var canvas = _surface.Canvas;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(Side * _taken, 0, Side - 4, Side));
        canvas.Translate(Side * (_taken++ + 0.5f), Side / 2f);
        canvas.Scale(Side / Camera.Canvas.X);
        canvas.Translate(-Camera.Canvas.X / 2, -Camera.Canvas.Y / 2);
        _renderer.Draw(canvas, _fight.World, _camera);
        canvas.Restore();
    }

    public void SavePicture(string name)
    {
        var folder = Directory.CreateDirectory(Path.Combine(TestEnvironment.Root, "artifacts", "skills"));
        using var picture = _surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(Path.Combine(folder.FullName, name + ".png"));
        picture.SaveTo(file);
    }

    public void Dispose()
    {
        _renderer.Dispose();
        _surface.Dispose();
    }
}
