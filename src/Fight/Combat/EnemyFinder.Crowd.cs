using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Engine.Physics;

namespace Quorvane.Combat;

// How overlapping monsters push each other apart.
public sealed partial class EnemyFinder
{
    /// <summary>Not a monster, so every monster makes way for it.</summary>
    private const int NoMonster = -1;

    private const float SamePlace = 0.0001f;

    // Radius and attack type of each fighter, in flat arrays so that SIMD can check several at once.
    private float[] _radii = [];
    private int[] _attacks = [];

    private readonly float[] _pushesX = new float[CellGrid.BatchSize];
    private readonly float[] _pushesZ = new float[CellGrid.BatchSize];

    /// <summary>Push away from everyone too close, stronger the closer they are.</summary>
    public Vector3 GetPushOfCrowd(Monster pushed)
    {
        var (place, push) = (pushed.Position, Vector2.Zero);
        var reach = pushed.CrowdProxyRadius + Monster.MaxCrowdRadius + MoveMargin;
        foreach (var (from, to) in _grid.Around(place, reach))
        {
            for (var first = from; first < to; first += CellGrid.BatchSize)
            {
                if (_grid.Touched(first, to, place, reach) is var near and not 0)
                    AddPushes(pushed, place, first, near, ref push);
            }
        }
        return new Vector3(push.X, 0, push.Y);
    }

    private void AddPushes(Monster pushed, Vector3 place, int first, uint near, ref Vector2 push)
    {
        var (x, z) = _places.OffsetsTo(place, first);
        var distance = x * x + z * z;
        var (own, attacks) = (Vector256.Create(pushed.CrowdProxyRadius), Load(_attacks, first));
        // Melee and ranged monsters don't make way for each other.
        var isMonster = Vector256.GreaterThan(attacks, Vector256.Create(NoMonster));
        var keepsApart = ~isMonster | Vector256.Equals(attacks, Vector256.Create((int)pushed.AttackType));
        var room = own + Vector256.ConditionalSelect(isMonster.AsSingle(), Load(_radii, first), own);
        var isNear = Vector256.LessThanOrEqual(distance, room * room) & Vector256.GreaterThanOrEqual(distance, Vector256.Create(SamePlace));
        near &= (isNear & keepsApart.AsSingle()).ExtractMostSignificantBits();
        if (near == 0)
            return;
        distance = Vector256.Sqrt(distance);
        var force = (room - distance) / distance;
        (x * force).CopyTo(_pushesX);
        (z * force).CopyTo(_pushesZ);
        for (; near != 0; near &= near - 1)
        {
            var i = BitOperations.TrailingZeroCount(near);
            if (!_placed[first + i].IsDead)
                push += new Vector2(_pushesX[i], _pushesZ[i]);
        }
    }

    private void CacheRadii()
    {
        if (_radii.Length < _placed.Count + CellGrid.BatchSize)
            (_radii, _attacks) = (new float[_placed.Count * 2 + CellGrid.BatchSize], new int[_placed.Count * 2 + CellGrid.BatchSize]);
        for (var i = 0; i < _placed.Count; i++)
            (_radii[i], _attacks[i]) = _placed[i] is Monster monster ? (monster.CrowdProxyRadius, (int)monster.AttackType) : (0, NoMonster);
    }

    private static Vector256<T> Load<T>(T[] parts, int first) =>
        Vector256.LoadUnsafe(ref MemoryMarshal.GetArrayDataReference(parts), (nuint)first);
}
