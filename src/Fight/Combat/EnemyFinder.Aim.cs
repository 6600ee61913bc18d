namespace Quorvane.Combat;

// Where the player points. Height is ignored.
public sealed partial class EnemyFinder
{
    /// <summary>An enemy this close to the aimed point is the target.</summary>
    public const float SnapRadius = 1.5f;

    /// <summary>The aimed point, clamped to the range.</summary>
    public static Vector3 ClampAimPosition(Vector3 originPosition, Vector3 aimPosition, float range) =>
        Flat.MoveTowards(Flat.OnGround(originPosition), Flat.OnGround(aimPosition), range);

    /// <summary>The enemy closest to the aimed point. The player means that one, so neither the origin nor the range matters.</summary>
    public Character? ResolveAimTarget(List<Character>? enemyList, Vector3 originPosition, Vector3 aimPosition, float range, float snapRadius) =>
        FindClosestOneEnemy(enemyList, aimPosition, snapRadius, useXZ: true, excludeObjectType: true);

    public Vector3 ResolveAimTargetPosition(
        List<Character>? enemyList, Vector3 originPosition, Vector3 aimPosition, float range, float snapRadius) =>
        ResolveAimTarget(enemyList, originPosition, aimPosition, range, snapRadius) is { } target
            ? Flat.OnGround(target.Position)
            : ClampAimPosition(originPosition, aimPosition, range);

    /// <summary>Degrees from +z towards +x.</summary>
    public float ResolveAimAngle(List<Character>? enemyList, Vector3 originPosition, Vector3 aimPosition, float range) =>
        Flat.YawOf(ResolveAimTargetPosition(enemyList, originPosition, aimPosition, range, SnapRadius) - originPosition);
}
