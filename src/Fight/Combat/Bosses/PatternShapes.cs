namespace Quorvane.Combat;

/// <summary>Shapes of boss attacks on the ground: directions for shots, points for areas. Returns new lists, empty only for a ring full of gaps.</summary>
public static partial class PatternShapes
{
    private const int MinRingCount = 3;
    private const int MinGappedRingCount = 6;

    /// <summary>The horizontal unit vector, or world forward if there is none.</summary>
    public static Vector3 SafeDir(Vector3 dir)
    {
        dir = Flat.OnGround(dir);
        return dir.LengthSquared() < 0.0001f ? Vector3.UnitZ : Vector3.Normalize(dir);
    }

    /// <summary>Evenly spread across an angle.</summary>
    public static List<Vector3> DirsFan(Vector3 baseDir, int count, float angleDeg) =>
        count <= 1 ? [SafeDir(baseDir)] : BuildDirections(baseDir, count, i => angleDeg * ((float)i / (count - 1) - 0.5f));

    public static List<Vector3> DirsRing(Vector3 baseDir, int count, float startAngleDeg)
    {
        count = Math.Max(MinRingCount, count);
        return BuildDirections(baseDir, count, i => i * 360f / count + startAngleDeg);
    }

    /// <summary>A ring with evenly spaced gaps to slip through, each an odd number of directions wide.</summary>
    public static List<Vector3> DirsRingWithGaps(Vector3 baseDir, int count, int gapCount, int gapSize, float startAngleDeg)
    {
        count = Math.Max(MinGappedRingCount, count);
        gapCount = Math.Max(1, gapCount);
        var halfGap = gapSize < 1 ? 0 : Math.Min(gapSize, count - 1) / 2;
        var directions = new List<Vector3>(count);
        for (var i = 0; i < count; i++)
        {
            if (!IsInGap(i))
                directions.Add(Flat.Rotate(SafeDir(baseDir), i * 360f / count + startAngleDeg));
        }
        return directions;

        bool IsInGap(int index)
        {
            for (var gap = 0; gap < gapCount; gap++)
            {
                var distance = Math.Abs(index - (int)Math.Round((float)count / gapCount * gap));
                if (Math.Min(distance, count - distance) <= halfGap)
                    return true;
            }
            return false;
        }
    }

    /// <summary>Random within an angle, repeatable for any seed other than 0.</summary>
    public static List<Vector3> DirsRandomCone(Vector3 baseDir, int count, float angleDeg, int seed)
    {
        var random = seed == 0 ? Session.Current.World.Random : new RandomSource(seed);
        var halfAngle = Math.Max(0, angleDeg) / 2;
        return BuildDirections(baseDir, Math.Max(1, count), _ => random.Range(-halfAngle, halfAngle));
    }

    /// <summary>One arm that keeps turning; a double spiral has a second one opposite.</summary>
    public static List<Vector3> DirsSpiral(
        Vector3 baseDir, int steps, float anglePerStepDeg, bool doubleSpiral, bool clockwise, float startAngleDeg)
    {
        var angleStep = Math.Max(0.01f, anglePerStepDeg) * (clockwise ? -1 : 1);
        steps = Math.Max(1, steps);
        return doubleSpiral
            ? BuildDirections(baseDir, steps * 2, i => startAngleDeg + i / 2 * angleStep + i % 2 * 180)
            : BuildDirections(baseDir, steps, i => startAngleDeg + i * angleStep);
    }

    /// <summary>Like a fan, but always includes both edges.</summary>
    public static List<Vector3> DirsSweep(Vector3 baseDir, int steps, float sweepAngleDeg) =>
        DirsFan(baseDir, Math.Max(2, steps), Math.Max(0, sweepAngleDeg));

    /// <summary>Rings one after the other, each turned a little further.</summary>
    public static List<Vector3> DirsFlowerRings(
        Vector3 baseDir, int bulletsPerRing, int ringCount, float rotatePerRingDeg, bool clockwise, float startAngleDeg)
    {
        var directions = new List<Vector3>();
        for (var ring = 0; ring < Math.Max(1, ringCount); ring++)
            directions.AddRange(DirsRing(baseDir, bulletsPerRing, ring * (clockwise ? -rotatePerRingDeg : rotatePerRingDeg) + startAngleDeg));
        return directions;
    }

    private static List<Vector3> BuildDirections(Vector3 baseDir, int count, Func<int, float> angle)
    {
        var forward = SafeDir(baseDir);
        var directions = new List<Vector3>(count);
        for (var i = 0; i < count; i++)
            directions.Add(Flat.Rotate(forward, angle(i)));
        return directions;
    }
}
