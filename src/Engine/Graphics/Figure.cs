using System.Numerics;

namespace Engine.Graphics;

/// <summary>A fighter's drawing, cut into parts from back to front, with the poses that were baked for the crowd.</summary>
public sealed class Figure(string name, Vector2 canvas, IReadOnlyList<FigurePart> parts)
{
    /// <summary>The length of one side of the canvas for which motions are written.</summary>
    public const float CommonCanvas = 256;

    /// <summary>No drawing has more parts than that.</summary>
    public const int MaxParts = 24;

    /// <summary>Where fighters stand on that canvas.</summary>
    public static readonly Vector2 CommonFeet = new(130, 236);

    public string Name { get; } = name;
    public Vector2 Canvas { get; } = canvas;
    public IReadOnlyList<FigurePart> Parts { get; } = parts;

    /// <summary>What it throws on the ground; a ghost may have none.</summary>
    public Sprite? Shadow { get; } = parts.FirstOrDefault(part => part.Kind == PartKind.Shadow)?.Sprite;

    /// <summary>Where it stands, in its own canvas.</summary>
    public Vector2 Feet => CommonFeet * Unit;

    public float Unit => Canvas.X / CommonCanvas;

    /// <summary>How this fighter attacks: with a blow, a shot or a spell.</summary>
    public Motion Attack { get; init; } = Motion.Strike;

    /// <summary>One picture for each step of a motion, in equal times; none for motions that play in parts.</summary>
    public IReadOnlyDictionary<Motion, Sprite[]> Baked { get; init; } = new Dictionary<Motion, Sprite[]>();

    /// <summary>Where each part is at that moment of a motion, as a matrix on the drawing's canvas.</summary>
    public void Pose(Motion motion, float seconds, Span<Matrix3x2> places)
    {
        for (var i = 0; i < Parts.Count; i++)
        {
            var part = Parts[i];
            if (motion == Motion.Death)
            {
                places[i] = part.Kind == PartKind.Shadow
                    ? Matrix3x2.Identity
                    : Motions.Burst(seconds, part.Pivot / Unit, i).Around(part.Pivot, Unit);
                continue;
            }
            places[i] = Motions.Pose(motion, seconds, part.Kind).Around(part.Pivot, Unit);
            // A parent may be drawn later than its child, so the chain is followed here and not read from the list.
            for (var parent = part.Parent; parent >= 0; parent = Parts[parent].Parent)
                places[i] *= Motions.Pose(motion, seconds, Parts[parent].Kind).Around(Parts[parent].Pivot, Unit);
        }
    }
}

/// <param name="Parent">The index of the part that it follows; −1 for none.</param>
/// <param name="Sprite">Its pivot is the canvas's origin, so that it is drawn in place.</param>
/// <param name="Angry">The same part with red eyes, where it has eyes.</param>
public sealed record FigurePart(string Name, PartKind Kind, int Parent, Vector2 Pivot, Sprite Sprite, Sprite? Angry = null);
