namespace Quorvane.Combat;

// Overlapping monsters push each other apart.
public partial class Monster
{
    private const int SeparationInterval = 3;
    private const float SeparationWeight = 1.5f;
    private const float MaxSeparation = 3;
    public const float MaxCrowdRadius = 1;

    private Vector3 _lastSeparationForce;

    /// <summary>Its radius within a crowd.</summary>
    public float CrowdProxyRadius { get; private set; }

    /// <summary>Recalculated every few frames; monsters take turns.</summary>
    private Vector3 CalcCrowdSeparation(IBattle battle)
    {
        if ((World.Frame + Object.Id) % SeparationInterval != 0)
            return _lastSeparationForce;
        var force = battle.EnemyFinder.GetCrowdPush(this) * SeparationWeight;
        var length = force.Length();
        return _lastSeparationForce = length > MaxSeparation ? force * (MaxSeparation / length) : force;
    }
}
