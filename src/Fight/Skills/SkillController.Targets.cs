namespace Quorvane.Skills;

public abstract partial class SkillController
{
    /// <summary>The target that the player has chosen for this hero.</summary>
    protected Character? AimedTarget => Owner is Player { AimedTarget: { IsDestroyed: false } aimed } ? aimed : null;

    /// <summary>Whether the player is aiming and may steer this skill.</summary>
    private bool IsSteeredByPlayer => IsAimAvailable() && Owner is Player hero && (hero.IsPressedJoystick || AimedTarget is not null);

    /// <summary>Whether the player's aim may steer the skill; it never steers monsters' skills.</summary>
    public bool IsAimAvailable() => Battle is { MoveMode: false } && IsOwnerHero;

    /// <summary>The target that the player aims at, else the given one while it lives, else the closest.</summary>
    public Character? GetMainTarget(Character? target)
    {
        if (IsAiming() && AimedTarget is { } aimed)
            return aimed;
        if (target.Exists() && !target.IsDead)
            return target;
        return Battle?.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, Object.Position, GetSkillRange());
    }

    /// <summary>Appends the pattern's targets, without duplicates or fighters in stealth.</summary>
    public void FindTargets(
        List<Character> targets, Vector3 startPos, Character? mainTarget, TargetFindType targetFind, int projectileCount, float range)
    {
        if (Battle is not { } battle)
            return;
        var opponents = Owner.Opponents;
        var finder = battle.EnemyFinder;
        switch (targetFind)
        {
            case TargetFindType.BaseOnCenter or TargetFindType.Single_Straight or TargetFindType.Single_Spread
                or TargetFindType.Single_Radial or TargetFindType.Single_Rapid:
                Append(targets, mainTarget ?? finder.FindClosestOneEnemy(opponents, startPos, range));
                break;
            case TargetFindType.Multi:
                Append(targets, mainTarget);
                AppendAll(targets, finder.FindClosestEnemies(opponents, startPos, range, CountWithout(mainTarget), mainTarget));
                break;
            case TargetFindType.Random or TargetFindType.Random_MinRadius:
                var firstTarget = mainTarget ?? finder.FindClosestOneEnemy(opponents, startPos, range);
                Append(targets, firstTarget);
                AppendAll(targets, finder.FindRandomEnemies(opponents, startPos, range, CountWithout(firstTarget), firstTarget));
                break;
            case TargetFindType.FindWeakness:
                AppendAll(targets, finder.FindEnemiesLowMaxHpThenLowCurHp(opponents, projectileCount, mainTarget));
                break;
        }

        int CountWithout(Character? chosen) => projectileCount - (chosen is null ? 0 : 1);
    }

    /// <summary>A uniformly random point in the disc around the skill.</summary>
    public Vector3 GetRandomRangePosition(float range) => GetRandomRangePositionMinRadius(0, range);

    public Vector3 GetRandomRangePositionMinRadius(float minRadius, float range)
    {
        var inner = Math.Min(minRadius, range);
        var distance = MathF.Sqrt(World.Random.Range(inner * inner, range * range));
        return Flat.OnGround(Object.Position + Flat.Direction(World.Random.Range(0f, 360f)) * distance);
    }

    /// <summary>Enforces a minimum distance from the owner.</summary>
    public Vector3 ApplyMinRadius(Vector3 position, float minRadius)
    {
        var center = Owner.Object.Position;
        var offset = Flat.OnGround(position - center);
        var distance = offset.Length();
        if (distance >= minRadius)
            return position;
        return center + (distance < 0.01f ? Flat.Direction(LatestAttackDir) : offset / distance) * minRadius;
    }

    /// <summary>Points side by side across a direction.</summary>
    public static Vector3[] BuildPositions(Vector3 center, float angleForward, int count, float spacing)
    {
        var points = new Vector3[Math.Max(1, count)];
        var right = Flat.Direction(angleForward + 90);
        for (var i = 0; i < points.Length; i++)
            points[i] = center + right * ((i - (points.Length - 1) / 2f) * spacing);
        return points;
    }

    private static void AppendAll(List<Character> targets, List<Character> candidates)
    {
        foreach (var fighter in candidates)
            Append(targets, fighter);
    }

    private static void Append(List<Character> targets, Character? target)
    {
        if (target.Exists() && !targets.Contains(target) && !target.ExistBuff(SkillEffectName.Buff_Stealth))
            targets.Add(target);
    }
}
