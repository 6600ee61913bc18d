namespace Quorvane.Combat;

// How monsters that stand in each other push themselves apart.
public sealed partial class EnemyFinder
{
    private readonly List<Room> _rooms = new(256);

    /// <summary>Points away from all who stand too near, farther the nearer they are.</summary>
    public Vector3 GetPushOfCrowd(Monster pushed)
    {
        var (own, place) = (Room.Of(pushed), new Vector2(pushed.Position.X, pushed.Position.Z));
        var push = Vector2.Zero;
        foreach (var number in _grid.Near(pushed.Position, own.Radius + Monster.WidestMonster + Walk))
        {
            var way = place - _places[number];
            var distance = way.LengthSquared();
            if (own.With(_rooms[number]) is var room && distance <= room * room && distance >= 0.0001f && !_placed[number].IsDead)
            {
                distance = MathF.Sqrt(distance);
                push += way * ((room - distance) / distance);
            }
        }
        return new Vector3(push.X, 0, push.Y);
    }

    /// <summary>What a fighter takes up among others.</summary>
    private readonly record struct Room(float Radius, MonsterAttackType? Attack)
    {
        public static Room Of(Character fighter) =>
            fighter is Monster monster ? new Room(monster.CrowdProxyRadius, monster.AttackType) : default;

        /// <summary>
        /// How far apart two keep. Those who fight hand to hand don't make way for those who shoot, nor the other way round.
        /// </summary>
        public float With(Room other) => other.Attack is null ? Radius * 2 : other.Attack == Attack ? Radius + other.Radius : 0;
    }
}
