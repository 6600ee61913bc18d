namespace Quorvane.Skills;

// The patterns in which a cast's objects appear. Each stops when the owner can no longer act.
public abstract partial class SkillController
{
    private const float DefaultFanStep = 30;

    private IEnumerator<Wait> Fire(SkillVolley volley, Character? mainTarget, List<Character> targets)
    {
        switch (volley.Cast.TargetFind)
        {
            case TargetFindType.None or TargetFindType.BaseOnCenter:
                CreateSkillObject(volley.Shot(volley.Start));
                return NoSteps();
            case TargetFindType.Single_Straight or TargetFindType.Single_Spread or TargetFindType.Single_Radial:
                return FireFromMuzzles(volley, mainTarget, GetMuzzles(volley));
            case TargetFindType.Single_Rapid or TargetFindType.Single_Rapid_Nonetarget:
                StartRoutine(RapidFire(volley, mainTarget, volley.Volleys * volley.Count));
                return NoSteps();
            case TargetFindType.Multi or TargetFindType.FindWeakness:
                return FireAtEach(volley, targets);
            case TargetFindType.Random or TargetFindType.Random_MinRadius:
                return FireAround(volley, targets);
            default:
                return NoSteps();
        }
    }

    private static IEnumerator<Wait> NoSteps()
    {
        yield break;
    }

    private (Vector3 Position, float Angle)[] GetMuzzles(SkillVolley volley)
    {
        var angle = SkillManager.CalculateBaseAngle(volley.Start, volley.AimPoint, IsAimAvailable());
        if (volley.Cast.TargetFind == TargetFindType.Single_Straight)
            return Array.ConvertAll(BuildPositions(volley.Start, angle, volley.Count, SkillData.Size[0]), position => (position, angle));
        var angleStep = volley.Cast.TargetFind == TargetFindType.Single_Radial ? 360f / volley.Count
            : volley.Cast.AngleOffset == 0 ? DefaultFanStep : volley.Cast.AngleOffset;
        return Array.ConvertAll(SkillManager.CalculateProjectileAngles(volley.Count, angle, angleStep), muzzleAngle => (volley.Start, muzzleAngle));
    }

    private IEnumerator<Wait> FireFromMuzzles(SkillVolley volley, Character? mainTarget, (Vector3 Position, float Angle)[] muzzles)
    {
        for (var i = 0; i < volley.Volleys; i++)
        {
            mainTarget = GetMainTarget(mainTarget);
            foreach (var (position, angle) in muzzles)
            {
                if (CheckOwnerInability(Owner))
                    yield break;
                CreateSkillObject(volley.Shot(position, mainTarget, angle));
                if (volley.FireRate > 0)
                    yield return Wait.Seconds(volley.FireRate);
            }
            yield return Wait.Seconds(volley.Pause);
        }
    }

    /// <summary>A quick stream from one point, which the player may steer.</summary>
    private IEnumerator<Wait> RapidFire(SkillVolley volley, Character? target, int count)
    {
        var pause = Math.Min(0.1f, SkillData.GetSkillCooltime(Level, Owner) * 0.5f / count);
        var angle = LatestAttackDir;
        if (target is not null && Vector3.DistanceSquared(target.Object.Position, volley.Start) >= 0.0001f)
            angle = RealAngle(SkillManager.CalculateBaseAngle(volley.Start, target.Object.Position, IsAimAvailable()), angle);
        for (var i = 0; i < count && !CheckOwnerInability(Owner); i++)
        {
            if (IsPlayerAiming)
                angle = RealAngle(SkillManager.GetJoystickTouchPosAngle(volley.Start), angle);
            CreateSkillObject(volley.Shot(volley.Start, target, angle) with { IsSkillEffectActivate = true });
            yield return Wait.Seconds(pause);
        }
    }

    private static float RealAngle(float angle, float fallback) => angle == SkillManager.NoAngle ? fallback : angle;

    /// <summary>One object per target, starting with the one that the player aims at.</summary>
    private IEnumerator<Wait> FireAtEach(SkillVolley volley, List<Character> targets)
    {
        for (var i = 0; i < volley.Volleys; i++)
        {
            if (AimedTarget is { } aimed)
            {
                if (!targets.Remove(aimed) && targets.Count >= volley.Count)
                    targets.RemoveAt(targets.Count - 1);
                targets.Insert(0, aimed);
            }
            for (int j = 0, count = Math.Max(targets.Count, volley.Count); j < count; j++)
            {
                if (CheckOwnerInability(Owner))
                    yield break;
                var target = j < targets.Count ? targets[j] : null;
                var startPos = SkillData.Speed <= 0 ? Object.Position : volley.Start;
                CreateSkillObject(volley.Shot(startPos, target, AngleTo(target, startPos, j == 0 && IsAimAvailable())));
                if (volley.FireRate > 0)
                    yield return Wait.Seconds(volley.FireRate);
            }
            yield return Wait.Seconds(volley.Pause);
        }
    }

    private float AngleTo(Character? target, Vector3 startPos, bool isAimAvailable)
    {
        if (target.Exists())
            return SkillManager.CalculateBaseAngle(startPos, target.Object.Position, isAimAvailable);
        return isAimAvailable && IsPlayerAiming ? SkillManager.GetJoystickTouchPosAngle(startPos) : World.Random.Range(0f, 360f);
    }

    /// <summary>Objects that appear where the targets stand, or anywhere around.</summary>
    private IEnumerator<Wait> FireAround(SkillVolley volley, List<Character> targets)
    {
        var keepsDistance = volley.Cast.TargetFind == TargetFindType.Random_MinRadius;
        var minRadius = keepsDistance ? GetSkillSize(0).X * 0.5f : 0;
        for (var i = 0; i < volley.Volleys; i++)
        {
            for (int j = 0, count = Math.Max(targets.Count, volley.Count); j < count; j++)
            {
                if (CheckOwnerInability(Owner))
                    yield break;
                var aimPosition = j == 0 ? GetAimPosition() : null;
                var target = (aimPosition is { } point ? FindEnemyAt(point) : null) ?? (j < targets.Count ? targets[j] : AimedTarget);
                var position = aimPosition
                    ?? (target.Exists() ? target.Object.Position : GetRandomRangePositionMinRadius(minRadius, GetSkillRange()));
                CreateSkillObject(volley.Shot(keepsDistance ? ApplyMinRadius(position, minRadius) : position, target));
                if (volley.FireRate > 0)
                    yield return Wait.Seconds(volley.FireRate);
            }
            yield return Wait.Seconds(volley.Pause);
        }
    }

    /// <summary>Where the player aims, clamped to the skill's range.</summary>
    private Vector3? GetAimPosition()
    {
        if (!IsPlayerAiming)
            return null;
        var aimPosition = AimedTarget?.Object.Position ?? ((Player)Owner).JoystickTouchPos;
        return EnemyFinder.ClampAimPosition(Owner.Object.Position, aimPosition, GetSkillRange());
    }

    /// <summary>The enemy that the player means by a place: the chosen target if it is near there, else the nearest one.</summary>
    private Character? FindEnemyAt(Vector3 position) =>
        AimedTarget is { } chosen && Flat.Distance(chosen.Position, position) < EnemyFinder.SnapRadius
            ? chosen
            : Battle?.EnemyFinder.ResolveAimTarget(Owner.Opponents, Owner.Position, position, GetSkillRange(), EnemyFinder.SnapRadius);
}
