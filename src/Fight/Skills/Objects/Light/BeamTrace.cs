namespace Quorvane.Skills;

/// <summary>Finds the fighters on a straight line, nearest first. Reuses its lists every frame.</summary>
internal sealed class BeamTrace
{
    private readonly List<(float Distance, Character Fighter)> _found = [];

    /// <summary>The point on a beam closest to a fighter.</summary>
    public static Vector3 PlaceOn(Vector3 from, Vector3 direction, Character fighter) =>
        from + direction * Vector3.Dot(Flat.OnGround(fighter.Position - from), direction);

    /// <summary>Lists the fighters a beam hits and returns its end. Projectile blockers stop every beam.</summary>
    public Vector3 Follow(
        List<Character> opponents, Vector3 from, Vector3 direction, float length, bool passesThrough, Character? ignored, List<Character> hit)
    {
        hit.Clear();
        _found.Clear();
        foreach (var opponent in opponents)
        {
            if (opponent is { IsDead: false, IsRunning: true } && opponent != ignored && IsOnLine(opponent, from, direction, length, out var distance))
                _found.Add((distance, opponent));
        }
        _found.Sort(static (one, other) => one.Distance.CompareTo(other.Distance));
        foreach (var (distance, fighter) in _found)
        {
            hit.Add(fighter);
            if (!passesThrough || fighter.Owned<Monster_BlockProjectile>() is not null)
                return from + direction * distance;
        }
        return from + direction * length;
    }

    private static bool IsOnLine(Character fighter, Vector3 from, Vector3 direction, float length, out float distance)
    {
        var way = Flat.OnGround(fighter.Position - from);
        distance = Vector3.Dot(way, direction);
        var aside = (way - direction * distance).Length();
        return distance > 0 && distance <= length && aside <= fighter.BodyWidth / 2;
    }
}
