namespace Quorvane.Battle;

/// <summary>Leads a monster along the track of a co-op battle, from corner to corner.</summary>
public sealed class CoopMonster : Component, IMoveGuide
{
    private const float ArriveDistance = 0.3f;
    private const float PassDistance = 1;
    private const float StepsAhead = 4.5f;

    private Monster? _monster;
    private int _corner;

    /// <summary>Starts a monster that has spawned at the first corner.</summary>
    public static void Lead(Monster monster)
    {
        if (monster.Get<CoopMonster>() is not { } guide)
            monster.Object.Add(guide = new CoopMonster());
        (guide._monster, guide._corner) = (monster, 0);
    }

    public Vector3? GetMoveTarget() => _monster is null ? null : CoopLanePath.Corners[_corner];

    protected override void FrameStep()
    {
        if (_monster is not { IsDead: false } monster)
            return;
        var offset = Flat.OnGround(CoopLanePath.Corners[_corner] - monster.Position);
        var distance = offset.Length();
        var isPast = monster.IsMoving && distance <= PassDistance && Vector3.Dot(offset, monster.CurrentMoveDirection) < 0;
        if (isPast || distance <= Math.Max(ArriveDistance, monster.Stats.MoveSpeed * World.DeltaTime * StepsAhead))
            _corner = (_corner + 1) % CoopLanePath.Corners.Count;
    }

    protected override void Deactivated() => _monster = null;
}
