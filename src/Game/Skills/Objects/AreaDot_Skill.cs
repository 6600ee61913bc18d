/*
 * Hurts the fighters in an area repeatedly, each on a clock of its own. FrameStep runs the ticks:
 * with grid detection it refills the shared enemies list by scanning, otherwise ContactEnter and
 * ContactExit maintain that list. HitIfDue then checks a fighter's due time and passes the hit
 * through ApplyDamageSafe to OnHitSuccess, which fills in the damage flags and deals it.
 */
using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Burning ground, storms, beams: hurts everyone inside again and again for as long as it is there.</summary>
public abstract class AreaDot_Skill : GridArea_Skill
{
    /// <summary>Fighters in the area.</summary>
    public readonly List<Character> enemies = [];

    private readonly Dictionary<Character, double> _nextHitAt = [];
    private double _nextTickAt;
    private double _nextCalcAt;

    /// <summary>Seconds between two hits on the same fighter.</summary>
    protected virtual float GetCurrentInterval() => OrOne(skillData.GetSkillDamageInterval(level, owner));

    /// <summary>Sets what the next hits deal. A faster area strikes more often, not softer.</summary>
    protected virtual void CalcTickDamage()
    {
        var baseInterval = OrOne(skillData.GetSkillStat(StatType.DamageInterval)?.baseStat ?? 0);
        // Scaled by the base interval, not the current one: 20 damage at a base of 0.5 gives 10 a
        // hit, and still 10 when the current interval has shrunk to 0.25.
        damage.damage = skillData.GetSkillDamage(owner, level, elapsedTime) * baseInterval;
        damage.criticalTier = GetSkillController()?.CalcCritical() ?? 0;
    }

    protected virtual void ApplyDamageSafe(Character enemy)
    {
        OnHitSuccess(enemy);
        if (!enemy.isDead)
            return;
        enemies.Remove(enemy);
        _nextHitAt.Remove(enemy);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        damage.isAOEAttack = skillData.HasTag(SkillTag.AOE);
        damage.isDotAttack = true;
        enemy.Damaged(damage);
    }

    protected override void Activated()
    {
        base.Activated();
        (_nextTickAt, _nextCalcAt) = (0, 0);
    }

    protected override void FrameStep()
    {
        if (isSkillPreparing || World.Time < _nextTickAt)
            return;
        var interval = GetCurrentInterval();
        // With a scan interval of 0.1 and a hit interval of 0.5, the area looks for fighters five
        // times as often as it may hit the same one.
        _nextTickAt = World.Time + (IsGridDetectionActive ? Math.Min(gridScanInterval, interval) : interval);
        if (IsGridDetectionActive)
            Scan(enemies);
        if (!IsGridDetectionActive || World.Time >= _nextCalcAt)
        {
            CalcTickDamage();
            _nextCalcAt = World.Time + interval;
        }
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            // One hit may take several entries out of the list, so the index can lie past its end.
            if (i >= enemies.Count)
                continue;
            if (enemies[i].isDead)
                enemies.RemoveAt(i);
            else
                HitIfDue(enemies[i], interval);
        }
    }

    protected override void ContactEnter(Collider other)
    {
        if (IsGridDetectionActive || OpponentOf(other) is not { } fighter)
            return;
        enemies.Add(fighter);
        // Leaving doesn't erase the due time, so stepping out and in again brings no early hit.
        if (!IsDue(fighter))
            return;
        CalcTickDamage();
        HitIfDue(fighter, GetCurrentInterval());
    }

    protected override void ContactExit(Collider other)
    {
        if (!IsGridDetectionActive && other.Object.Get<Character>() is { } fighter)
            enemies.Remove(fighter);
    }

    protected override void Deactivated()
    {
        enemies.Clear();
        _nextHitAt.Clear();
        base.Deactivated();
    }

    private static float OrOne(float interval) => interval > 0 ? interval : 1;

    private bool IsDue(Character fighter) => !_nextHitAt.TryGetValue(fighter, out var due) || World.Time >= due;

    private void HitIfDue(Character fighter, float interval)
    {
        if (!IsDue(fighter))
            return;
        // Set before the hit, because a deadly one removes the entry again.
        _nextHitAt[fighter] = World.Time + interval;
        ApplyDamageSafe(fighter);
    }
}
