namespace Quorvane;

// Answers to what is done to the owner, and guards that circle him.

/// <summary>Strikes back more often, and harder; bows do so with arrows like any others.</summary>
public sealed class CounterAttack : PassiveStatApplier
{
    public override ShownValue[] Told => IsForBow ? base.Told[..1] : base.Told;
}

/// <summary>After some casts darkness seizes a few enemies and stuns them.</summary>
public sealed class CounterDark : SkillController, IStartsAttack
{
    private const int MaxTargets = 5;
    private const float StunSeconds = 2;

    public override ShownValue[] Told =>
    [
        Tell(StatType.Damage), new(GetSkillStat(StatType.TriggerCount, true) + 1), ShownValue.Seconds(GetCooldownDuration()), new(MaxTargets), ShownValue.Seconds(StunSeconds),
    ];

    public void AttackStarts(SkillData attack)
    {
        if (attack.IsWeaponLine || !IsReadyOrCounts())
            return;
        SetCooltime();
        Seize();
    }

    private void Seize()
    {
        var count = World.Random.Range(1, MaxTargets + 1);
        if (Battle?.EnemyFinder.FindClosestEnemies(Owner.Opponents, Owner.Position, GetSkillRange(), count) is not { Count: > 0 } found)
            return;
        var seized = found.ToArray();
        var hit = CreateHit(Owner, GetSkillDamage(), CalcCritical(), true);
        foreach (var enemy in seized)
        {
            SkillEffects.Show("CounterDark", enemy.Position, enemy.BodyWidth);
            enemy.Damaged(hit);
            enemy.AddCCState(Owner, SkillEffectName.Debuff_Stun, StunSeconds);
            Battle?.Sound?.PlaySound(SFXType.ui_soul_01, true);
            Owned<EQ_Dark>()?.CarryOff(enemy, hit.Clone());
        }
    }
}

/// <summary>Every hit that its owner takes brings the next ring of fire nearer.</summary>
public sealed class CounterFlame() : GuardCaster("CounterFlame_SkillObject"), IStruck
{
    private const float CutPerHit = 0.02f;

    public override ShownValue[] Told => [new(DefaultCastSummary.Count)];

    /// <summary>A flame burns whoever touches it, and hardly anybody touches two at a time.</summary>
    public override CastSummary? CastSummary => DefaultCastSummary with { Count = 1 };

    /// <summary>To the outer edge of the fires, which grow with their ring.</summary>
    public override float GetSkillRange() => SkillData.Size[0] * (CounterFlame_SkillObject.Ring + GetSkillSize(0).X);

    public void Struck(DamageInfo damage)
    {
        if (RemainCooltime > 1)
            SetRemainCooltime(RemainCooltime * (1 - CutPerHit));
    }
}

public sealed class CounterIce() : GuardCaster("CounterIce_SkillObject")
{
    public void ShieldOwner() => GiveShield(duration: GetSkillDuration());
}

public sealed class CounterWind() : Caster("CounterWind_SkillObject", TargetFindType.BaseOnCenter)
{
    /// <summary>Between two winds it reaches less far than ahead of them.</summary>
    private const float SureReach = 0.8f;

    public override float GetSkillRange() => SureReach * GetSkillSize(0).X;
}

/// <summary>Whoever misses is pushed back.</summary>
public sealed class EvadeCounterAttack : SkillController, IEvades
{
    public void Evaded(Character attacker) => Spawn("EvadeCounterAttack_Object", Owner.HitPos.Position, attacker);
}

/// <summary>Striking back heals half of the wound.</summary>
public sealed class MechanicalCounter : SkillController, ICounters
{
    private const float HealedShare = 0.5f;

    public void Countered(DamageInfo damage)
    {
        Owner.Heal(damage.Damage * HealedShare, true);
        UIUseSkillAnimation();
    }
}
