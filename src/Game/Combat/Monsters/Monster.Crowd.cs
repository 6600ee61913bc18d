namespace Quorvane.Combat;

// Monsters that stand in each other push themselves apart.
public partial class Monster
{
    private const int SeparationInterval = 3;
    private const float SeparationWeight = 1.5f;
    private const float MostSeparation = 3;
    private const float WidestMonster = 1;

    private Vector3 _lastSeparationForce;

    /// <summary>How much room it takes among others.</summary>
    public float CrowdProxyRadius { get; private set; }

    /// <summary>Worked out anew every few frames, by each monster in its turn.</summary>
    private Vector3 CalcCrowdSeparation(IBattle battle)
    {
        if ((World.Frame + Object.Number) % SeparationInterval != 0)
            return _lastSeparationForce;
        var neighbours = Session.State<Neighbours>().List;
        battle.EnemyFinder.GetNearbyEnemiesNonAlloc(Flat.OnGround(Position), CrowdProxyRadius + WidestMonster, neighbours);
        var force = Vector3.Zero;
        foreach (var neighbour in neighbours)
        {
            if (neighbour != this && !neighbour.IsDead)
                force += PushFrom(neighbour);
        }
        force *= SeparationWeight;
        var length = force.Length();
        return _lastSeparationForce = length > MostSeparation ? force * (MostSeparation / length) : force;
    }

    /// <summary>Those who fight hand to hand don't make way for those who shoot, nor the other way round.</summary>
    private Vector3 PushFrom(Character neighbour)
    {
        var room = CrowdProxyRadius * 2;
        if (neighbour is Monster monster)
        {
            if (monster.AttackType != AttackType)
                return Vector3.Zero;
            room = CrowdProxyRadius + monster.CrowdProxyRadius;
        }
        var way = Flat.OnGround(Position - neighbour.Position);
        var distance = way.LengthSquared();
        if (distance > room * room || distance < 0.0001f)
            return Vector3.Zero;
        distance = MathF.Sqrt(distance);
        return way * ((room - distance) / distance);
    }

    private sealed class Neighbours
    {
        public readonly List<Character> List = new(64);
    }
}
