namespace Quorvane.Battle;

// Spawn positions and the limits of movement.
public abstract partial class BattleManager
{
    private const float MinAreaRadius = 48;
    private const float SpawnShare = 0.6f;
    private const float CrowdRingWidth = 0.6f;
    private const float EliteRingWidth = 0.4f;

    private float _battleAreaRadius;

    public float MoveLimitRange { get; private set; }

    public void SetMoveLimit(float limit)
    {
        MoveLimitRange = limit;
        _battleAreaRadius = Math.Max(MinAreaRadius, limit);
    }

    /// <summary>Limits how far knockback can go.</summary>
    public virtual Vector3 ClampToBattleArea(Vector3 position)
    {
        var distance = Flat.OnGround(position).Length();
        if (_battleAreaRadius <= 0 || distance <= _battleAreaRadius)
            return position;
        var share = _battleAreaRadius / distance;
        return new Vector3(position.X * share, position.Y, position.Z * share);
    }

    public Vector3 GetRandomSpawnPosition(Vector3 centerPos, float min, float max, bool isLimitEdge)
    {
        var position = OnRing(centerPos, World.Random.Range(0f, 360), World.Random.Range(min, max), 1);
        return isLimitEdge ? ClampToSpawnArea(position) : position;
    }

    /// <summary>A spawn position for portrait screens: more often above or below the hero than beside him.</summary>
    public Vector3 GetMobileAdjustedSpawnPosition(Vector3 centerPos, CharacterType spawnType, float min, float max, bool onlyVertical)
    {
        var angle = spawnType switch
        {
            CharacterType.Monster_Boss => 90,
            CharacterType.Monster_Elite or CharacterType.Monster_SuperElite => RandomAngle(World.Random.NextFloat() < 0.5f ? 90 : 270, 30),
            _ => RandomAngle(PickSpawnSide(World.Random.NextFloat(), onlyVertical), 45),
        };
        var ringWidth = spawnType == CharacterType.Monster_Normal ? CrowdRingWidth : EliteRingWidth;
        return ClampToSpawnArea(OnRing(centerPos, angle, World.Random.Range(min, max), ringWidth));

        float RandomAngle(float middle, float spread) => World.Random.Range(middle - spread, middle + spread);
    }

    public Vector3 GetBattleModeSpawnPosition(Vector3 centerPos, CharacterType spawnType, float min, float max, bool isLimitEdge) => spawnType switch
    {
        CharacterType.Monster_Boss => new Vector3(centerPos.X, 0, centerPos.Z + SpawnDistance + 5),
        CharacterType.Monster_Normal => GetRandomSpawnPosition(centerPos, min, max, isLimitEdge),
        _ when MoveMode => GetRandomSpawnPosition(centerPos, min, max, isLimitEdge),
        _ => GetMobileAdjustedSpawnPosition(centerPos, spawnType, min, max, false),
    };

    /// <summary>An evenly spaced position on a circle.</summary>
    public static Vector3 GetBattleModeRadialSpawnPosition(Vector3 centerPos, float distance, int monsterCount, int index) =>
        OnRing(centerPos, index * 360f / monsterCount, distance, 1);

    public Vector3 GetRandomPointInCircle(Vector3 center, float radius) =>
        OnRing(center, World.Random.Range(0f, 360), radius * MathF.Sqrt(World.Random.NextFloat()), 1);

    public Vector3 GetRandomPointInDonut(Vector3 center, float minRadius, float maxRadius)
    {
        var distance = MathF.Sqrt(World.Random.Range(minRadius * minRadius, maxRadius * maxRadius));
        return OnRing(center, World.Random.Range(0f, 360), distance, 1) with { Y = center.Y };
    }

    private static float PickSpawnSide(float draw, bool onlyVertical) => draw switch
    {
        _ when onlyVertical => draw < 0.5f ? 90 : 270,
        < 0.35f => 90,
        < 0.7f => 270,
        < 0.85f => 180,
        _ => 0,
    };

    /// <summary>Angles are counterclockwise from the screen's right.</summary>
    private static Vector3 OnRing(Vector3 center, float angle, float distance, float width)
    {
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
        return new Vector3(center.X + cos * distance * width, 0, center.Z + sin * distance);
    }

    private Vector3 ClampToSpawnArea(Vector3 position)
    {
        var (distance, edge) = (position.Length(), SpawnShare * MoveLimitRange);
        return distance <= edge ? position : position * (edge / distance);
    }
}
