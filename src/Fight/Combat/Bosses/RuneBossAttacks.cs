using static Quorvane.Combat.BossPatternSystem;
using static Quorvane.Combat.PatternShapes;

namespace Quorvane.Combat;

/// <summary>
/// The rune dungeon boss's attacks and the level that unlocks each.
/// The level rises with battle time, not with defeats, and the attacks grow with it.
/// </summary>
internal static class RuneBossAttacks
{
    /// <summary>No boss uses RandomCone yet.</summary>
    public enum RangedKind
    {
        Fan = 0,
        Ring = 1,
        RingWithGaps = 2,
        RandomCone = 3,
        Spiral = 4,
        DoubleSpiral = 5,
        Sweep = 6,
        FlowerRings = 7,
    }

    /// <summary>No boss uses Donut, SquareOutline, ArcSector or RandomInCircle yet.</summary>
    public enum AreaKind
    {
        Circle = 0,
        Donut = 1,
        Cross = 2,
        X = 3,
        SquareOutline = 4,
        ArcSector = 5,
        RandomInCircle = 6,
        SpiralOutward = 7,
        ExpandingRings = 8,
    }

    public enum AreaOrigin
    {
        Target = 0,
        Caster = 1,
    }

    /// <summary>How far an area attack reaches.</summary>
    public enum AreaReach
    {
        /// <summary>A few cells, more at higher levels.</summary>
        Cells,

        /// <summary>To the hero.</summary>
        Target,

        /// <summary>Over the whole field.</summary>
        Field,
    }

    public static readonly RangedEntry[] RangedAttacks =
    [
        new(RangedKind.Fan, 0, Timing.Burst()),
        new(RangedKind.Ring, 0, Timing.Burst()),
        new(RangedKind.Sweep, 5, Timing.Sustained(2.5f, 0.15f)),
        new(RangedKind.RingWithGaps, 8, Timing.Burst()),
        new(RangedKind.Spiral, 8, Timing.Sustained(3, 0.15f)),
        new(RangedKind.FlowerRings, 15, Timing.Burst()),
        new(RangedKind.DoubleSpiral, 25, Timing.Sustained(3, 0.15f)),
    ];

    public static readonly AreaEntry[] AreaAttacks =
    [
        new(AreaKind.Circle, AreaOrigin.Caster, 5, Timing.Burst(), AreaReach.Target),
        new(AreaKind.X, AreaOrigin.Caster, 10, Timing.Sustained(2.5f, 0.06f), AreaReach.Field),
        new(AreaKind.ExpandingRings, AreaOrigin.Caster, 20, Timing.Sustained(0, 0.5f), AreaReach.Field),
        new(AreaKind.SpiralOutward, AreaOrigin.Caster, 15, Timing.Sustained(4, 0.05f), AreaReach.Cells),
        new(AreaKind.Cross, AreaOrigin.Target, 10, Timing.Sustained(2.5f, 0.06f), AreaReach.Field),
    ];

    public static List<Vector3> BuildRangedDirs(RangedKind kind, Vector3 dir, int level) => kind switch
    {
        RangedKind.Ring => DirsRing(dir, Math.Min(level + 4, 16), 0),
        RangedKind.RingWithGaps => DirsRingWithGaps(dir, Math.Min(level + 10, 22), 2, 2, Session.Current.World.Random.Range(0f, 360)),
        RangedKind.RandomCone => DirsRandomCone(dir, Math.Min(2 * level + 6, 28), 60, 0),
        RangedKind.Spiral => DirsSpiral(dir, Math.Min(2 * level + 16, 40), 20, false, true, 0),
        RangedKind.DoubleSpiral => DirsSpiral(dir, Math.Min(2 * level + 16, 40), 20, true, true, 0),
        RangedKind.Sweep => DirsSweep(dir, Math.Min(2 * level + 10, 34), 90),
        RangedKind.FlowerRings => DirsFlowerRings(dir, Math.Min(level + 10, 18), Math.Min(level / 2, 6) + 3, 30, true, 0),
        _ => DirsFan(dir, Math.Min(level + 3, 15), 90),
    };

    public static List<Vector3> BuildAreaPoints(AreaKind kind, Vector3 center, Vector3 dir, float radius, float spacing) => kind switch
    {
        AreaKind.Donut => PointsDonut(center, 0.4f * radius, radius, spacing),
        AreaKind.Cross => PointsCross(center, dir, radius, spacing),
        AreaKind.X => PointsX(center, dir, radius, spacing),
        AreaKind.SquareOutline => PointsSquareOutline(center, radius, spacing),
        AreaKind.ArcSector => PointsArcSector(center, dir, radius, 90, spacing),
        AreaKind.RandomInCircle => PointsRandomInCircle(center, radius, spacing),
        AreaKind.SpiralOutward => PointsSpiralOutward(center, radius, spacing, true, 0),
        _ => PointsCircle(center, radius, spacing, 0),
    };

    public sealed record RangedEntry(RangedKind Kind, int UnlockLevel, Timing Timing);

    public sealed record AreaEntry(AreaKind Kind, AreaOrigin Origin, int UnlockLevel, Timing Timing, AreaReach Reach);
}
