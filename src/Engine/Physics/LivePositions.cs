using System.Numerics;
using System.Runtime.Intrinsics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>
/// The ground positions of many objects, contiguous in memory and always current: each object reports its moves. For objects
/// without a parent only, and each can be in one list at a time.
/// </summary>
public sealed class LivePositions
{
    private SceneObject[] _objects = new SceneObject[64];
    private float[] _x = new float[64 + CellGrid.BatchSize];
    private float[] _z = new float[64 + CellGrid.BatchSize];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>Objects are numbered from 0 as they are added.</summary>
    public void Add(SceneObject followed)
    {
        if (Count == _objects.Length)
        {
            Array.Resize(ref _objects, Count * 2);
            Array.Resize(ref _x, Count * 2 + CellGrid.BatchSize);
            Array.Resize(ref _z, Count * 2 + CellGrid.BatchSize);
        }
        _objects[Count] = followed;
        followed.ReportTo(this, Count);
        UpdatePosition(followed, Count++, followed.Position);
    }

    /// <summary>The offsets to a position from eight objects, starting with that number.</summary>
    public (Vector256<float> X, Vector256<float> Z) OffsetsTo(Vector3 point, int first) =>
        (Vector256.Create(point.X) - CellGrid.Load(_x, first), Vector256.Create(point.Z) - CellGrid.Load(_z, first));

    /// <summary>Objects no longer in the list keep reporting, but by then their number is another's.</summary>
    internal void UpdatePosition(SceneObject followed, int number, Vector3 position)
    {
        if (_objects[number] == followed)
            (_x[number], _z[number]) = (position.X, position.Z);
    }
}
