namespace Quorvane;

// Reactions to attacks, and guards that orbit the owner.

/// <summary>More and stronger counter-attacks; a bow's arrows don't get stronger.</summary>
public sealed class CounterAttack : PassiveStatApplier
{
    public override ShownValue[] ShownValues => IsForBow ? base.ShownValues[..1] : base.ShownValues;
}

/// <summary>Every few casts, darkness damages and stuns a few enemies.</summary>
public sealed class CounterDark : SkillController, IStartsAttack
{
    private const int MaxTargets = 5;
    private const float StunSeconds = 2;

    public override ShownValue[] ShownValues =>
    [
        ValueOf(StatType.Damage), new(OwnStat(StatType.TriggerCount) + 1),
        ShownValue.Seconds(GetCooldownDuration()), new(MaxTargets), ShownValue.Seconds(StunSeconds),
    ];

    public void AttackStarts(SkillData attack)
    {
        if (attack.IsWeaponLine || !TryTrigger())
            return;
        SetCooltime();
        StrikeEnemies();
    }

    private void StrikeEnemies()
    {
        var count = World.Random.Range(1, MaxTargets + 1);
        if (Battle?.EnemyFinder.FindClosestEnemies(Owner.Opponents, Owner.Position, GetSkillRange(), count) is not { Count: > 0 } targets)
            return;
        var enemies = targets.ToArray();
        var hit = CreateHit(Owner, GetSkillDamage(), CalcCritical(), true);
        foreach (var enemy in enemies)
        {
            SkillVisuals.Show("CounterDark", enemy.Position, enemy.BodyWidth);
            enemy.Damaged(hit);
            enemy.AddCCState(Owner, SkillEffectName.Debuff_Stun, StunSeconds);
            Battle?.Sound?.PlaySound(SFXType.ui_soul_01, true);
            FindSkill<EQ_Dark>()?.TeleportAway(enemy, hit.Clone());
        }
    }
}

/// <summary>Flames orbit its owner. Each hit he takes shortens the cooldown.</summary>
public sealed class CounterFlame() : GuardCaster("CounterFlame_SkillObject"), ITakesHit
{
    private const float CooldownCutPerHit = 0.02f;

    public override ShownValue[] ShownValues => [new(DefaultCastSummary.Count)];

    /// <summary>Counted as one: an enemy rarely touches two flames at a time.</summary>
    public override CastSummary? CastSummary => DefaultCastSummary with { Count = 1 };

    /// <summary>Up to the flames' outer edge; they scale with their ring.</summary>
    public override float GetSkillRange() => SkillData.Size[0] * (CounterFlame_SkillObject.RingRadius + GetSkillSize(0).X);

    public void HitTaken(DamageInfo hit)
    {
        if (RemainCooltime > 1)
            SetRemainCooltime(RemainCooltime * (1 - CooldownCutPerHit));
    }
}

public sealed class CounterIce() : GuardCaster("CounterIce_SkillObject")
{
    public void ShieldOwner() => AddShield(duration: GetSkillDuration());
}

public sealed class CounterWind() : Caster("CounterWind_SkillObject", TargetFindType.BaseOnCenter)
{
    /// <summary>The share of its size that it covers even between winds.</summary>
    private const float MinReachShare = 0.8f;

    public override float GetSkillRange() => MinReachShare * GetSkillSize(0).X;
}

/// <summary>Dodging damages nearby enemies and knocks them back.</summary>
public sealed class EvadeCounterAttack : SkillController, IEvades
{
    public void Evaded(Character attacker) => Spawn("EvadeCounterAttack_Object", Owner.HitPos.Position, attacker);
}

/// <summary>Countering a hit heals half of it.</summary>
public sealed class MechanicalCounter : SkillController, ICounters
{
    private const float HealedShare = 0.5f;

    public void Countered(DamageInfo hit)
    {
        Owner.Heal(hit.Damage * HealedShare, true);
        UIUseSkillAnimation();
    }
}
