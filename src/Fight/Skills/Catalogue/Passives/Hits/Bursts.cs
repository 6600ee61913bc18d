namespace Quorvane;

// Recovery that hurts others.

/// <summary>A heal strikes some enemies, but not each of many small ones.</summary>
public sealed class RecoveryRecoil : SkillController, IHealed
{
    /// <summary>Nothing but its row decides how many it strikes.</summary>
    public override ShownValue[] Told => [.. base.Told[..^1], new(SkillData.BaseSkillCount)];

    public void Healed(BigNumber overflow)
    {
        if (!CheckSkillAvailable() || Battle?.EnemyFinder.FindRandomEnemies(
                Owner.Opponents, Owner.Position, GetSkillRange(), SkillData.BaseSkillCount, ignoreElitePriority: true) is not { Count: > 0 } found)
            return;
        SetCooltime();
        // Their reactions may search, too, and the finder has only one list.
        foreach (var enemy in found.ToArray())
        {
            enemy.Damaged(CreateHit(enemy, GetSkillDamage(), CalcCritical(), true));
            enemy.ShowSkillEffect("RecoveryRecoil");
        }
        UIUseSkillAnimation();
    }
}

/// <summary>Every few heals burst out, as strong as the owner's body.</summary>
public sealed class BloodBurst : SkillController, IHealed
{
    private int _stack;

    /// <summary>Of his body, which no other skill strengthens.</summary>
    public override ShownValue[] Told => [ShownValue.Share(GetSkillStat(StatType.Damage, true)), Tell(StatType.Max_SkillStack)];

    public void Healed(BigNumber overflow)
    {
        if (++_stack < GetSkillStat(StatType.Max_SkillStack, true))
            return;
        _stack = 0;
        Spawn("BloodBurst", Owner.HitPos.Position, damage: Owner.Stats.GetStat(StatType.Hp) * GetSkillStat(StatType.Damage, true));
    }
}

/// <summary>Every new shield bursts out, as strong as it is thick.</summary>
public sealed class EnergyBurst : SkillController, IShielded
{
    public override ShownValue[] Told => [new(SkillData.GetDamageShare(Level, Owner))];

    public void Shielded(BigNumber amount) =>
        Spawn("EnergyBurst_Explosion", Object.Position, damage: SkillData.GetSkillDamage(Owner, Level, amount, 0));
}
