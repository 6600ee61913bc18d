namespace Quorvane.Combat;

// Queries for several targets.
public sealed partial class EnemyFinder
{
    /// <summary>Above any squared distance, so that one number sorts by priority, then by distance.</summary>
    private const double PriorityWeight = 1e9;

    private readonly List<Character> _candidates = new(256);

    /// <summary>The best targets in range, the best first.</summary>
    public List<Character> FindClosestEnemies(
        List<Character>? enemyList, Vector3 finderPosition, float range, int count, Character? excludeTarget = null,
        List<Character>? excludeTargets = null, bool useXZ = false)
    {
        _result.Clear();
        _sortKeys.Clear();
        if (enemyList is null || count <= 0)
            return _result;
        var (elitesFirst, obelisksAreNormal) = (ElitesFirst, ObelisksAreNormal);
        foreach (var enemy in enemyList)
        {
            var distance = DistanceSquared(enemy, finderPosition, useXZ);
            if (distance > range * range)
                continue;
            var sortKey = distance + GetTargetPriority(enemy.Type, elitesFirst, obelisksAreNormal) * PriorityWeight;
            if ((_result.Count < count || sortKey < _sortKeys[^1]) && IsTarget(enemy, excludeTarget, excludeTargets))
                Insert(enemy, sortKey, count);
        }
        return _result;
    }

    /// <summary>Random targets in range; better kinds are drawn first, obelisks last.</summary>
    public List<Character> FindRandomEnemies(
        List<Character>? enemyList, Vector3 finderPosition, float range, int count, Character? excludeTarget = null,
        List<Character>? excludeTargets = null, bool useXZ = false, bool ignoreElitePriority = false)
    {
        _result.Clear();
        _candidates.Clear();
        if (enemyList is null || count <= 0)
            return _result;
        foreach (var enemy in enemyList)
        {
            if (DistanceSquared(enemy, finderPosition, useXZ) <= range * range && IsTarget(enemy, excludeTarget, excludeTargets))
                _candidates.Add(enemy);
        }
        var elitesFirst = ElitesFirst && !ignoreElitePriority;
        var start = 0;
        for (var priority = 0; priority <= DefaultPriority; priority++)
            start = DrawByPriority(priority, elitesFirst, start, count);
        DrawByPriority(ObeliskPriority, elitesFirst, start, count);
        return _result;
    }

    /// <summary>The ones with the most hit points left, anywhere.</summary>
    public List<Character> FindEnemiesHighCurHp(
        List<Character>? enemyList, int count, Character? excludeTarget = null, List<Character>? excludeTargets = null)
    {
        _result.Clear();
        if (enemyList is null || count <= 0)
            return _result;
        foreach (var enemy in enemyList)
        {
            if (!enemy.IsRunning || enemy.Stats.CurrentHp <= 0 || !IsTarget(enemy, excludeTarget, excludeTargets))
                continue;
            var index = _result.Count;
            while (index > 0 && enemy.Stats.CurrentHp > _result[index - 1].Stats.CurrentHp)
                index--;
            InsertAt(index, enemy, count);
        }
        return _result;
    }

    /// <summary>By maximum, then current hit points, lowest first; anywhere.</summary>
    public List<Character> FindEnemiesLowMaxHpThenLowCurHp(
        List<Character>? enemyList, int count, Character? excludeTarget = null, List<Character>? excludeTargets = null)
    {
        _result.Clear();
        if (enemyList is null || count <= 0)
            return _result;
        var obelisksAreNormal = ObelisksAreNormal;
        foreach (var enemy in enemyList)
        {
            if (!IsTarget(enemy, excludeTarget, excludeTargets))
                continue;
            var index = _result.Count;
            while (index > 0 && IsWeaker(enemy, _result[index - 1], obelisksAreNormal))
                index--;
            InsertAt(index, enemy, count);
        }
        return _result;
    }

    private static float DistanceSquared(Character enemy, Vector3 position, bool useXZ) =>
        useXZ ? Flat.DistanceSquared(enemy.Position, position) : Vector3.DistanceSquared(enemy.Position, position);

    private static bool IsWeaker(Character enemy, Character other, bool obelisksAreNormal)
    {
        var (isObelisk, isOtherObelisk) = (enemy.Type == CharacterType.Obelisk, other.Type == CharacterType.Obelisk);
        if (isObelisk != isOtherObelisk && !obelisksAreNormal)
            return isOtherObelisk;
        var hpOrder = enemy.Stats.GetStat(StatType.Hp).CompareTo(other.Stats.GetStat(StatType.Hp));
        return hpOrder < 0 || (hpOrder == 0 && enemy.Stats.CurrentHp < other.Stats.CurrentHp);
    }

    private void Insert(Character enemy, double sortKey, int count)
    {
        var index = _result.Count;
        while (index > 0 && sortKey < _sortKeys[index - 1])
            index--;
        InsertAt(index, enemy, count);
        _sortKeys.Insert(index, sortKey);
        if (_sortKeys.Count > count)
            _sortKeys.RemoveAt(count);
    }

    private void InsertAt(int index, Character enemy, int count)
    {
        if (index >= count)
            return;
        _result.Insert(index, enemy);
        if (_result.Count > count)
            _result.RemoveAt(count);
    }

    /// <summary>Draws candidates of one priority; returns where the next priority begins.</summary>
    private int DrawByPriority(int priority, bool elitesFirst, int start, int count)
    {
        var obelisksAreNormal = ObelisksAreNormal;
        var end = start;
        for (var i = start; i < _candidates.Count; i++)
        {
            if (GetTargetPriority(_candidates[i].Type, elitesFirst, obelisksAreNormal) != priority)
                continue;
            (_candidates[end], _candidates[i]) = (_candidates[i], _candidates[end]);
            end++;
        }
        for (var nextIndex = start; nextIndex < end && _result.Count < count; nextIndex++)
        {
            var drawnIndex = Session.Current.World.Random.Range(nextIndex, end);
            (_candidates[nextIndex], _candidates[drawnIndex]) = (_candidates[drawnIndex], _candidates[nextIndex]);
            _result.Add(_candidates[nextIndex]);
        }
        return end;
    }
}
