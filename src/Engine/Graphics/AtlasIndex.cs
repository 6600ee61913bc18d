using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// What lies where on the packed pages. Pages are plain pixels, so that starting costs no decoding:
/// the system maps the files into memory.
/// </summary>
public sealed partial class AtlasIndex
{
    public const string FileName = "art.index";

    /// <summary>Ends the name of a sprite's fine copy, for where it is shown much larger than elsewhere.</summary>
    public const string Large = "@large";

    public List<Page> Pages { get; } = [];
    public List<Entry> Sprites { get; } = [];
    public List<Figure> Characters { get; } = [];

    public readonly record struct Page(string File, int Width, int Height)
    {
        public const string Ending = ".page";

        /// <summary>Running programs hold old pages open, so a changed one gets a new name. By it a damaged file is known, too.</summary>
        public static string NameFor(string page, byte[] hash) => $"{page}-{Convert.ToHexStringLower(hash)[..12]}{Ending}";
    }

    public readonly record struct Entry(string Name, int Page, SKRectI Source, Vector2 Size, Vector2 Pivot, Insets Slice = default);

    public sealed record Figure(string Name, Vector2 Canvas, Motion Attack, Part[] Parts, Pose[] Baked);

    public sealed record Part(string Name, PartKind Kind, int Parent, Vector2 Pivot, Entry Sprite, Entry? Angry);

    public sealed record Pose(Motion Motion, Entry[] Steps, Entry[] Silhouettes);
}
