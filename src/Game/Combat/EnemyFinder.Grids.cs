namespace Quorvane.Combat;

// Searches among hundreds of fighters for crowds and projectiles.
public sealed partial class EnemyFinder
{
    private const int GridMinEnemies = 64;
    private const float LongestGridRange = 20;

    private readonly FighterGrid _grid = new();
    private readonly FighterGrid _projectileGrid = new();
    private List<Character>? _projectileSource;
    private double _projectileTime = double.NaN;

    /// <summary>Takes over where the fighters are; the battle calls it every few frames.</summary>
    public void UpdateGrid(List<Character>? enemyList) => _grid.Fill(enemyList);

    /// <summary>Everyone around a place on the ground, as of the last <see cref="UpdateGrid"/>, in no order of distance.</summary>
    public void GetNearbyEnemiesNonAlloc(Vector3 position, float range, List<Character> nearby)
    {
        nearby.Clear();
        var (left, right) = (FighterGrid.Cell(position.X - range), FighterGrid.Cell(position.X + range));
        var (near, far) = (FighterGrid.Cell(position.Z - range), FighterGrid.Cell(position.Z + range));
        if ((long)(right - left + 1) * (far - near + 1) > _grid.Count)
        {
            for (var i = 0; i < _grid.Count; i++)
                AddIfNear(_grid[i], position, range, nearby);
            return;
        }
        for (var x = left; x <= right; x++)
        {
            for (var z = near; z <= far; z++)
            {
                for (var i = _grid.First(x, z); i >= 0; i = _grid.Next(i))
                    AddIfNear(_grid[i], position, range, nearby);
            }
        }
    }

    /// <summary>The best next target of a projectile. Many enemies are searched cell by cell, from the nearest on.</summary>
    public Character? FindClosestProjectileEnemy(List<Character>? enemyList, Vector3 finderPosition, float range, Character? excludeTarget = null)
    {
        var world = Session.Current.World;
        // Between fixed steps everyone walks, so cells would be out of date from one call to the next.
        if (enemyList is null || enemyList.Count < GridMinEnemies || range > LongestGridRange || !world.IsInFixedStep)
            return FindClosestProjectileEnemyLinear(enemyList, finderPosition, range, excludeTarget);
        if (_projectileSource != enemyList || _projectileTime != world.FixedTime)
        {
            _projectileGrid.Fill(enemyList);
            (_projectileSource, _projectileTime) = (enemyList, world.FixedTime);
        }
        return PreferWeakestObelisk(SearchRings(finderPosition, range, excludeTarget), finderPosition, excludeTarget, null);
    }

    public Character? FindClosestProjectileEnemyLinear(
        List<Character>? enemyList, Vector3 finderPosition, float range, Character? excludeTarget = null) =>
        FindClosestOneEnemy(enemyList, finderPosition, range, excludeTarget);

    private static void AddIfNear(Character fighter, Vector3 position, float range, List<Character> nearby)
    {
        if (!fighter.isDead && Flat.DistanceSquared(fighter.Position, position) <= range * range)
            nearby.Add(fighter);
    }

    private Character? SearchRings(Vector3 from, float range, Character? excludeTarget)
    {
        var search = new Search(from, range, useXZ: false);
        var (x, z) = (FighterGrid.Cell(from.X), FighterGrid.Cell(from.Z));
        var last = (int)MathF.Ceiling(range / FighterGrid.CellSize);
        for (var ring = 0; ring <= last; ring++)
        {
            var gap = Math.Max(0, ring - 1) * FighterGrid.CellSize;
            if (gap * gap > search.Reach)
                break;
            for (var dx = -ring; dx <= ring; dx++)
            {
                var step = Math.Abs(dx) == ring ? 1 : Math.Max(1, 2 * ring);
                for (var dz = -ring; dz <= ring; dz += step)
                    SearchCell(x + dx, z + dz, excludeTarget, ref search);
            }
        }
        return search.Best;
    }

    private void SearchCell(int x, int z, Character? excludeTarget, ref Search search)
    {
        for (var i = _projectileGrid.First(x, z); i >= 0; i = _projectileGrid.Next(i))
        {
            var enemy = _projectileGrid[i];
            if (search.IsBetter(enemy, i, out var distance) && IsTarget(enemy, excludeTarget, null))
                search.Take(enemy, i, distance);
        }
    }
}
