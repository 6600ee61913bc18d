using System.Numerics;
using System.Security.Cryptography;
using Engine.Graphics;
using SkiaSharp;

namespace Quorvane.ArtPacker;

/// <summary>Packs pictures onto pages. Pictures that are drawn together share a group, and therefore pages.</summary>
internal sealed class PageWriter(AtlasIndex index, string folder)
{
    private const int MaxPixels = 4096;
    private const int Gap = 2;

    private readonly Dictionary<string, List<Picture>> _groups = [];
    private readonly Dictionary<Picture, (int Page, SKRectI Place)> _places = [];
    private readonly Dictionary<(string Group, int Width, string Pixels), Picture> _firsts = [];
    private readonly Dictionary<Picture, Picture> _twins = [];

    /// <summary>A picture identical to an earlier one in its group takes no room: a drawing may have many names.</summary>
    public void Add(string group, Picture picture)
    {
        var look = (group, picture.Pixels.Width, Convert.ToHexString(SHA256.HashData(picture.Pixels.GetPixelSpan())));
        if (!_firsts.TryAdd(look, picture))
        {
            _twins[picture] = _firsts[look];
            return;
        }
        if (!_groups.TryGetValue(group, out var pictures))
            _groups[group] = pictures = [];
        pictures.Add(picture);
    }

    public AtlasIndex.Entry EntryOf(string name, Picture picture, Vector2 pivot, Insets slice = default)
    {
        var (page, place) = _places[_twins.GetValueOrDefault(picture, picture)];
        return new AtlasIndex.Entry(name, page, place, picture.Size, pivot - picture.Origin, slice);
    }

    public void WriteAll()
    {
        foreach (var (group, pictures) in _groups.OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            var waiting = pictures.OrderByDescending(picture => picture.Pixels.Height).ToList();
            for (var number = 1; waiting.Count > 0; number++)
                waiting = WritePage($"{group}{number}", waiting);
        }
    }

    /// <summary>Fills shelves from top to bottom, the tallest pictures first; returns what didn't fit.</summary>
    private List<Picture> WritePage(string name, List<Picture> waiting)
    {
        // A lone picture, such as a tile that repeats, fills its page exactly.
        var gap = waiting.Count == 1 ? 0 : Gap;
        var width = WidthFor(waiting, gap);
        var shelves = new List<(int Top, int Height, int Right)>();
        var left = new List<Picture>();
        var (bottom, placed) = (gap, new List<Picture>());
        foreach (var picture in waiting)
        {
            var (needed, high) = (picture.Pixels.Width + gap, picture.Pixels.Height + gap);
            var shelf = shelves.FindIndex(shelf => shelf.Height >= high && shelf.Right + needed <= width);
            if (shelf < 0 && bottom + high <= MaxPixels)
            {
                shelf = shelves.Count;
                shelves.Add((bottom, high, gap));
                bottom += high;
            }
            if (shelf < 0)
            {
                left.Add(picture);
                continue;
            }
            var (top, height, right) = shelves[shelf];
            _places[picture] = (index.Pages.Count, SKRectI.Create(right, top, picture.Pixels.Width, picture.Pixels.Height));
            shelves[shelf] = (top, height, right + needed);
            placed.Add(picture);
        }
        Write(name, placed, width, bottom);
        return left;
    }

    private static int WidthFor(List<Picture> pictures, int gap)
    {
        var widest = pictures.Max(picture => picture.Pixels.Width) + gap * 2;
        var area = pictures.Sum(picture => (long)(picture.Pixels.Width + gap) * (picture.Pixels.Height + gap));
        return pictures.Count == 1 ? widest : (int)Math.Clamp(Math.Sqrt(area * 1.1), Math.Min(widest, MaxPixels), MaxPixels);
    }

    private void Write(string name, List<Picture> pictures, int width, int height)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var page = new SKBitmap(info);
        using var canvas = new SKCanvas(page);
        canvas.Clear();
        foreach (var picture in pictures)
        {
            var place = _places[picture].Place;
            canvas.DrawBitmap(picture.Pixels, place.Left, place.Top, SKSamplingOptions.Default);
        }
        var pixels = page.GetPixelSpan();
        var file = AtlasIndex.Page.NameFor(name, SHA256.HashData(pixels));
        index.Pages.Add(new AtlasIndex.Page(file, width, height));
        var path = Path.Combine(folder, file);
        if (!File.Exists(path))
            File.WriteAllBytes(path, pixels);
    }
}
