using System.Numerics;

namespace Engine.Graphics;

/// <summary>How fighters move: the same rules bake the poses of the crowd and move heroes and bosses part by part.</summary>
public static class Motions
{
    private const float WindUpTime = 0.1f;
    private const float BlowTime = 0.08f;
    private const float DrawTime = 0.08f;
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
        Motion.Shoot => Shot(part) * (seconds < DrawTime ? seconds / DrawTime : 1 - EaseOut((seconds - DrawTime) / (Length(motion) - DrawTime))),
        Motion.Cast => Cast(part, seconds / Length(motion)),
        _ => default,
    };

    /// <summary>A dying fighter's parts fly apart, each its own way.</summary>
    public static PartPose Burst(float seconds, Vector2 pivot, int partIndex)
    {
        var offset = pivot - BurstMiddle;
        var angle = offset.LengthSquared() < 1 ? partIndex * 2.4f : MathF.Atan2(offset.Y, offset.X);
        var speed = 160 + partIndex * 67 % 160;
        return new PartPose(
            360 * seconds * (partIndex % 2 == 0 ? 1 : -1),
            MathF.Cos(angle) * speed * seconds,
            (MathF.Sin(angle) * speed - 260) * seconds + 700 * seconds * seconds);
    }

    private static PartPose Idle(PartKind part, float swing) => part switch
    {
        PartKind.Body => new PartPose(ExtraHeight: 0.015f + 0.015f * swing),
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
        if (seconds < WindUpTime)
            return Raised(part) * EaseOut(seconds / WindUpTime);
        var blowProgress = (seconds - WindUpTime) / BlowTime;
        return blowProgress < 1
            ? Raised(part) * (1 - blowProgress) + Struck(part) * blowProgress
            : Struck(part) * (1 - EaseOut((seconds - WindUpTime - BlowTime) / (Length(Motion.Strike) - WindUpTime - BlowTime)));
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

    private static PartPose Cast(PartKind part, float progress)
    {
        var squash = MathF.Sin(Math.Min(1, progress * 2.5f) * MathF.PI);
        var raise = MathF.Sin(Math.Clamp((progress - 0.3f) / 0.7f, 0, 1) * MathF.PI);
        return part switch
        {
            PartKind.Body => new PartPose(ExtraWidth: 0.04f * squash, ExtraHeight: -0.06f * squash),
            PartKind.ArmFront => new PartPose(-30 * raise),
            PartKind.Head => new PartPose(-6 * raise),
            _ => default,
        };
    }

    private static float EaseOut(float progress)
    {
        var remaining = 1 - Math.Clamp(progress, 0, 1);
        return 1 - remaining * remaining * remaining;
    }
}
