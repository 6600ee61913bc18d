using SkiaSharp;

namespace Engine.Graphics;

public sealed partial class SpriteStore
{
    /// <summary>Everything that the build packed; nothing, and a line in the log, where it can't be read.</summary>
    public static SpriteStore Load()
    {
        var store = new SpriteStore();
        try
        {
            var file = Resources.Find("Art/" + AtlasIndex.FileName) ?? throw new FileNotFoundException("they were never packed");
            store.Add(AtlasIndex.Read(file), Path.GetDirectoryName(file)!);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error("[Art] The packed pictures can't be read: " + exception.Message);
        }
        return store;
    }

    /// <summary>Lets go of all pixels until they are seen again, for those of closed screens may never be.</summary>
    public void Forget()
    {
        Card.Forget();
        _pages.ForEach(MappedPages.Release);
    }

    private void Add(AtlasIndex index, string folder)
    {
        var pages = _pages = index.Pages.ConvertAll(page => Open(page, folder));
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

    private static SKImage Open(AtlasIndex.Page page, string folder)
    {
        using var pixels = SKData.Create(Path.Combine(folder, page.File));
        var info = new SKImageInfo(page.Width, page.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        return SKImage.FromPixels(info, pixels) ?? throw new InvalidDataException($"\"{page.File}\" is not a page of {page.Width} × {page.Height} pixels.");
    }
}
