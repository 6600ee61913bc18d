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

    /// <summary>In grid order, so that neighbours are adjacent.</summary>
    private readonly List<Character> _placed = new(256);

    private readonly LivePlaces _places = new();
    private List<Character>? _projectileSource;
    private double _projectileTime = double.NaN;

    /// <summary>Records where the fighters are; the battle calls it every few frames.</summary>
    public void UpdateGrid(List<Character>? enemyList)
    {
        _placed.Clear();
        _places.Clear();
        Place(_grid, enemyList ?? []);
        foreach (var number in _grid.Order)
        {
            var fighter = enemyList![number];
            _placed.Add(fighter);
            _places.Add(fighter.Object);
        }
        CacheRadii();
    }

    /// <summary>Fighters of the last <see cref="UpdateGrid"/> within range, ignoring height, in no particular order.</summary>
    public void GetNearbyEnemiesNonAlloc(Vector3 position, float range, List<Character> nearby)
    {
        nearby.Clear();
        foreach (var (from, to) in _grid.Around(position, range + MoveMargin))
        {
            for (var first = from; first < to; first += CellGrid.BatchSize)
            {
                var near = _grid.Touched(first, to, position, range + MoveMargin);
                if (near == 0)
                    continue;
                var (x, z) = _places.OffsetsTo(position, first);
                near &= Vector256.LessThanOrEqual(x * x + z * z, Vector256.Create(range * range)).ExtractMostSignificantBits();
                for (; near != 0; near &= near - 1)
                {
                    if (_placed[first + BitOperations.TrailingZeroCount(near)] is { IsDead: false } fighter)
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
        if (_projectileSource != enemyList || _projectileTime != world.FixedTime || _projectileGrid.Count != enemyList.Count)
        {
            Place(_projectileGrid, enemyList);
            (_projectileSource, _projectileTime) = (enemyList, world.FixedTime);
        }
        var search = new Search(finderPosition, range, useXZ: false);
        foreach (var number in _projectileGrid.Near(finderPosition, range))
            Consider(enemyList[number], number, excludeTarget, ref search);
        return PreferWeakestObelisk(search.Best, finderPosition, excludeTarget, null);
    }

    public Character? FindClosestProjectileEnemyLinear(
        List<Character>? enemyList, Vector3 finderPosition, float range, Character? excludeTarget = null) =>
        FindClosestOneEnemy(enemyList, finderPosition, range, excludeTarget);

    private static void Place(CellGrid grid, List<Character> fighters)
    {
        grid.Clear();
        foreach (var fighter in fighters)
            grid.Add(fighter.Position);
    }

    private static void Consider(Character enemy, int order, Character? excludeTarget, ref Search search)
    {
        if (search.IsBetter(enemy, order, out var distance) && IsTarget(enemy, excludeTarget, null))
            search.Take(enemy, order, distance);
    }
}
