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
            var indexPath = Resources.Find("Art/" + AtlasIndex.FileName) ?? throw new FileNotFoundException($"{AtlasIndex.FileName} is missing");
            store.Add(AtlasIndex.Read(indexPath), Path.GetDirectoryName(indexPath)!);
        }
        // Reading a damaged index may throw anything.
        catch (Exception exception)
        {
            Log.Error("[Art] The packed pictures can't be read: " + exception.Message);
        }
        return store;
    }

    /// <summary>Releases all pixels until they are seen again; those of closed screens may never be.</summary>
    public void ReleasePixels()
    {
        GpuSheets.Release();
        _mappedPages.ForEach(MappedPages.Release);
    }

    private void Add(AtlasIndex index, string folder)
    {
        var mappedFolder = PackedPages.Unpack(index.Pages, folder);
        var pages = index.Pages.ConvertAll(page => Open(page, Path.Combine(mappedFolder, page.File), folder));
        foreach (var entry in index.Sprites)
            Add(Sprite(entry));
        foreach (var figure in index.Figures)
        {
            var parts = Array.ConvertAll(figure.Parts, part =>
                new FigurePart(part.Name, part.Kind, part.Parent, part.Pivot, Sprite(part.Sprite), part.RedEyed is { } redEyed ? Sprite(redEyed) : null));
            Add(new Figure(figure.Name, figure.Canvas, parts)
            {
                Attack = figure.Attack,
                Baked = figure.Baked.ToDictionary(baked => baked.Motion,
                    baked => baked.Steps.Select((step, i) => Sprite(step) with { Silhouette = Sprite(baked.Silhouettes[i]) }).ToArray()),
            });
        }

        Sprite Sprite(AtlasIndex.Entry entry) => new(entry.Name, pages[entry.Page], entry.Source, entry.Size, entry.Slice)
        {
            Pivot = entry.Pivot,
            Pixels = new SpritePixels(GpuSheets, pages[entry.Page], entry.Source),
        };
    }

    private SKImage Open(AtlasIndex.Page page, string path, string packedFolder)
    {
        var mappedPixels = File.Exists(path) ? SKData.Create(path) : null;
        using var pixels = mappedPixels ?? PackedPages.Read(page, packedFolder);
        var info = new SKImageInfo(page.Width, page.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var image = SKImage.FromPixels(info, pixels)
            ?? throw new InvalidDataException($"\"{page.File}\" is not a page of {page.Width} × {page.Height} pixels.");
        if (mappedPixels is not null)
            _mappedPages.Add(image);
        return image;
    }
}
