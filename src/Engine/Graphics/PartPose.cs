using System.Numerics;

namespace Engine.Graphics;

/// <summary>How far a part is from its place at rest: degrees clockwise, canvas units, and what is added to its width and height.</summary>
public readonly record struct PartPose(float Turn = 0, float X = 0, float Y = 0, float Wider = 0, float Higher = 0)
{
    public static PartPose operator *(PartPose pose, float factor) =>
        new(pose.Turn * factor, pose.X * factor, pose.Y * factor, pose.Wider * factor, pose.Higher * factor);

    public static PartPose operator +(PartPose a, PartPose b) =>
        new(a.Turn + b.Turn, a.X + b.X, a.Y + b.Y, a.Wider + b.Wider, a.Higher + b.Higher);

    /// <summary>The pose as a matrix around a pivot. Distances are for a canvas of 256, scaled by <paramref name="scale"/>.</summary>
    public Matrix3x2 Around(Vector2 pivot, float scale) =>
        Matrix3x2.CreateTranslation(-pivot)
        * Matrix3x2.CreateScale(1 + Wider, 1 + Higher)
        * Matrix3x2.CreateRotation(Turn * (MathF.PI / 180))
        * Matrix3x2.CreateTranslation(pivot + new Vector2(X, Y) * scale);
}
