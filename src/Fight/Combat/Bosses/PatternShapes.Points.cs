namespace Quorvane.Combat;

public static partial class PatternShapes
{
    private const float MinSpacing = 0.1f;
    private const float MinSectorAngle = 5;

    /// <summary>Tolerance, so that rounding can't drop the point on the edge.</summary>
    private const float Tolerance = 0.0001f;

    /// <summary>One point per direction, all at the same distance.</summary>
    public static List<Vector3> PointsAround(Vector3 center, List<Vector3> directions, float distance) =>
        directions.ConvertAll(direction => center + direction * distance);

    public static List<Vector3> PointsCircle(Vector3 center, float radius, float spacing, float startAngleDeg)
    {
        radius = Math.Max(0.1f, radius);
        var count = Math.Max(MinRingCount, (int)Math.Round(radius * MathF.Tau / Math.Max(MinSpacing, spacing)));
        var points = new List<Vector3>(count);
        for (var i = 0; i < count; i++)
            points.Add(center + radius * Flat.Direction(i * 360f / count + startAngleDeg));
        return points;
    }

    /// <summary>Concentric circles, from the inside out.</summary>
    public static List<Vector3> PointsDonut(Vector3 center, float innerRadius, float outerRadius, float spacing)
    {
        spacing = Math.Max(MinSpacing, spacing);
        var radius = Math.Max(spacing / 2, innerRadius);
        var edge = Math.Max(outerRadius, radius + spacing / 2) + Tolerance;
        var points = new List<Vector3>();
        for (; radius <= edge; radius += spacing)
            points.AddRange(PointsCircle(center, radius, spacing, 0));
        return points;
    }

    public static List<Vector3> PointsCross(Vector3 center, Vector3 baseDir, float halfSize, float spacing) =>
        ArmPoints(center, baseDir, halfSize, spacing, 0);

    public static List<Vector3> PointsX(Vector3 center, Vector3 baseDir, float halfSize, float spacing) =>
        ArmPoints(center, baseDir, halfSize, spacing, 45);

    public static List<Vector3> PointsSquareOutline(Vector3 center, float halfSize, float spacing)
    {
        spacing = Math.Max(MinSpacing, spacing);
        halfSize = Math.Max(spacing, halfSize);
        var points = new List<Vector3>();
        // Each edge's last corner belongs to the next one.
        for (var yaw = 0; yaw < 360; yaw += 90)
        {
            for (var offset = -halfSize; offset < halfSize; offset += spacing)
                points.Add(center + Flat.Rotate(new Vector3(offset, 0, halfSize), yaw));
        }
        return points;
    }

    /// <summary>A slice of a disc in arcs, from the inside out.</summary>
    public static List<Vector3> PointsArcSector(Vector3 center, Vector3 baseDir, float radius, float angleDeg, float spacing)
    {
        angleDeg = Math.Max(MinSectorAngle, angleDeg);
        spacing = Math.Max(MinSpacing, spacing);
        radius = Math.Max(spacing, radius);
        var arcs = Math.Max(1, (int)Math.Round(radius / spacing));
        var points = new List<Vector3>();
        for (var arc = 1; arc <= arcs; arc++)
        {
            var arcRadius = radius * arc / arcs;
            foreach (var direction in DirsFan(baseDir, (int)Math.Round(angleDeg * (MathF.PI / 180) * arcRadius / spacing), angleDeg))
                points.Add(center + arcRadius * direction);
        }
        return points;
    }

    /// <summary>Uniformly random, as many as the disc has room for.</summary>
    public static List<Vector3> PointsRandomInCircle(Vector3 center, float radius, float spacing)
    {
        spacing = Math.Max(MinSpacing, spacing);
        radius = Math.Max(spacing, radius);
        var random = Session.Current.World.Random;
        var count = Math.Max(1, (int)Math.Round(MathF.PI * radius * radius / (spacing * spacing)));
        var points = new List<Vector3>(count);
        for (var i = 0; i < count; i++)
            points.Add(center + radius * MathF.Sqrt(random.NextFloat()) * Flat.Direction(random.Range(0f, 360)));
        return points;
    }

    /// <summary>From the center outwards, with equal spacing along the arm and between its turns.</summary>
    public static List<Vector3> PointsSpiralOutward(Vector3 center, float maxRadius, float spacing, bool clockwise, float startAngleDeg)
    {
        spacing = Math.Max(MinSpacing, spacing);
        maxRadius = Math.Max(spacing, maxRadius);
        var points = new List<Vector3>();
        var angle = 0f;
        for (var radius = 0f; radius <= maxRadius; radius = spacing / MathF.Tau * angle)
        {
            // Angles run from +x towards +z here, unlike in the other shapes.
            var (sin, cos) = MathF.SinCos(startAngleDeg * (MathF.PI / 180) + (clockwise ? -angle : angle));
            points.Add(center + radius * new Vector3(cos, 0, sin));
            angle += spacing / Math.Max(spacing / 2, radius);
        }
        return points;
    }

    /// <summary>Circles that grow, one group for each wave.</summary>
    public static List<List<Vector3>> PointGroupsExpandingRings(Vector3 center, float maxRadius, int waveCount, float spacing)
    {
        waveCount = Math.Max(1, waveCount);
        var groups = new List<List<Vector3>>(waveCount);
        for (var wave = 1; wave <= waveCount; wave++)
            groups.Add(PointsCircle(center, Math.Max(0.1f, maxRadius) * wave / waveCount, spacing, 0));
        return groups;
    }

    /// <summary>The center and four arms, growing outwards.</summary>
    private static List<Vector3> ArmPoints(Vector3 center, Vector3 baseDir, float halfSize, float spacing, float rotateDeg)
    {
        spacing = Math.Max(MinSpacing, spacing);
        halfSize = Math.Max(spacing, halfSize);
        var forward = Flat.Rotate(SafeDir(baseDir), rotateDeg);
        var right = Flat.Rotate(forward, 90);
        var points = new List<Vector3> { center };
        for (var distance = spacing; distance <= halfSize + Tolerance; distance += spacing)
            points.AddRange([center + forward * distance, center - forward * distance, center + right * distance, center - right * distance]);
        return points;
    }
}
