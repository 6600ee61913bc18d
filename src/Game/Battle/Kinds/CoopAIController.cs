namespace Quorvane.Battle;

/// <summary>Plays the co-op partner: goes where most monsters are, backs off when surrounded or near bosses, buys skills.</summary>
public sealed class CoopAIController(CoopBattleManager battle, CoopPlayer partner) : Component
{
    private const float ThinkInterval = 0.35f;
    private const float ClusterRadius = 3;
    private const float DangerRadius = 2.5f;
    private const int DangerCount = 6;
    private const float KiteDistance = 4.5f;
    private const float BossStandoff = 3.5f;
    private const float ArriveDistance = 0.4f;
    private const float RepositionThreshold = 1.2f;
    private const float NoiseRadius = 0.7f;
    private const float MinHesitation = 0.8f;
    private const float MaxHesitation = 2;
    private const int CardCount = 3;
    private const int CardChapterOffset = 10;

    /// <summary>Seconds until a fallen partner gets up again.</summary>
    private const float ReviveDelay = 10;

    private readonly Player _hero = partner.Player;
    private readonly List<Character> _aliveEnemies = new(CoopBattleManager.CapCount);
    private float _thinkTimer;
    private float _reviveTimer;
    private float? _hesitation;
    private Vector3? _moveTarget;

    protected override void FrameStep()
    {
        if (battle.IsBattleStop() || _hero.IsDead)
        {
            _hero.StopWalking();
            TickRevival();
            return;
        }
        if ((_thinkTimer -= World.DeltaTime) <= 0)
        {
            _thinkTimer = ThinkInterval * World.Random.Range(0.85f, 1.25f);
            Think();
        }
        Walk();
        BuySkill();
    }

    private void TickRevival()
    {
        if (battle.IsBattleStop() || (_reviveTimer += World.DeltaTime) < ReviveDelay)
            return;
        _reviveTimer = 0;
        _hero.Revive();
    }

    private void Think()
    {
        _aliveEnemies.Clear();
        foreach (var enemy in battle.Enemies)
        {
            if (enemy.IsAlive())
                _aliveEnemies.Add(enemy);
        }
        var goal = CoopLanePath.Clamp(ChoosePosition(_hero.Position));
        if (_moveTarget is not { } current || Vector3.Distance(goal, current) >= RepositionThreshold)
            _moveTarget = goal;
    }

    private Vector3 ChoosePosition(Vector3 heroPosition)
    {
        if (_aliveEnemies.Count == 0)
            return CoopLanePath.AreaCenter;
        if (CountNear(heroPosition, DangerRadius) >= DangerCount)
            return heroPosition + DirectionOf(heroPosition - FindCrowdCenter()) * KiteDistance;
        if (!battle.IsBossWave)
            return battle.GetRandomPointInCircle(FindCrowdCenter(), NoiseRadius);
        var nearest = _aliveEnemies.MinBy(enemy => Vector3.DistanceSquared(enemy.Position, heroPosition))!.Position;
        var inwards = Flat.OnGround(CoopLanePath.AreaCenter - nearest);
        return nearest + DirectionOf(inwards.LengthSquared() < 0.01f ? heroPosition - nearest : inwards) * BossStandoff;
    }

    /// <summary>The middle of the largest group.</summary>
    private Vector3 FindCrowdCenter()
    {
        var (largestCount, center) = (0, Vector3.Zero);
        foreach (var enemy in _aliveEnemies)
        {
            if (CountNear(enemy.Position, ClusterRadius) is var count && count <= largestCount)
                continue;
            (largestCount, center) = (count, Vector3.Zero);
            foreach (var neighbor in _aliveEnemies)
                center += IsNear(neighbor, enemy.Position, ClusterRadius) ? neighbor.Position / count : Vector3.Zero;
        }
        return center;
    }

    private int CountNear(Vector3 position, float radius)
    {
        var count = 0;
        foreach (var enemy in _aliveEnemies)
            count += IsNear(enemy, position, radius) ? 1 : 0;
        return count;
    }

    private static bool IsNear(Character enemy, Vector3 position, float radius) => Vector3.DistanceSquared(enemy.Position, position) <= radius * radius;

    /// <summary>Random when the vector is too short.</summary>
    private Vector3 DirectionOf(Vector3 offset)
    {
        offset = Flat.OnGround(offset);
        return offset.LengthSquared() < 0.01f ? Flat.Direction(World.Random.Range(0f, 360)) : Vector3.Normalize(offset);
    }

    private void Walk()
    {
        if (_moveTarget is not { } goal)
            return;
        var offset = Flat.OnGround(goal - _hero.Position);
        if (offset.Length() > ArriveDistance)
        {
            _hero.Walk(Vector3.Normalize(offset));
            return;
        }
        _moveTarget = null;
        _hero.StopWalking();
    }

    /// <summary>Hesitates before choosing, like a human.</summary>
    private void BuySkill()
    {
        if (!partner.CanCreate)
        {
            _hesitation = null;
            return;
        }
        _hesitation = (_hesitation ?? World.Random.Range(MinHesitation, MaxHesitation)) - World.DeltaTime;
        if (_hesitation > 0)
            return;
        _hesitation = null;
        var cards = battle.SkillManager.GetSkillCards(_hero,
            new SkillCardRequest(_hero.PlayerState.Level, battle.BattleContents, battle.BattleLevel + CardChapterOffset, CardCount));
        if (cards.Count > 0 && partner.PayForSkill())
            _hero.AddSkill(cards[World.Random.Range(0, cards.Count)], 1);
    }
}
