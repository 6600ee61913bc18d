namespace Quorvane.Combat;

// Where the player's finger points. All on the ground.
public sealed partial class EnemyFinder
{
    /// <summary>Who stands so near to where the player points is meant.</summary>
    public const float SnapRadius = 1.5f;

    /// <summary>The point aimed at, or the farthest one in range on the way to it.</summary>
    public static Vector3 ClampAimPosition(Vector3 originPosition, Vector3 aimPosition, float range) =>
        Flat.MoveTowards(Flat.OnGround(originPosition), Flat.OnGround(aimPosition), range);

    /// <summary>The enemy next to the point aimed at, also beyond the range: whoever aims there means him.</summary>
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
