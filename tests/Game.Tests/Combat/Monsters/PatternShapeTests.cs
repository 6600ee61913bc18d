namespace Quorvane.Tests.Combat.Monsters;

public sealed class PatternShapeTests
{
    /// <summary>Angles from +z towards +x; the base direction is +z.</summary>
    public static TheoryData<List<Vector3>, float[]> Directions => new()
    {
        { PatternShapes.DirsFan(Vector3.UnitZ, 1, 90), [0] },
        { PatternShapes.DirsFan(Vector3.UnitZ, 3, 90), [-45, 0, 45] },
        { PatternShapes.DirsRing(Vector3.UnitY, 2, 0), [0, 120, -120] },
        { PatternShapes.DirsRingWithGaps(Vector3.UnitZ, 12, 2, 2, 0), [60, 90, 120, -120, -90, -60] },
        { PatternShapes.DirsRingWithGaps(Vector3.UnitZ, 4, 0, 0, 0), [60, 120, 180, -120, -60] },
        { PatternShapes.DirsSpiral(Vector3.UnitZ, 3, 20, true, true, 0), [0, 180, -20, 160, -40, 140] },
        { PatternShapes.DirsSweep(Vector3.UnitZ, 1, 90), [-45, 45] },
        { PatternShapes.DirsFlowerRings(Vector3.UnitZ, 3, 2, 30, true, 0), [0, 120, -120, -30, 90, -150] },
    };

    [Theory]
    [MemberData(nameof(Directions))]
    public void Directions_lie_where_they_should(List<Vector3> directions, float[] angles)
    {
        Assert.Equal(angles.Length, directions.Count);
        for (var i = 0; i < angles.Length; i++)
            Assert.Equal(0, Flat.AngleBetween(Flat.YawOf(directions[i]), angles[i]), 0.01f);
    }

    /// <summary>Distances from the center, in order.</summary>
    public static TheoryData<List<Vector3>, float[]> Points => new()
    {
        { PatternShapes.PointsCircle(default, 0.05f, 1, 0), [0.1f, 0.1f, 0.1f] },
        { PatternShapes.PointsDonut(default, 0, 1, 1), [0.5f, 0.5f, 0.5f] },
        { PatternShapes.PointsCross(default, Vector3.UnitX, 2, 1), [0, 1, 1, 1, 1, 2, 2, 2, 2] },
        { PatternShapes.PointsSquareOutline(default, 1, 1), [1.414f, 1, 1.414f, 1, 1.414f, 1, 1.414f, 1] },
        { PatternShapes.PointsArcSector(default, Vector3.UnitZ, 1, 90, 1), [1, 1] },
        { PatternShapes.PointsSpiralOutward(default, 1, 1, false, 0), [0, 0.318f, 0.637f, 0.887f] },
    };

    [Theory]
    [MemberData(nameof(Points))]
    public void Points_keep_their_distance(List<Vector3> points, float[] distances) =>
        Assert.Equal(distances, points.ConvertAll(point => MathF.Round(point.Length(), 3)));

    [Fact]
    public void Rings_grow_in_waves() =>
        Assert.Equal([2, 4, 6], PatternShapes.PointGroupsExpandingRings(default, 6, 3, 2).ConvertAll(group => MathF.Round(group[0].Length())));
}
