using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>
/// The ground places of many objects side by side in memory, always up to date: each object reports where it goes.
/// It is for objects without a parent, and each stands in one such list at a time.
/// </summary>
public sealed class LivePlaces
{
    private SceneObject[] _objects = new SceneObject[64];
    private float[] _x = new float[64 + CellGrid.BatchSize];
    private float[] _z = new float[64 + CellGrid.BatchSize];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>Numbers them from 0 in the order of their adding.</summary>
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
        Moved(followed, Count++, followed.Position);
    }

    /// <summary>The way to a place from eight others, the first of which has that number.</summary>
    public (Vector256<float> X, Vector256<float> Z) OffsetsTo(Vector3 place, int first) =>
        (Vector256.Create(place.X) - Load(_x, first), Vector256.Create(place.Z) - Load(_z, first));

    /// <summary>Those that are no longer in the list go on reporting; by then their number is another's.</summary>
    internal void Moved(SceneObject followed, int number, Vector3 place)
    {
        if (_objects[number] == followed)
            (_x[number], _z[number]) = (place.X, place.Z);
    }

    private static Vector256<float> Load(float[] parts, int first) =>
        Vector256.LoadUnsafe(ref MemoryMarshal.GetArrayDataReference(parts), (nuint)first);
}
