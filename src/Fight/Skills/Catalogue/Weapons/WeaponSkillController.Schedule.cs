namespace Quorvane.Skills;

// Makes weapons take turns: one normal attack every cooldown / weapon count.
public abstract partial class WeaponSkillController
{
    private const float MinSlotDuration = 0.0001f;

    private readonly List<BaseSkillObject> _distributedWeapons = [];
    private int _nextDistributedWeapon;
    private int _distributedWeaponCount;
    private float _distributedSlotInterval;
    private double _nextDistributedAttackTime;
    private bool _distributedScheduleStarted;

    /// <summary>Whether the weapons take turns instead of each keeping its own time.</summary>
    protected virtual bool DistributeNormalAttacks => false;

    public bool ControlsNormalAttack(BaseSkillObject weapon) => DistributeNormalAttacks && Weapons.Contains(weapon);

    protected override void LateStep()
    {
        if (!DistributeNormalAttacks)
            return;
        FindDistributedWeapons();
        if (_distributedWeapons.Count == 0 || Battle?.IsBattleStop() != false || CheckOwnerInability(Owner))
            _distributedScheduleStarted = false;
        else if (IsAttackDue())
            StartNextAttack();
    }

    private void ResetDistributedAttacks()
    {
        _distributedWeapons.Clear();
        _distributedScheduleStarted = false;
        (_nextDistributedWeapon, _distributedWeaponCount, _distributedSlotInterval) = (0, 0, 0);
    }

    private void FindDistributedWeapons()
    {
        _distributedWeapons.Clear();
        foreach (var weapon in Weapons)
        {
            if (weapon.IsNormalAttackWeapon)
                _distributedWeapons.Add(weapon);
        }
    }

    private bool IsAttackDue()
    {
        var count = _distributedWeapons.Count;
        var interval = Math.Max(MinSlotDuration, SkillData.GetSkillCooltime(Level, Owner) / count);
        if (!_distributedScheduleStarted)
        {
            _nextDistributedAttackTime = World.Time;
            _distributedScheduleStarted = true;
        }
        else if (count != _distributedWeaponCount || MathF.Abs(interval - _distributedSlotInterval) > 1e-6f * interval)
        {
            // A new interval keeps the remaining share of the wait.
            var remainingShare = (_nextDistributedAttackTime - World.Time) / _distributedSlotInterval;
            _nextDistributedAttackTime = World.Time + interval * Math.Clamp(remainingShare, 0, 1);
        }
        (_distributedSlotInterval, _distributedWeaponCount) = (interval, count);
        _nextDistributedWeapon %= count;
        return World.Time >= _nextDistributedAttackTime;
    }

    /// <summary>Lets the next weapon that can attack do so; if none can, restarts the schedule.</summary>
    private void StartNextAttack()
    {
        for (var i = 0; i < _distributedWeapons.Count; i++)
        {
            var index = (_nextDistributedWeapon + i) % _distributedWeapons.Count;
            if (!_distributedWeapons[index].TryStartScheduledNormalAttack())
                continue;
            _nextDistributedWeapon = (index + 1) % _distributedWeapons.Count;
            var nextAttackTime = _nextDistributedAttackTime + _distributedSlotInterval;
            _nextDistributedAttackTime = nextAttackTime > World.Time ? nextAttackTime : World.Time + _distributedSlotInterval;
            return;
        }
        _distributedScheduleStarted = false;
    }
}
