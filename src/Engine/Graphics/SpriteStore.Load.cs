using SkiaSharp;

namespace Engine.Graphics;

public sealed partial class SpriteStore
{
    /// <summary>All art packed by the build; if it can't be read, an empty store and a line in the log.</summary>
    public static SpriteStore Load()
    {
        var store = new SpriteStore();
        try
        {
            var file = Resources.Find("Art/" + AtlasIndex.FileName) ?? throw new FileNotFoundException($"{AtlasIndex.FileName} is missing");
            store.Add(AtlasIndex.Read(file), Path.GetDirectoryName(file)!);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error("[Art] The packed pictures can't be read: " + exception.Message);
        }
        return store;
    }

    /// <summary>Releases all pixels until they are seen again; those of closed screens may never be.</summary>
    public void Forget()
    {
        Card.Forget();
        _mapped.ForEach(MappedPages.Release);
    }

    private void Add(AtlasIndex index, string folder)
    {
        var mapped = PackedPages.Unpack(index.Pages, folder);
        var pages = index.Pages.ConvertAll(page => Open(page, Path.Combine(mapped, page.File), folder));
        foreach (var entry in index.Sprites)
            Add(Sprite(entry));
        foreach (var figure in index.Characters)
        {
            var parts = Array.ConvertAll(figure.Parts, part =>
                new FigurePart(part.Name, part.Kind, part.Parent, part.Pivot, Sprite(part.Sprite), part.Angry is { } angry ? Sprite(angry) : null));
            Add(new Figure(figure.Name, figure.Canvas, parts)
            {
                Attack = figure.Attack,
                Baked = figure.Baked.ToDictionary(pose => pose.Motion, pose => pose.Steps.Select((step, i) => Sprite(step) with { Silhouette = Sprite(pose.Silhouettes[i]) }).ToArray()),
            });
        }

        Sprite Sprite(AtlasIndex.Entry entry) => new(entry.Name, pages[entry.Page], entry.Source, entry.Size, entry.Slice)
        {
            Pivot = entry.Pivot,
            Cell = new Cell(Card, pages[entry.Page], entry.Source),
        };
    }

    private SKImage Open(AtlasIndex.Page page, string file, string packed)
    {
        var isMapped = File.Exists(file);
        using var pixels = isMapped ? SKData.Create(file) : PackedPages.Read(page, packed);
        var info = new SKImageInfo(page.Width, page.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var image = SKImage.FromPixels(info, pixels) ?? throw new InvalidDataException($"\"{page.File}\" is not a page of {page.Width} × {page.Height} pixels.");
        if (isMapped)
            _mapped.Add(image);
        return image;
    }
}
