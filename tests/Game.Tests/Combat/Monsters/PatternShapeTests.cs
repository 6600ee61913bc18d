namespace Quorvane.Tests.Combat.Monsters;

public sealed class PatternShapeTests
{
    /// <summary>Angles from +z towards +x; the base direction is +z.</summary>
    public static TheoryData<List<Vector3>, float[]> Directions => new()
    {
        { PatternShapes.Dirs_Fan(Vector3.UnitZ, 1, 90), [0] },
        { PatternShapes.Dirs_Fan(Vector3.UnitZ, 3, 90), [-45, 0, 45] },
        { PatternShapes.Dirs_Ring(Vector3.UnitY, 2, 0), [0, 120, -120] },
        { PatternShapes.Dirs_RingWithGaps(Vector3.UnitZ, 12, 2, 2, 0), [60, 90, 120, -120, -90, -60] },
        { PatternShapes.Dirs_RingWithGaps(Vector3.UnitZ, 4, 0, 0, 0), [60, 120, 180, -120, -60] },
        { PatternShapes.Dirs_Spiral(Vector3.UnitZ, 3, 20, true, true, 0), [0, 180, -20, 160, -40, 140] },
        { PatternShapes.Dirs_Sweep(Vector3.UnitZ, 1, 90), [-45, 45] },
        { PatternShapes.Dirs_FlowerRings(Vector3.UnitZ, 3, 2, 30, true, 0), [0, 120, -120, -30, 90, -150] },
    };

    [Theory]
    [MemberData(nameof(Directions))]
    public void DirectionsLieWhereTheyShould(List<Vector3> directions, float[] angles)
    {
        Assert.Equal(angles.Length, directions.Count);
        for (var i = 0; i < angles.Length; i++)
            Assert.Equal(0, Flat.AngleBetween(Flat.YawOf(directions[i]), angles[i]), 0.01f);
    }

    /// <summary>Distances from the centre, in order.</summary>
    public static TheoryData<List<Vector3>, float[]> Points => new()
    {
        { PatternShapes.Points_Circle(default, 0.05f, 1, 0), [0.1f, 0.1f, 0.1f] },
        { PatternShapes.Points_Donut(default, 0, 1, 1), [0.5f, 0.5f, 0.5f] },
        { PatternShapes.Points_Cross(default, Vector3.UnitX, 2, 1), [0, 1, 1, 1, 1, 2, 2, 2, 2] },
        { PatternShapes.Points_SquareOutline(default, 1, 1), [1.414f, 1, 1.414f, 1, 1.414f, 1, 1.414f, 1] },
        { PatternShapes.Points_ArcSector(default, Vector3.UnitZ, 1, 90, 1), [1, 1] },
        { PatternShapes.Points_SpiralOutward(default, 1, 1, false, 0), [0, 0.318f, 0.637f, 0.887f] },
    };

    [Theory]
    [MemberData(nameof(Points))]
    public void PointsKeepTheirDistance(List<Vector3> points, float[] distances) =>
        Assert.Equal(distances, points.ConvertAll(point => MathF.Round(point.Length(), 3)));

    [Fact]
    public void RingsGrowInWaves() =>
        Assert.Equal([2, 4, 6], PatternShapes.PointGroups_ExpandingRings(default, 6, 3, 2).ConvertAll(group => MathF.Round(group[0].Length())));
}
