using System.Runtime.Intrinsics;
using Engine.Physics;

namespace Quorvane.Combat;

// Searches among hundreds of fighters for crowds and projectiles.
public sealed partial class EnemyFinder
{
    private const int GridMinEnemies = 64;

    /// <summary>Farther than anyone walks before the places are taken over again.</summary>
    private const float Walk = 0.4f;

    private readonly CellGrid _grid = new();
    private readonly CellGrid _projectileGrid = new();

    /// <summary>In the order of the grid, so that neighbours stand together.</summary>
    private readonly List<Character> _placed = new(256);

    private readonly LivePlaces _places = new();
    private List<Character>? _projectileSource;
    private double _projectileTime = double.NaN;

    /// <summary>Takes over where the fighters are; the battle calls it every few frames.</summary>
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
        TakeRooms();
    }

    /// <summary>Everyone around a place on the ground, as of the last <see cref="UpdateGrid"/>, in no order of distance.</summary>
    public void GetNearbyEnemiesNonAlloc(Vector3 position, float range, List<Character> nearby)
    {
        nearby.Clear();
        foreach (var (from, to) in _grid.Around(position, range + Walk))
        {
            for (var first = from; first < to; first += CellGrid.BatchSize)
            {
                var near = _grid.Touched(first, to, position, range + Walk);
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

    /// <summary>The best next target of a projectile; the same as a search of the whole list gives.</summary>
    public Character? FindClosestProjectileEnemy(List<Character>? enemyList, Vector3 finderPosition, float range, Character? excludeTarget = null)
    {
        var world = Session.Current.World;
        // Between fixed steps everyone walks, so places would be out of date from one call to the next.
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
