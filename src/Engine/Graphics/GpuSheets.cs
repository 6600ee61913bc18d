using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// The sprites on the graphics card: only those that are seen, not whole pages. Full sheets are cleared if most of their
/// sprites are out of view; otherwise, another one is added.
/// </summary>
internal sealed class GpuSheets
{
    private readonly List<GpuSheet> _sheets = [];
    private readonly List<GpuRegion> _regions = [];
    private readonly HashSet<SKImage> _readPages = [];
    private GRRecordingContext? _gpu;

    public int Frame { get; private set; } = 1;

    /// <summary>Pictures painted on the GPU in an earlier generation have to be painted again.</summary>
    public int Generation { get; private set; }

    public void BeginFrame()
    {
        Frame++;
        if (_readPages.Count == 0)
            return;
        foreach (var page in _readPages)
            MappedPages.Release(page);
        _readPages.Clear();
        // Frees the temporary textures of the uploads.
        (_gpu as GRContext)?.PurgeUnlockedResources(scratchResourcesOnly: true);
    }

    /// <summary>Uploads part of a page, halved that many times. Flush first: waiting sprites may lose their regions.</summary>
    public GpuRegion Upload(GRRecordingContext gpu, SKImage page, SKRectI source, int halvings)
    {
        if (_gpu != gpu)
            Release();
        _gpu = gpu;
        _readPages.Add(page);
        var pixels = Copy(page, source, halvings);
        var region = _sheets.Select(sheet => sheet.TryAdd(pixels)).FirstOrDefault(static candidate => candidate is not null) ?? MakeRoom(gpu).TryAdd(pixels)!;
        _regions.Add(region);
        return region;
    }

    /// <summary>Frees the GPU's memory. Must do nothing without a GPU: then games on several threads may share these sprites.</summary>
    public void Release()
    {
        if (_gpu is null)
            return;
        Generation++;
        _sheets.ForEach(static sheet => sheet.Dispose());
        _sheets.Clear();
        _regions.Clear();
        // Texts and shapes have textures of their own.
        (_gpu as GRContext)?.PurgeResources();
    }

    private GpuSheet MakeRoom(GRRecordingContext gpu)
    {
        if (_sheets.Count > 0 && IsMostlyUnseen())
        {
            _sheets.ForEach(static sheet => sheet.Clear());
            _regions.Clear();
            return _sheets[0];
        }
        var sheet = new GpuSheet(gpu);
        _sheets.Add(sheet);
        return sheet;
    }

    private bool IsMostlyUnseen()
    {
        var (seenArea, totalArea) = (0f, 0f);
        foreach (var region in _regions)
        {
            var area = region.Source.Width * region.Source.Height;
            totalArea += area;
            if (region.LastSeenFrame >= Frame - 1)
                seenArea += area;
        }
        return seenArea < totalArea / 2;
    }

    private static SKImage Copy(SKImage page, SKRectI source, int halvings)
    {
        using var pixels = page.PeekPixels();
        var copy = new SKBitmap(pixels.Info.WithSize(source.Width, source.Height));
        pixels.ReadPixels(copy.Info, copy.GetPixels(), copy.RowBytes, source.Left, source.Top);
        for (; halvings > 0; halvings--)
        {
            using var larger = copy;
            copy = larger.Resize(new SKSizeI((larger.Width + 1) / 2, (larger.Height + 1) / 2), new SKSamplingOptions(SKFilterMode.Linear));
        }
        using (copy)
        {
            copy.SetImmutable();
            return SKImage.FromBitmap(copy);
        }
    }
}

/// <summary>The part of a sheet that holds a sprite.</summary>
internal sealed class GpuRegion(GpuSheet sheet, SKRect source)
{
    private readonly int _generation = sheet.Generation;

    public GpuSheet Sheet => sheet;
    public SKRect Source => source;
    public bool IsStale => _generation != sheet.Generation;

    public int LastSeenFrame { get; set; }
}
