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
    private readonly Dictionary<Picture, (int Page, SKRectI Bounds)> _locations = [];
    private readonly Dictionary<(string Group, int Width, string Pixels), Picture> _originals = [];
    private readonly Dictionary<Picture, Picture> _duplicates = [];

    /// <summary>A picture identical to an earlier one in its group takes no room: a drawing may have many names.</summary>
    public void Add(string group, Picture picture)
    {
        var key = (group, picture.Pixels.Width, Convert.ToHexString(SHA256.HashData(picture.Pixels.GetPixelSpan())));
        if (!_originals.TryAdd(key, picture))
        {
            _duplicates[picture] = _originals[key];
            return;
        }
        if (!_groups.TryGetValue(group, out var pictures))
            _groups[group] = pictures = [];
        pictures.Add(picture);
    }

    public AtlasIndex.Entry EntryOf(string name, Picture picture, Vector2 pivot, Insets slice = default)
    {
        var (page, bounds) = _locations[_duplicates.GetValueOrDefault(picture, picture)];
        return new AtlasIndex.Entry(name, page, bounds, picture.Size, pivot - picture.Origin, slice);
    }

    public void WriteAll()
    {
        foreach (var (group, pictures) in _groups.OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            var remaining = pictures.OrderByDescending(picture => picture.Pixels.Height).ToList();
            for (var number = 1; remaining.Count > 0; number++)
                remaining = WritePage($"{group}{number}", remaining);
        }
    }

    /// <summary>Fills shelves from top to bottom, the tallest pictures first; returns what didn't fit.</summary>
    private List<Picture> WritePage(string name, List<Picture> pictures)
    {
        // A lone picture, such as a tile that repeats, fills its page exactly.
        var gap = pictures.Count == 1 ? 0 : Gap;
        var width = WidthFor(pictures, gap);
        var shelves = new List<(int Top, int Height, int Right)>();
        var remaining = new List<Picture>();
        var (bottom, placed) = (gap, new List<Picture>());
        foreach (var picture in pictures)
        {
            var (paddedWidth, paddedHeight) = (picture.Pixels.Width + gap, picture.Pixels.Height + gap);
            var shelf = shelves.FindIndex(shelf => shelf.Height >= paddedHeight && shelf.Right + paddedWidth <= width);
            if (shelf < 0 && bottom + paddedHeight <= MaxPixels)
            {
                shelf = shelves.Count;
                shelves.Add((bottom, paddedHeight, gap));
                bottom += paddedHeight;
            }
            if (shelf < 0)
            {
                remaining.Add(picture);
                continue;
            }
            var (top, height, right) = shelves[shelf];
            _locations[picture] = (index.Pages.Count, SKRectI.Create(right, top, picture.Pixels.Width, picture.Pixels.Height));
            shelves[shelf] = (top, height, right + paddedWidth);
            placed.Add(picture);
        }
        Write(name, placed, width, bottom);
        return remaining;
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
            var bounds = _locations[picture].Bounds;
            canvas.DrawBitmap(picture.Pixels, bounds.Left, bounds.Top, SKSamplingOptions.Default);
        }
        var pixels = page.GetPixelSpan();
        var file = AtlasIndex.Page.NameFor(name, SHA256.HashData(pixels));
        index.Pages.Add(new AtlasIndex.Page(file, width, height));
        var path = Path.Combine(folder, file);
        if (!File.Exists(path))
            File.WriteAllBytes(path, pixels);
    }
}
