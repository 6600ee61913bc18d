using SkiaSharp;

namespace Quorvane.Battle;

/// <summary>The track on which monsters run round and round, and the ground inside it that the heroes hold.</summary>
public static class CoopLanePath
{
    private const float HalfWidth = 10;
    private const float HalfDepth = 15;

    /// <summary>From the middle of the track to the heroes' ground.</summary>
    private const float TrackHalfWidth = 1.8f;

    /// <summary>As drawn; monsters run through the sharp corners.</summary>
    private const float CornerRadius = 3.6f;

    private const int CornerSteps = 8;

    /// <summary>From outside in: snow, edge, ground, and the most trodden part.</summary>
    private static readonly (float HalfWidth, SKColor Color)[] Bands =
    [
        (2.3f, new(0xD9, 0xE8, 0xEF)), (2, new(0x6E, 0x66, 0x66)), (1.8f, new(0xA8, 0x98, 0x86)), (1, new(0xB6, 0xA7, 0x94)),
    ];

    private static readonly Vector3 GroundExtents = new(HalfWidth - TrackHalfWidth, 0, HalfDepth - TrackHalfWidth);

    /// <summary>The corners of the track in running order; monsters spawn at the first.</summary>
    public static IReadOnlyList<Vector3> Corners { get; } =
        [new(-HalfWidth, 0, HalfDepth), new(HalfWidth, 0, HalfDepth), new(HalfWidth, 0, -HalfDepth), new(-HalfWidth, 0, -HalfDepth)];

    public static Vector3 AreaCenter => Vector3.Zero;

    /// <summary>Within reach of the first monsters.</summary>
    public static Vector3 HeroStartPosition { get; } = new(-HalfWidth / 2, 0, HalfDepth - 2.5f * TrackHalfWidth);

    /// <summary>Draws the track on the ground.</summary>
    public static SceneObject Create(World world)
    {
        var lane = world.Create("CoOpPathLane");
        for (var i = 0; i < Bands.Length; i++)
        {
            var band = new LineView { Width = 2 * Bands[i].HalfWidth, Color = Bands[i].Color, Order = i - 95 };
            band.SetPoints(CreateOutline());
            lane.Add(band);
        }
        lane.IsActive = true;
        return lane;
    }

    /// <summary>The track as a closed line, with rounded corners.</summary>
    private static Vector3[] CreateOutline()
    {
        var points = new List<Vector3>();
        for (var corner = 0; corner < Corners.Count; corner++)
        {
            var arcCenter = Corners[corner] - CornerRadius * new Vector3(MathF.Sign(Corners[corner].X), 0, MathF.Sign(Corners[corner].Z));
            for (var step = 0; step <= CornerSteps; step++)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI / 2 * (2 - corner - (float)step / CornerSteps));
                points.Add(arcCenter + CornerRadius * new Vector3(cos, 0, sin));
            }
        }
        return [.. points, points[0]];
    }

    /// <summary>The nearest position on the heroes' ground.</summary>
    public static Vector3 Clamp(Vector3 position) => Vector3.Clamp(position, -GroundExtents, GroundExtents) with { Y = position.Y };

    /// <summary>Whether scenery there would be in the way of a fight.</summary>
    public static bool Covers(Vector3 position) =>
        MathF.Abs(position.X) < HalfWidth + 2 * TrackHalfWidth && MathF.Abs(position.Z) < HalfDepth + 2 * TrackHalfWidth;
}
