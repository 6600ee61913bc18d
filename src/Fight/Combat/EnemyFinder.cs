namespace Quorvane.Combat;

/// <summary>Picks targets by kind if elites come first, then by distance; obelisks last unless treated as normal. Queries reuse the returned lists.</summary>
public sealed partial class EnemyFinder
{
    /// <summary>Priority of fighters without a special rank.</summary>
    private const int DefaultPriority = 3;

    private const int ObeliskPriority = 100;

    private readonly List<Character> _result = new(32);
    private readonly List<double> _sortKeys = new(32);

    private static bool ElitesFirst => BattleContext.Current?.IsElitePrimaryTarget == true;

    private static bool ObelisksAreNormal => BattleContext.Current?.TreatObeliskAsNormal == true;

    /// <summary>The lower, the better.</summary>
    public static int GetTargetPriority(CharacterType type, bool useElitePriority, bool treatObeliskAsNormal)
    {
        if (type == CharacterType.Obelisk && !treatObeliskAsNormal)
            return ObeliskPriority;
        return !useElitePriority ? 0 : type switch
        {
            CharacterType.Monster_Boss or CharacterType.Player_Enemy => 0,
            CharacterType.Monster_SuperElite => 1,
            CharacterType.Monster_Elite or CharacterType.Elite_Object => 2,
            _ => DefaultPriority,
        };
    }

    /// <summary>The best target in range. Where there are only obelisks, the weakest of the whole stage.</summary>
    public Character? FindClosestOneEnemy(
        List<Character>? enemyList, Vector3 finderPosition, float range, Character? excludeTarget = null,
        List<Character>? excludeTargets = null, bool useXZ = false, bool excludeObjectType = false)
    {
        if (enemyList is null)
            return null;
        var search = new Search(finderPosition, range, useXZ);
        for (var i = 0; i < enemyList.Count; i++)
        {
            var enemy = enemyList[i];
            if (search.IsBetter(enemy, i, out var distance) && !(excludeObjectType && enemy.Type == CharacterType.Object)
                && IsTarget(enemy, excludeTarget, excludeTargets))
                search.SetBest(enemy, i, distance);
        }
        return PreferWeakestObelisk(search.Best, finderPosition, excludeTarget, excludeTargets);
    }

    private static bool IsTarget(Character enemy, Character? excludeTarget, List<Character>? excludeTargets, bool seesStealth = false) =>
        enemy is { IsDead: false, IsDestroyed: false } && enemy.Type != CharacterType.ProjectileObject
        && enemy != excludeTarget && excludeTargets?.Contains(enemy) != true
        && (seesStealth || !enemy.ExistBuff(SkillEffectName.Buff_Stealth));

    private static Character? PreferWeakestObelisk(
        Character? closest, Vector3 finderPosition, Character? excludeTarget, List<Character>? excludeTargets)
    {
        if (closest?.Type != CharacterType.Obelisk || ObelisksAreNormal || BattleContext.Current is not IStageBattle stage)
            return closest;
        Character? weakest = null;
        foreach (var obelisk in stage.ObeliskList)
        {
            if (!IsTarget(obelisk, excludeTarget, excludeTargets, seesStealth: true))
                continue;
            var hpOrder = weakest is null ? -1 : obelisk.Stats.CurrentHp.CompareTo(weakest.Stats.CurrentHp);
            if (hpOrder < 0 || (hpOrder == 0 && Vector3.DistanceSquared(obelisk.Position, finderPosition)
                < Vector3.DistanceSquared(weakest!.Position, finderPosition)))
                weakest = obelisk;
        }
        return weakest ?? closest;
    }

    /// <summary>Keeps the best fighter seen so far; among equals, the first in the list.</summary>
    private struct Search(Vector3 origin, float range, bool useXZ)
    {
        private readonly bool _elitesFirst = ElitesFirst;
        private readonly bool _obelisksAreNormal = ObelisksAreNormal;
        private int _bestPriority = int.MaxValue;
        private int _bestIndex;
        private float _bestDistance = range * range;

        public Character? Best { get; private set; }

        public readonly bool IsBetter(Character enemy, int index, out float distance)
        {
            distance = useXZ
                ? Flat.DistanceSquared(enemy.Position, origin)
                : Vector3.DistanceSquared(enemy.Position, origin);
            if (distance > range * range)
                return false;
            var priority = PriorityOf(enemy);
            return priority < _bestPriority
                || (priority == _bestPriority && (distance < _bestDistance || (distance == _bestDistance && index < _bestIndex)));
        }

        public void SetBest(Character enemy, int index, float distance) =>
            (Best, _bestPriority, _bestIndex, _bestDistance) = (enemy, PriorityOf(enemy), index, distance);

        private readonly int PriorityOf(Character enemy) => GetTargetPriority(enemy.Type, _elitesFirst, _obelisksAreNormal);
    }
}
