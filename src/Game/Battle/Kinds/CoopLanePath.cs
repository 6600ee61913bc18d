using SkiaSharp;

namespace Quorvane.Battle;

/// <summary>The track on which monsters run round and round, and the ground inside it that the heroes hold.</summary>
public static class CoopLanePath
{
    private const float HalfWidth = 10;
    private const float HalfDepth = 15;

    /// <summary>From the middle of the track to the heroes' ground.</summary>
    private const float Verge = 1.8f;

    /// <summary>Its edge, its ground, and where it is most trodden.</summary>
    private static readonly (float HalfWidth, SKColor Colour, int Order)[] Bands =
    [
        (2.1f, new(0x6D, 0x5A, 0x4A), -92), (1.8f, new(0xC9, 0xA8, 0x7C), -91), (1.1f, new(0xD8, 0xBB, 0x90), -90),
    ];

    private static readonly Vector3 Extents = new(HalfWidth - Verge, 0, HalfDepth - Verge);

    /// <summary>The corners of the track, in the order in which monsters reach them; the first is where they come from.</summary>
    public static IReadOnlyList<Vector3> Corners { get; } =
        [new(-HalfWidth, 0, HalfDepth), new(HalfWidth, 0, HalfDepth), new(HalfWidth, 0, -HalfDepth), new(-HalfWidth, 0, -HalfDepth)];

    public static Vector3 AreaCenter => Vector3.Zero;

    /// <summary>Where a weapon reaches the first who come.</summary>
    public static Vector3 FirstStand { get; } = new(-HalfWidth / 2, 0, HalfDepth - 2.5f * Verge);

    /// <summary>Draws the track on the ground.</summary>
    public static SceneObject Create(World world)
    {
        var lane = world.Create("CoOpPathLane");
        foreach (var (halfWidth, colour, order) in Bands)
        {
            for (var side = 0; side < Corners.Count; side++)
            {
                var (from, to) = (Corners[side], Corners[(side + 1) % Corners.Count]);
                var beyond = Vector3.Normalize(to - from) * halfWidth;
                var band = new LineView { Width = 2 * halfWidth, Color = colour, Order = order };
                band.SetPoints(from - beyond, to + beyond);
                lane.Add(band);
            }
        }
        lane.IsActive = true;
        return lane;
    }

    /// <summary>The nearest place on the heroes' ground.</summary>
    public static Vector3 Clamp(Vector3 place) => Vector3.Clamp(place, -Extents, Extents) with { Y = place.Y };

    /// <summary>Whether nothing may stand there, because somebody runs or fights.</summary>
    public static bool Covers(Vector3 place) => MathF.Abs(place.X) < HalfWidth + 2 * Verge && MathF.Abs(place.Z) < HalfDepth + 2 * Verge;
}
