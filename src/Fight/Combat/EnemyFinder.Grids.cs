using System.Runtime.Intrinsics;
using Engine.Physics;

namespace Quorvane.Combat;

// Searches by crowds and projectiles among hundreds of fighters.
public sealed partial class EnemyFinder
{
    private const int GridMinEnemies = 64;

    /// <summary>More than anyone walks between two grid updates.</summary>
    private const float MoveMargin = 0.4f;

    private readonly CellGrid _grid = new();
    private readonly CellGrid _projectileGrid = new();

    /// <summary>In grid order, so that neighbors are adjacent.</summary>
    private readonly List<Character> _gridFighters = new(256);

    private readonly LivePositions _gridPositions = new();
    private List<Character>? _projectileGridSource;
    private double _projectileGridTime = double.NaN;

    /// <summary>Records where the fighters are; the battle calls it every few frames.</summary>
    public void UpdateGrid(List<Character>? enemyList)
    {
        _gridFighters.Clear();
        _gridPositions.Clear();
        Fill(_grid, enemyList ?? []);
        foreach (var index in _grid.Order)
        {
            var fighter = enemyList![index];
            _gridFighters.Add(fighter);
            _gridPositions.Add(fighter.Object);
        }
        CacheRadii();
    }

    /// <summary>Fighters of the last <see cref="UpdateGrid"/> within range, ignoring height, in no particular order.</summary>
    public void GetNearbyEnemiesNonAlloc(Vector3 position, float range, List<Character> nearby)
    {
        nearby.Clear();
        foreach (var (start, end) in _grid.FindRanges(position, range + MoveMargin))
        {
            for (var batchStart = start; batchStart < end; batchStart += CellGrid.BatchSize)
            {
                var nearMask = _grid.GetTouchMask(batchStart, end, position, range + MoveMargin);
                if (nearMask == 0)
                    continue;
                var (x, z) = _gridPositions.OffsetsTo(position, batchStart);
                nearMask &= Vector256.LessThanOrEqual(x * x + z * z, Vector256.Create(range * range)).ExtractMostSignificantBits();
                for (; nearMask != 0; nearMask &= nearMask - 1)
                {
                    if (_gridFighters[batchStart + BitOperations.TrailingZeroCount(nearMask)] is { IsDead: false } fighter)
                        nearby.Add(fighter);
                }
            }
        }
    }

    /// <summary>A projectile's best next target; same result as searching the whole list.</summary>
    public Character? FindClosestProjectileEnemy(List<Character>? enemyList, Vector3 finderPosition, float range, Character? excludeTarget = null)
    {
        var world = Session.Current.World;
        // Outside fixed steps everyone moves, so the grid would be out of date by the next call.
        if (enemyList is null || enemyList.Count < GridMinEnemies || !world.IsInFixedStep)
            return FindClosestProjectileEnemyLinear(enemyList, finderPosition, range, excludeTarget);
        if (_projectileGridSource != enemyList || _projectileGridTime != world.FixedTime || _projectileGrid.Count != enemyList.Count)
        {
            Fill(_projectileGrid, enemyList);
            (_projectileGridSource, _projectileGridTime) = (enemyList, world.FixedTime);
        }
        var search = new Search(finderPosition, range, useXZ: false);
        foreach (var index in _projectileGrid.FindTouching(finderPosition, range))
            Consider(enemyList[index], index, excludeTarget, ref search);
        return PreferWeakestObelisk(search.Best, finderPosition, excludeTarget, null);
    }

    public Character? FindClosestProjectileEnemyLinear(
        List<Character>? enemyList, Vector3 finderPosition, float range, Character? excludeTarget = null) =>
        FindClosestOneEnemy(enemyList, finderPosition, range, excludeTarget);

    private static void Fill(CellGrid grid, List<Character> fighters)
    {
        grid.Clear();
        foreach (var fighter in fighters)
            grid.Add(fighter.Position);
    }

    private static void Consider(Character enemy, int index, Character? excludeTarget, ref Search search)
    {
        if (search.IsBetter(enemy, index, out var distance) && IsTarget(enemy, excludeTarget, null))
            search.SetBest(enemy, index, distance);
    }
}
