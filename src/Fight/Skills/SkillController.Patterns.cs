namespace Quorvane.Skills;

// The patterns in which a cast's objects appear. Each stops when the owner can no longer act.
public abstract partial class SkillController
{
    private const float DefaultAngleStep = 30;

    private IEnumerator<Wait> Fire(PreparedCast cast, Character? mainTarget, List<Character> targets)
    {
        switch (cast.Parameters.TargetFind)
        {
            case TargetFindType.None or TargetFindType.BaseOnCenter:
                CreateSkillObject(cast.CreateShot(cast.StartPos));
                return NoSteps();
            case TargetFindType.Single_Straight or TargetFindType.Single_Spread or TargetFindType.Single_Radial:
                return FireFromMuzzles(cast, mainTarget, GetMuzzles(cast));
            case TargetFindType.Single_Rapid or TargetFindType.Single_Rapid_Nonetarget:
                StartRoutine(RapidFire(cast, mainTarget, cast.VolleyCount * cast.CountPerVolley));
                return NoSteps();
            case TargetFindType.Multi or TargetFindType.FindWeakness:
                return FireAtEach(cast, targets);
            case TargetFindType.Random or TargetFindType.Random_MinRadius:
                return FireAround(cast, targets);
            default:
                return NoSteps();
        }
    }

    private static IEnumerator<Wait> NoSteps()
    {
        yield break;
    }

    private (Vector3 Position, float Angle)[] GetMuzzles(PreparedCast cast)
    {
        var angle = SkillManager.CalculateBaseAngle(cast.StartPos, cast.AimPoint, IsAimAvailable());
        if (cast.Parameters.TargetFind == TargetFindType.Single_Straight)
            return Array.ConvertAll(BuildPositions(cast.StartPos, angle, cast.CountPerVolley, SkillData.Size[0]), position => (position, angle));
        var angleStep = cast.Parameters.TargetFind == TargetFindType.Single_Radial ? 360f / cast.CountPerVolley
            : cast.Parameters.AngleOffset == 0 ? DefaultAngleStep : cast.Parameters.AngleOffset;
        return Array.ConvertAll(SkillManager.CalculateProjectileAngles(cast.CountPerVolley, angle, angleStep), muzzleAngle => (cast.StartPos, muzzleAngle));
    }

    private IEnumerator<Wait> FireFromMuzzles(PreparedCast cast, Character? mainTarget, (Vector3 Position, float Angle)[] muzzles)
    {
        for (var i = 0; i < cast.VolleyCount; i++)
        {
            mainTarget = GetMainTarget(mainTarget);
            foreach (var (position, angle) in muzzles)
            {
                if (CheckOwnerInability(Owner))
                    yield break;
                CreateSkillObject(cast.CreateShot(position, mainTarget, angle));
                if (cast.FireRate > 0)
                    yield return Wait.Seconds(cast.FireRate);
            }
            yield return Wait.Seconds(cast.Pause);
        }
    }

    /// <summary>A quick stream from one point. The player may steer it, unless it starts where he aims and flies on from there.</summary>
    private IEnumerator<Wait> RapidFire(PreparedCast cast, Character? target, int count)
    {
        var pause = Math.Min(0.1f, SkillData.GetSkillCooltime(Level, Owner) * 0.5f / count);
        var isSteerable = cast.Parameters.TargetFind == TargetFindType.Single_Rapid;
        var angle = LatestAttackDir;
        if (target is not null && Vector3.DistanceSquared(target.Object.Position, cast.StartPos) >= 0.0001f)
            angle = AngleOrFallback(SkillManager.CalculateBaseAngle(cast.StartPos, target.Object.Position, IsAimAvailable()), angle);
        for (var i = 0; i < count && !CheckOwnerInability(Owner); i++)
        {
            if (isSteerable && IsSteeredByPlayer)
                angle = AngleOrFallback(SkillManager.GetJoystickTouchPosAngle(cast.StartPos), angle);
            CreateSkillObject(cast.CreateShot(cast.StartPos, target, angle) with { IsSkillEffectActivate = true });
            yield return Wait.Seconds(pause);
        }
    }

    private static float AngleOrFallback(float angle, float fallback) => angle == SkillManager.NoAngle ? fallback : angle;

    /// <summary>One object per target, starting with the one that the player aims at.</summary>
    private IEnumerator<Wait> FireAtEach(PreparedCast cast, List<Character> targets)
    {
        for (var i = 0; i < cast.VolleyCount; i++)
        {
            if (AimedTarget is { } aimed)
            {
                if (!targets.Remove(aimed) && targets.Count >= cast.CountPerVolley)
                    targets.RemoveAt(targets.Count - 1);
                targets.Insert(0, aimed);
            }
            for (int j = 0, count = Math.Max(targets.Count, cast.CountPerVolley); j < count; j++)
            {
                if (CheckOwnerInability(Owner))
                    yield break;
                var target = j < targets.Count ? targets[j] : null;
                var startPos = SkillData.Speed <= 0 ? Object.Position : cast.StartPos;
                CreateSkillObject(cast.CreateShot(startPos, target, AngleTo(target, startPos, j == 0 && IsAimAvailable())));
                if (cast.FireRate > 0)
                    yield return Wait.Seconds(cast.FireRate);
            }
            yield return Wait.Seconds(cast.Pause);
        }
    }

    private float AngleTo(Character? target, Vector3 startPos, bool isAimAvailable)
    {
        if (target.Exists())
            return SkillManager.CalculateBaseAngle(startPos, target.Object.Position, isAimAvailable);
        return isAimAvailable && IsSteeredByPlayer ? SkillManager.GetJoystickTouchPosAngle(startPos) : World.Random.Range(0f, 360f);
    }

    /// <summary>Objects that appear where the targets stand, or anywhere around.</summary>
    private IEnumerator<Wait> FireAround(PreparedCast cast, List<Character> targets)
    {
        var keepsDistance = cast.Parameters.TargetFind == TargetFindType.Random_MinRadius;
        var minRadius = keepsDistance ? GetSkillSize(0).X * 0.5f : 0;
        for (var i = 0; i < cast.VolleyCount; i++)
        {
            for (int j = 0, count = Math.Max(targets.Count, cast.CountPerVolley); j < count; j++)
            {
                if (CheckOwnerInability(Owner))
                    yield break;
                var aimPosition = j == 0 ? GetAimPosition() : null;
                var target = (aimPosition is { } point ? FindEnemyAt(point) : null) ?? (j < targets.Count ? targets[j] : AimedTarget);
                var position = aimPosition
                    ?? (target.Exists() ? target.Object.Position : GetRandomRangePositionMinRadius(minRadius, GetSkillRange()));
                CreateSkillObject(cast.CreateShot(keepsDistance ? ApplyMinRadius(position, minRadius) : position, target));
                if (cast.FireRate > 0)
                    yield return Wait.Seconds(cast.FireRate);
            }
            yield return Wait.Seconds(cast.Pause);
        }
    }

    /// <summary>Where the player aims, clamped to the skill's range.</summary>
    private Vector3? GetAimPosition()
    {
        if (!IsSteeredByPlayer)
            return null;
        var aimPosition = AimedTarget?.Object.Position ?? ((Player)Owner).JoystickTouchPos;
        return EnemyFinder.ClampAimPosition(Owner.Object.Position, aimPosition, GetSkillRange());
    }

    /// <summary>The enemy that the player means by a position: the chosen target if it is near there, else the nearest one.</summary>
    private Character? FindEnemyAt(Vector3 position) =>
        AimedTarget is { } chosen && Flat.Distance(chosen.Position, position) < EnemyFinder.SnapRadius
            ? chosen
            : Battle?.EnemyFinder.ResolveAimTarget(Owner.Opponents, Owner.Position, position, GetSkillRange(), EnemyFinder.SnapRadius);
}
