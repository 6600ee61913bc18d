namespace Quorvane.Bench;

/// <summary>Moves the hero as players do: he breaks the obelisks that hold him, then walks.</summary>
internal sealed class HeroMovement(HeadlessGame game)
{
    /// <summary>Seconds for which he keeps one direction; nobody looks around every frame.</summary>
    private const float DecisionInterval = 0.8f;

    /// <summary>Seconds that a pausing player walks, and then stands.</summary>
    private const float WalkTime = 10;

    /// <summary>Degrees by which he then turns, so that he walks across the field and not along its edge.</summary>
    private const float TurnAngle = 225;

    /// <summary>Seconds.</summary>
    private const float Lookahead = 0.5f;

    /// <summary>Farther enemies are no danger.</summary>
    private const float DangerDistance = 4;

    /// <summary>Shots this close may hit.</summary>
    private const float NearMiss = 1.2f;

    private static readonly Vector3[] Directions = [Vector3.Zero, .. Enumerable.Range(0, 8).Select(static eighth => Flat.Direction(eighth * 45))];

    private double _nextDecision;
    private bool _isWalking;
    private float _heading;

    /// <summary>Keeps away from blows and shots. Call it each frame.</summary>
    public void AvoidDanger() => Steer(DecisionInterval, () => Directions.MinBy(DangerOf));

    /// <summary>Walks off, whatever comes, then stands and lets them come. Call it each frame.</summary>
    public void WalkAndStand() => Steer(WalkTime, () =>
    {
        _isWalking = !_isWalking;
        return _isWalking ? Flat.Direction(_heading += TurnAngle) : Vector3.Zero;
    });

    private void Steer(float seconds, Func<Vector3> choose)
    {
        if (BattleManager.Instance is StageBattleManager { MoveMode: false } stage)
        {
            AimAtObelisks(stage);
            return;
        }
        if (game.World.Time < _nextDecision)
            return;
        _nextDecision = game.World.Time + seconds;
        game.Hero.Walk(choose());
    }

    /// <summary>Not before the game has explained them.</summary>
    private void AimAtObelisks(StageBattleManager stage)
    {
        if (stage.BattleWaveLevel > 0 && game.Hero.AimedTarget is not { IsDead: false })
            game.Hero.AimedTarget = stage.ObeliskList.Find(static obelisk => !obelisk.IsDead);
    }

    private float DangerOf(Vector3 direction)
    {
        var (battle, hero) = (BattleManager.Instance!, game.Hero);
        var position = hero.Position + direction * (hero.Stats.MoveSpeed * Lookahead);
        // He avoids being driven to the edge of the field.
        var danger = Math.Max(0, DangerDistance - (battle.MoveLimitRange / 2 - Flat.OnGround(position).Length()));
        foreach (var enemy in battle.Enemies)
        {
            var distance = Flat.Distance(enemy.Position, position) - (enemy.BodyWidth + hero.BodyWidth) / 2;
            if (!enemy.IsDead && distance < DangerDistance)
                danger += 1 / Math.Max(0.1f, distance);
        }
        foreach (var shot in battle.EnemyProjectiles)
        {
            var (offset, flight) = (Flat.OnGround(position - shot.Position), shot.Object.Forward);
            if (Vector3.Dot(offset, flight) > 0)
                danger += Math.Max(0, NearMiss - (offset - flight * Vector3.Dot(offset, flight)).Length());
        }
        return danger;
    }
}
