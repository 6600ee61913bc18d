namespace Quorvane.Skills;

/// <summary>Finds the fighters on a straight line, nearest first. Reuses its lists every frame.</summary>
internal sealed class BeamTrace
{
    private readonly List<(float Distance, Character Fighter)> _fightersOnLine = [];

    /// <summary>The point on a beam closest to a fighter.</summary>
    public static Vector3 ClosestPointOn(Vector3 origin, Vector3 direction, Character fighter) =>
        origin + direction * Vector3.Dot(Flat.OnGround(fighter.Position - origin), direction);

    /// <summary>Lists the fighters a beam hits and returns its end. Projectile blockers stop every beam.</summary>
    public Vector3 Follow(
        List<Character> opponents, Vector3 origin, Vector3 direction, float length, bool passesThrough, Character? ignored, List<Character> hitFighters)
    {
        hitFighters.Clear();
        _fightersOnLine.Clear();
        foreach (var opponent in opponents)
        {
            if (opponent is { IsDead: false, IsRunning: true } && opponent != ignored && IsOnLine(opponent, origin, direction, length, out var distance))
                _fightersOnLine.Add((distance, opponent));
        }
        _fightersOnLine.Sort(static (one, other) => one.Distance.CompareTo(other.Distance));
        foreach (var (distance, fighter) in _fightersOnLine)
        {
            hitFighters.Add(fighter);
            if (!passesThrough || fighter.FindSkill<Monster_BlockProjectile>() is not null)
                return origin + direction * distance;
        }
        return origin + direction * length;
    }

    private static bool IsOnLine(Character fighter, Vector3 origin, Vector3 direction, float length, out float distance)
    {
        var offset = Flat.OnGround(fighter.Position - origin);
        distance = Vector3.Dot(offset, direction);
        var sideDistance = (offset - direction * distance).Length();
        return distance > 0 && distance <= length && sideDistance <= fighter.BodyWidth / 2;
    }
}
