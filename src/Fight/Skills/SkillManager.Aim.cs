namespace Quorvane.Skills;

// Directions in which skills are fired: degrees from +z towards +x.
public sealed partial class SkillManager
{
    /// <summary>Not a real angle: the player points nowhere.</summary>
    public const float NoAngle = 1080;

    private const float AimRange = 2;

    /// <summary>Towards the target, or where the player aims when that is allowed.</summary>
    public static float CalculateBaseAngle(Vector3 startPos, Vector3 targetPos, bool isAimAvailable = false)
    {
        if (isAimAvailable && BattleContext.Current?.Player is { } hero && (hero.IsPressedJoystick || hero.AimedTarget.Exists()))
            return GetJoystickTouchPosAngle(startPos);
        return Flat.YawOf(targetPos - startPos);
    }

    public static float GetJoystickTouchPosAngle(Vector3 origin)
    {
        if (BattleContext.Current is not { Player: { } hero } battle)
            return NoAngle;
        if (hero.AimedTarget is { IsDestroyed: false } aimed)
            return Flat.YawOf(aimed.Object.Position - origin);
        if (battle.EnemyFinder.ResolveAimTarget(battle.Enemies, origin, hero.JoystickTouchPos, AimRange, EnemyFinder.SnapRadius) is not null)
            return battle.EnemyFinder.ResolveAimAngle(battle.Enemies, origin, hero.JoystickTouchPos, AimRange);
        var offset = hero.JoystickTouchPos - origin;
        return offset.LengthSquared() < 1e-10f ? NoAngle : Flat.YawOf(offset);
    }

    /// <summary>A fan around a direction; even counts lean to the negative side.</summary>
    public static float[] CalculateProjectileAngles(int count, float baseAngle, float angleStep)
    {
        var angles = new float[Math.Max(0, count)];
        for (var i = 0; i < angles.Length; i++)
            angles[i] = baseAngle + (i - count / 2) * angleStep;
        return angles;
    }
}
