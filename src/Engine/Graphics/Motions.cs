using System.Numerics;

namespace Engine.Graphics;

/// <summary>How fighters move: the same rules bake the poses of the crowd and move heroes and bosses part by part.</summary>
public static class Motions
{
    private const float WindUp = 0.1f;
    private const float Blow = 0.08f;
    private const float Draw = 0.08f;
    private static readonly Vector2 BurstMiddle = new(128, 150);

    /// <summary>Seconds per loop, or until the fighter rests again.</summary>
    public static float Length(Motion motion) => motion switch
    {
        Motion.Idle => 1.6f,
        Motion.Walk => 0.5f,
        Motion.Strike => 0.36f,
        Motion.Shoot => 0.28f,
        Motion.Cast => 0.3f,
        _ => 0.45f,
    };

    public static bool IsLooping(Motion motion) => motion is Motion.Idle or Motion.Walk;

    public static PartPose Pose(Motion motion, float seconds, PartKind part) => motion switch
    {
        Motion.Idle => Idle(part, MathF.Sin(seconds / Length(motion) * MathF.Tau)),
        Motion.Walk => Walk(part, seconds / Length(motion) * MathF.Tau),
        Motion.Strike => Strike(part, seconds),
        Motion.Shoot => Shot(part) * (seconds < Draw ? seconds / Draw : 1 - EaseOut((seconds - Draw) / (Length(motion) - Draw))),
        Motion.Cast => Cast(part, seconds / Length(motion)),
        _ => default,
    };

    /// <summary>A dying fighter's parts fly apart, each its own way.</summary>
    public static PartPose Burst(float seconds, Vector2 pivot, int index)
    {
        var way = pivot - BurstMiddle;
        var angle = way.LengthSquared() < 1 ? index * 2.4f : MathF.Atan2(way.Y, way.X);
        var speed = 160 + index * 67 % 160;
        return new PartPose(
            360 * seconds * (index % 2 == 0 ? 1 : -1),
            MathF.Cos(angle) * speed * seconds,
            (MathF.Sin(angle) * speed - 260) * seconds + 700 * seconds * seconds);
    }

    private static PartPose Idle(PartKind part, float swing) => part switch
    {
        PartKind.Body => new PartPose(Higher: 0.015f + 0.015f * swing),
        PartKind.Head => new PartPose(2 * swing),
        PartKind.Cape => new PartPose(4 * swing),
        _ => default,
    };

    private static PartPose Walk(PartKind part, float angle) => part switch
    {
        PartKind.LegFront => new PartPose(24 * MathF.Sin(angle)),
        PartKind.LegBack => new PartPose(-24 * MathF.Sin(angle)),
        PartKind.ArmFront => new PartPose(-14 * MathF.Sin(angle)),
        PartKind.ArmBack => new PartPose(14 * MathF.Sin(angle)),
        PartKind.Body => new PartPose(-2 * MathF.Sin(angle), 0, -5 * MathF.Abs(MathF.Sin(angle))),
        PartKind.Head => new PartPose(3 * MathF.Sin(angle - 0.6f)),
        PartKind.Cape => new PartPose(6 * MathF.Sin(angle - 0.6f)),
        _ => default,
    };

    private static PartPose Strike(PartKind part, float seconds)
    {
        if (seconds < WindUp)
            return Raised(part) * EaseOut(seconds / WindUp);
        var blow = (seconds - WindUp) / Blow;
        return blow < 1
            ? Raised(part) * (1 - blow) + Struck(part) * blow
            : Struck(part) * (1 - EaseOut((seconds - WindUp - Blow) / (Length(Motion.Strike) - WindUp - Blow)));
    }

    private static PartPose Raised(PartKind part) => part switch
    {
        PartKind.Body => new PartPose(8),
        PartKind.Head => new PartPose(-4),
        PartKind.ArmFront => new PartPose(35),
        PartKind.ArmBack => new PartPose(-10),
        _ => default,
    };

    private static PartPose Struck(PartKind part) => part switch
    {
        PartKind.Body => new PartPose(-12, -18),
        PartKind.Head => new PartPose(6),
        PartKind.ArmFront => new PartPose(-135),
        PartKind.ArmBack => new PartPose(30),
        PartKind.LegFront => new PartPose(14),
        PartKind.Cape => new PartPose(-10),
        _ => default,
    };

    private static PartPose Shot(PartKind part) => part switch
    {
        PartKind.Body => new PartPose(6, 6),
        PartKind.Head => new PartPose(-4),
        PartKind.ArmFront => new PartPose(0, 12),
        PartKind.ArmBack => new PartPose(0, -8),
        PartKind.Cape => new PartPose(8),
        _ => default,
    };

    private static PartPose Cast(PartKind part, float share)
    {
        var squash = MathF.Sin(Math.Min(1, share * 2.5f) * MathF.PI);
        var raise = MathF.Sin(Math.Clamp((share - 0.3f) / 0.7f, 0, 1) * MathF.PI);
        return part switch
        {
            PartKind.Body => new PartPose(Wider: 0.04f * squash, Higher: -0.06f * squash),
            PartKind.ArmFront => new PartPose(-30 * raise),
            PartKind.Head => new PartPose(-6 * raise),
            _ => default,
        };
    }

    private static float EaseOut(float share)
    {
        var left = 1 - Math.Clamp(share, 0, 1);
        return 1 - left * left * left;
    }
}
