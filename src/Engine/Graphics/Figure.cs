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

    /// <summary>Drawn on the ground; null for some ghosts.</summary>
    public Sprite? Shadow { get; } = parts.FirstOrDefault(part => part.Kind == PartKind.Shadow)?.Sprite;

    /// <summary>Where it stands on its own canvas.</summary>
    public Vector2 Feet => CommonFeet * Scale;

    public float Scale => Canvas.X / CommonCanvas;

    /// <summary>How this fighter attacks: with a blow, a shot or a spell.</summary>
    public Motion Attack { get; init; } = Motion.Strike;

    /// <summary>One sprite per step of a motion, evenly timed; none for motions drawn part by part.</summary>
    public IReadOnlyDictionary<Motion, Sprite[]> Baked { get; init; } = new Dictionary<Motion, Sprite[]>();

    /// <summary>Computes each part's matrix on the drawing's canvas at that moment of a motion.</summary>
    public void Pose(Motion motion, float seconds, Span<Matrix3x2> matrices)
    {
        for (var i = 0; i < Parts.Count; i++)
        {
            var part = Parts[i];
            if (motion == Motion.Death)
            {
                matrices[i] = part.Kind == PartKind.Shadow
                    ? Matrix3x2.Identity
                    : Motions.Burst(seconds, part.Pivot / Scale, i).ToMatrix(part.Pivot, Scale);
                continue;
            }
            matrices[i] = Motions.Pose(motion, seconds, part.Kind).ToMatrix(part.Pivot, Scale);
            // A parent may come after its child in the list, so its matrix may not be ready yet.
            for (var parent = part.Parent; parent >= 0; parent = Parts[parent].Parent)
                matrices[i] *= Motions.Pose(motion, seconds, Parts[parent].Kind).ToMatrix(Parts[parent].Pivot, Scale);
        }
    }
}

/// <param name="Parent">The index of the part that it follows; −1 for none.</param>
/// <param name="Sprite">Its pivot is the canvas's origin, so that it is drawn in place.</param>
/// <param name="RedEyed">The same part with red eyes, where it has eyes.</param>
public sealed record FigurePart(string Name, PartKind Kind, int Parent, Vector2 Pivot, Sprite Sprite, Sprite? RedEyed = null);
