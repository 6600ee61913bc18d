using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Engine.Physics;

namespace Quorvane.Combat;

// How overlapping monsters push each other apart.
public sealed partial class EnemyFinder
{
    /// <summary>Not a monster, so every monster makes way for it.</summary>
    private const int NoMonster = -1;

    private const float MinDistanceSquared = 0.0001f;

    // Radius and attack type of each fighter, in flat arrays so that SIMD can check several at once.
    private float[] _radii = [];
    private int[] _attackTypes = [];

    private readonly float[] _pushesX = new float[CellGrid.BatchSize];
    private readonly float[] _pushesZ = new float[CellGrid.BatchSize];

    /// <summary>Push away from everyone too close, stronger the closer they are.</summary>
    public Vector3 GetCrowdPush(Monster monster)
    {
        var (position, push) = (monster.Position, Vector2.Zero);
        var searchRadius = monster.CrowdProxyRadius + Monster.MaxCrowdRadius + MoveMargin;
        foreach (var (start, end) in _grid.FindRanges(position, searchRadius))
        {
            for (var batchStart = start; batchStart < end; batchStart += CellGrid.BatchSize)
            {
                if (_grid.GetTouchMask(batchStart, end, position, searchRadius) is var nearMask and not 0)
                    AddPushes(monster, position, batchStart, nearMask, ref push);
            }
        }
        return new Vector3(push.X, 0, push.Y);
    }

    private void AddPushes(Monster monster, Vector3 position, int batchStart, uint nearMask, ref Vector2 push)
    {
        var (x, z) = _gridPositions.OffsetsTo(position, batchStart);
        var distance = x * x + z * z;
        var (ownRadius, attackTypes) = (Vector256.Create(monster.CrowdProxyRadius), Load(_attackTypes, batchStart));
        // Melee and ranged monsters don't make way for each other.
        var isMonster = Vector256.GreaterThan(attackTypes, Vector256.Create(NoMonster));
        var keepsApart = ~isMonster | Vector256.Equals(attackTypes, Vector256.Create((int)monster.AttackType));
        var minDistance = ownRadius + Vector256.ConditionalSelect(isMonster.AsSingle(), Load(_radii, batchStart), ownRadius);
        var isNear = Vector256.LessThanOrEqual(distance, minDistance * minDistance)
            & Vector256.GreaterThanOrEqual(distance, Vector256.Create(MinDistanceSquared));
        nearMask &= (isNear & keepsApart.AsSingle()).ExtractMostSignificantBits();
        if (nearMask == 0)
            return;
        distance = Vector256.Sqrt(distance);
        var force = (minDistance - distance) / distance;
        (x * force).CopyTo(_pushesX);
        (z * force).CopyTo(_pushesZ);
        for (; nearMask != 0; nearMask &= nearMask - 1)
        {
            var i = BitOperations.TrailingZeroCount(nearMask);
            if (!_gridFighters[batchStart + i].IsDead)
                push += new Vector2(_pushesX[i], _pushesZ[i]);
        }
    }

    private void CacheRadii()
    {
        if (_radii.Length < _gridFighters.Count + CellGrid.BatchSize)
            (_radii, _attackTypes) = (new float[_gridFighters.Count * 2 + CellGrid.BatchSize], new int[_gridFighters.Count * 2 + CellGrid.BatchSize]);
        for (var i = 0; i < _gridFighters.Count; i++)
            (_radii[i], _attackTypes[i]) = _gridFighters[i] is Monster monster ? (monster.CrowdProxyRadius, (int)monster.AttackType) : (0, NoMonster);
    }

    private static Vector256<T> Load<T>(T[] values, int start) =>
        Vector256.LoadUnsafe(ref MemoryMarshal.GetArrayDataReference(values), (nuint)start);
}
