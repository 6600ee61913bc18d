using SkiaSharp;

namespace Engine.Graphics;

/// <summary>The pixels of a sprite: always on its page in memory, and on the graphics card while they are seen.</summary>
internal sealed class SpritePixels(GpuSheets sheets, SKImage page, SKRectI source)
{
    private const int MaxHalvings = 3;

    private readonly GpuRegion?[] _regions = new GpuRegion?[MaxHalvings + 1];

    public SKRectI Source => source;

    /// <summary>The region on the GPU for this scale, 1 being the size on the page; null until it is uploaded.</summary>
    public GpuRegion? Find(float scale)
    {
        if (_regions[HalvingsFor(scale)] is not { IsStale: false } region)
            return null;
        region.LastSeenFrame = sheets.Frame;
        return region;
    }

    public GpuRegion Upload(GRRecordingContext gpu, float scale)
    {
        var region = _regions[HalvingsFor(scale)] = sheets.Upload(gpu, page, source, HalvingsFor(scale));
        region.LastSeenFrame = sheets.Frame;
        return region;
    }

    /// <summary>As many as leave the sprite no smaller than it is drawn. With fewer, it would flicker.</summary>
    private static int HalvingsFor(float scale) => Math.Clamp((int)-MathF.Log2(scale), 0, MaxHalvings);
}
