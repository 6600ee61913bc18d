namespace Quorvane;

/// <summary>Sends a ram spiraling outwards around its owner.</summary>
public sealed class BatteringRam : RelicSkill
{
    protected override bool Use() => Release("BatteringRam_SkillObject");
}

/// <summary>Damages and stuns enemies around its owner. Each hit he takes shortens the cooldown.</summary>
public sealed class Excaliver : RelicSkill, ITakesAttack
{
    private const float CooldownCutPerHit = 1;

    public override float GetSkillRange() => GetSkillSize(0).X;

    public void AttackTaken(DamageInfo hit) => SetRemainCooltime(RemainCooltime - CooldownCutPerHit);

    protected override bool Use() => Release("Excaliver_Area");
}

/// <summary>The enemies with the most HP take more damage for a while.</summary>
public sealed class Crown : RelicSkill, IAfflicts
{
    public void Afflict(Character target, int stacks) =>
        ApplyTimedStat(SkillEffectType.Debuff, SkillEffectName.Debuff_DualistCrown, target, StatType.TakenDamage, effectImageName: "DualistCrownMark");

    protected override bool Use()
    {
        if (Owner.IsCCStopBehavior || Battle!.EnemyFinder.FindEnemiesHighCurHp(Owner.Opponents, GetSkillCount(), Owner) is not { Count: > 0 } targets)
            return false;
        SetCooltime();
        foreach (var enemy in targets)
            Afflict(enemy, 0);
        return true;
    }
}

/// <summary>Slows enemies and their shots around the spot where its owner cast it.</summary>
public sealed class Hourglass : RelicSkill
{
    private const float DebuffDuration = 0.5f;

    public override ShownValue[] ShownValues => [ShownValue.Seconds(GetSkillDuration()), ValueOf(StatType.All_AttackSpeed_Mult)];

    /// <summary>Its size is a diameter.</summary>
    public override float GetSkillRange() => GetSkillSize(0).X / 2;

    public void ApplyDebuff(Character target)
    {
        if (target.IsDead || target.CheckIsFixedObject()
            || SetEffectSkillFixedDuration(SkillEffectType.Debuff, SkillEffectName.Debuff_Hourglass, target, DebuffDuration) is not { Duration: > 0 } slow)
            return;
        ApplySkillStat(target, StatType.MoveSpeed_Mult);
        ApplySkillStat(target, StatType.All_AttackSpeed_Mult);
        ScheduleStatRemoval(slow, target);
    }

    public void ApplyDebuff(IMovementEffectTarget target) => target.ApplyMovementEffect(
        SkillEffectName.Debuff_Hourglass, Math.Max(0, 1 + OwnStat(StatType.MoveSpeed_Mult)), DebuffDuration);

    protected override bool Use()
    {
        SetCooltime();
        Spawn("Hourglass_SkillObject", Owner.Position, damage: 0);
        return true;
    }
}

/// <summary>Heals its owner for a while at low health.</summary>
public sealed class WindOfRenewal : RelicSkill
{
    private const float HealthThreshold = 0.25f;

    private BigNumber _previousHp;

    public override ShownValue[] ShownValues =>
        [ShownValue.Seconds(GetSkillDuration()), ValueOf(StatType.MaxHp_Recovery), ShownValue.Share(HealthThreshold)];

    protected override bool Use()
    {
        var currentHp = Owner.Stats.CurrentHp;
        if (currentHp == _previousHp)
            return false;
        _previousHp = currentHp;
        // Upgrading the relic lengthens the healing.
        if (currentHp > Owner.Stats.GetStat(StatType.Hp) * HealthThreshold || SetEffectSkillFixedDuration(
                SkillEffectType.Buff, SkillEffectName.Buff_WindOfRenewal, Owner, GetSkillDuration(), effectImageName: "fx_WindOfRenewal") is not { } wind)
            return false;
        wind.Routine ??= HealWhile(wind);
        return true;
    }

    private IEnumerator<Wait> HealWhile(EffectSkill wind)
    {
        for (var timeUntilHeal = 0f; wind.Duration > 0; timeUntilHeal -= World.DeltaTime)
        {
            if (timeUntilHeal <= 0)
            {
                timeUntilHeal += OwnStat(StatType.CastTime_Flat);
                HealOwner();
            }
            yield return Wait.Frame;
        }
    }
}
