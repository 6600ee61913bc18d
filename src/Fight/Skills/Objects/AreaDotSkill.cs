using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Burning ground, storms, beams: damages everyone inside at intervals while it lasts.</summary>
public abstract class AreaDotSkill : GridAreaSkill
{
    /// <summary>Fighters in the area.</summary>
    public readonly List<Character> Enemies = [];

    private readonly Dictionary<Character, double> _nextHitAt = [];
    private double _nextTickAt;
    private double _nextCalcAt;

    /// <summary>Seconds between two hits on the same fighter.</summary>
    protected virtual float GetCurrentInterval() => SkillData.GetSkillDamageInterval(Level, Owner);

    /// <summary>Sets the damage of the next hits, which a shorter interval doesn't reduce.</summary>
    protected virtual void CalcTickDamage()
    {
        Damage.Damage = SkillData.GetSkillDamage(Owner, Level, ElapsedTime) * SkillData.GetBaseDamageInterval();
        Damage.CriticalTier = GetSkillController()?.CalcCritical() ?? 0;
    }

    protected virtual void ApplyDamageSafe(Character enemy)
    {
        OnHitSuccess(enemy);
        if (!enemy.IsDead)
            return;
        Enemies.Remove(enemy);
        _nextHitAt.Remove(enemy);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        Damage.IsAoeAttack = SkillData.HasTag(SkillTag.AOE);
        Damage.IsDotAttack = true;
        enemy.Damaged(Damage);
    }

    protected override void Activated()
    {
        base.Activated();
        (_nextTickAt, _nextCalcAt) = (0, 0);
    }

    protected override void FrameStep()
    {
        if (IsSkillPreparing || !IsTimeFor(_nextTickAt))
            return;
        var interval = GetCurrentInterval();
        var tick = GetEventTime(_nextTickAt, World.Time);
        _nextTickAt = tick + (IsGridDetectionActive ? Math.Min(GridScanInterval, interval) : interval);
        if (IsGridDetectionActive)
            Scan(Enemies);
        if (!IsGridDetectionActive || IsTimeFor(_nextCalcAt))
        {
            CalcTickDamage();
            _nextCalcAt = GetEventTime(_nextCalcAt, tick) + interval;
        }
        for (var i = Enemies.Count - 1; i >= 0; i--)
        {
            if (i >= Enemies.Count)
                continue;
            if (Enemies[i].IsDead)
                Enemies.RemoveAt(i);
            else
                HitIfDue(Enemies[i], interval, tick);
        }
    }

    protected override void ContactEnter(Collider other)
    {
        if (IsGridDetectionActive || OpponentOf(other) is not { } fighter)
            return;
        Enemies.Add(fighter);
        if (!IsDue(fighter))
            return;
        CalcTickDamage();
        HitIfDue(fighter, GetCurrentInterval(), World.Time);
    }

    protected override void ContactExit(Collider other)
    {
        if (!IsGridDetectionActive && other.Object.Get<Character>() is { } fighter)
            Enemies.Remove(fighter);
    }

    protected override void Deactivated()
    {
        Enemies.Clear();
        _nextHitAt.Clear();
        base.Deactivated();
    }

    private bool IsDue(Character fighter) => !_nextHitAt.TryGetValue(fighter, out var due) || IsTimeFor(due);

    private void HitIfDue(Character fighter, float interval, double now)
    {
        if (!IsDue(fighter))
            return;
        _nextHitAt[fighter] = GetEventTime(_nextHitAt.GetValueOrDefault(fighter), now) + interval;
        ApplyDamageSafe(fighter);
    }

    // A hit happens in the frame nearest to its due time, and the next one counts from that time, not from the
    // frame. So damage doesn't depend on the frame rate, and slightly shorter intervals still take effect. Someone
    // who has just entered counts from the area's tick, or his next hit could fall due just after the next tick.
    private bool IsTimeFor(double due) => World.Time > due - World.DeltaTime / 2;

    private double GetEventTime(double due, double now) => now - due < GridScanInterval ? due : now;
}
