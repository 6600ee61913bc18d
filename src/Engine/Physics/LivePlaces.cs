using System.Numerics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>
/// The ground places of many objects side by side in memory, always up to date: each object reports where it goes.
/// It is for objects without a parent, and each stands in one such list at a time.
/// </summary>
public sealed class LivePlaces
{
    private SceneObject[] _objects = new SceneObject[64];
    private Vector2[] _places = new Vector2[64];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>Numbers them from 0 in the order of their adding.</summary>
    public void Add(SceneObject followed)
    {
        if (Count == _places.Length)
        {
            Array.Resize(ref _objects, Count * 2);
            Array.Resize(ref _places, Count * 2);
        }
        _objects[Count] = followed;
        followed.ReportTo(this, Count);
        Moved(followed, Count++, followed.Position);
    }

    /// <summary>The x and z of its place.</summary>
    public Vector2 this[int number] => _places[number];

    /// <summary>Those that are no longer in the list go on reporting; by then their number is another's.</summary>
    internal void Moved(SceneObject followed, int number, Vector3 place)
    {
        if (_objects[number] == followed)
            _places[number] = new Vector2(place.X, place.Z);
    }
}
