using System.Numerics;

namespace Engine.Graphics;

/// <summary>How far a part is from its position at rest: degrees clockwise, canvas units, and what is added to its width and height.</summary>
public readonly record struct PartPose(float Rotation = 0, float X = 0, float Y = 0, float ExtraWidth = 0, float ExtraHeight = 0)
{
    public static PartPose operator *(PartPose pose, float factor) =>
        new(pose.Rotation * factor, pose.X * factor, pose.Y * factor, pose.ExtraWidth * factor, pose.ExtraHeight * factor);

    public static PartPose operator +(PartPose a, PartPose b) =>
        new(a.Rotation + b.Rotation, a.X + b.X, a.Y + b.Y, a.ExtraWidth + b.ExtraWidth, a.ExtraHeight + b.ExtraHeight);

    /// <summary>The pose as a matrix around a pivot. Distances are for a canvas of 256, scaled by <paramref name="scale"/>.</summary>
    public Matrix3x2 ToMatrix(Vector2 pivot, float scale) =>
        Matrix3x2.CreateTranslation(-pivot)
        * Matrix3x2.CreateScale(1 + ExtraWidth, 1 + ExtraHeight)
        * Matrix3x2.CreateRotation(Rotation * (MathF.PI / 180))
        * Matrix3x2.CreateTranslation(pivot + new Vector2(X, Y) * scale);
}
