namespace Quorvane;

// Heals and shields that also damage enemies.

/// <summary>A heal hurts some enemies, as often as the cooldown allows.</summary>
public sealed class RecoveryRecoil : SkillController, IHealed
{
    /// <summary>The number of targets comes from its row alone.</summary>
    public override ShownValue[] ShownValues => [.. base.ShownValues[..^1], new(SkillData.BaseSkillCount)];

    public void Healed(BigNumber overflow)
    {
        if (!CheckSkillAvailable() || Battle?.EnemyFinder.FindRandomEnemies(
                Owner.Opponents, Owner.Position, GetSkillRange(), SkillData.BaseSkillCount, ignoreElitePriority: true) is not { Count: > 0 } targets)
            return;
        SetCooltime();
        // Reactions may search again, and the finder reuses its list.
        foreach (var enemy in targets.ToArray())
        {
            enemy.Damaged(CreateHit(enemy, GetSkillDamage(), CalcCritical(), true));
            enemy.ShowSkillEffect("RecoveryRecoil");
        }
        UIUseSkillAnimation();
    }
}

/// <summary>Every few heals, explodes for a share of max HP.</summary>
public sealed class BloodBurst : SkillController, IHealed
{
    private int _stack;

    /// <summary>A share of max HP, without damage bonuses.</summary>
    public override ShownValue[] ShownValues => [ShownValue.Share(OwnStat(StatType.Damage)), ValueOf(StatType.Max_SkillStack)];

    public void Healed(BigNumber overflow)
    {
        if (++_stack < OwnStat(StatType.Max_SkillStack))
            return;
        _stack = 0;
        Spawn("BloodBurst", Owner.HitPos.Position, damage: Owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.Damage));
    }
}

/// <summary>Each new or renewed shield also explodes, scaled by its amount.</summary>
public sealed class EnergyBurst : SkillController, IShielded
{
    public override ShownValue[] ShownValues => [new(SkillData.GetDamageShare(Level, Owner))];

    public void Shielded(BigNumber amount) =>
        Spawn("EnergyBurst_Explosion", Object.Position, damage: SkillData.GetSkillDamage(Owner, Level, amount, 0));
}
