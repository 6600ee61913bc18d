using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>All sprites and figures by name.</summary>
public sealed partial class SpriteStore
{
    private readonly Dictionary<string, Sprite> _sprites = [];
    private readonly Dictionary<string, Figure> _figures = [];
    private readonly Lazy<Sprite> _missing = new(DrawMissing);
    private readonly List<SKImage> _mappedPages = [];

    internal GpuSheets GpuSheets { get; } = new();

    /// <summary>Stands in for names under which nothing was packed.</summary>
    public Sprite Missing => _missing.Value;

    public bool IsEmpty => _sprites.Count == 0;

    public void Add(Sprite sprite) => _sprites[sprite.Name] = sprite;

    public void Add(Figure figure) => _figures[figure.Name] = figure;

    public bool Contains(string name) => _sprites.ContainsKey(name);

    /// <summary>The sprite of that name. An unknown name is logged once and gets a glaring placeholder.</summary>
    public Sprite Find(string name)
    {
        if (_sprites.TryGetValue(name, out var sprite))
            return sprite;
        Log.Error($"[Art] There is no sprite \"{name}\".");
        return _sprites[name] = Missing with { Name = name };
    }

    /// <summary>A fighter in parts; a plain sprite becomes a fighter that moves as a whole.</summary>
    public Figure FindFigure(string name)
    {
        if (_figures.TryGetValue(name, out var figure))
            return figure;
        var sprite = Find(name) with { Pivot = Vector2.Zero };
        return _figures[name] = new Figure(name, sprite.Size,
            [new FigurePart("body", PartKind.Body, -1, new Vector2(sprite.Size.X / 2, sprite.Size.Y), sprite)]);
    }

    private static Sprite DrawMissing()
    {
        const int size = 64;
        using var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { Color = new SKColor(0xFF, 0x00, 0xC8) };
        canvas.Clear(SKColors.Black);
        canvas.DrawRect(0, 0, size / 2, size / 2, paint);
        canvas.DrawRect(size / 2, size / 2, size / 2, size / 2, paint);
        return new Sprite("", SKImage.FromBitmap(bitmap), new SKRect(0, 0, size, size), new Vector2(size));
    }
}
