using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Where everything lies on the packed pages. Pages are raw pixels that the system maps into memory, so loading needs no decoding.</summary>
public sealed partial class AtlasIndex
{
    public const string FileName = "art.index";

    /// <summary>Suffix of a sprite's high-resolution copy, for places that show it much larger.</summary>
    public const string LargeSuffix = "@large";

    public List<Page> Pages { get; } = [];
    public List<Entry> Sprites { get; } = [];
    public List<Figure> Figures { get; } = [];

    public readonly record struct Page(string File, int Width, int Height)
    {
        public const string Extension = ".page";

        /// <summary>Running games hold old pages open, so a changed page gets a new name. The hash also reveals damaged files.</summary>
        public static string NameFor(string page, byte[] hash) => $"{page}-{Convert.ToHexStringLower(hash)[..12]}{Extension}";
    }

    public readonly record struct Entry(string Name, int Page, SKRectI Source, Vector2 Size, Vector2 Pivot, Insets Slice = default);

    public sealed record Figure(string Name, Vector2 Canvas, Motion Attack, Part[] Parts, BakedMotion[] Baked);

    public sealed record Part(string Name, PartKind Kind, int Parent, Vector2 Pivot, Entry Sprite, Entry? RedEyed);

    public sealed record BakedMotion(Motion Motion, Entry[] Steps, Entry[] Silhouettes);
}
