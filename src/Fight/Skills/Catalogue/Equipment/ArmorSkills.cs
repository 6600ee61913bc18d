namespace Quorvane;

// Skills of armor, helmets and gloves.

public sealed class EQ_HitCounterAttack : PassiveStatApplier;
public sealed class EQ_HitCounterAttackChance_Increase : PassiveSubSkill;
public sealed class EQ_HitRage_Berserk : PassiveStatApplier;
public sealed class EQ_MoriboundShield_ShieldIncrease : PassiveSubSkill;
public sealed class EQ_MoriboundDamageReduce_Duration : PassiveSubSkill;
public sealed class EQ_MoriboundDamageReduce_Increase : PassiveSubSkill;
public sealed class EQ_Revive_Increase : PassiveSubSkill;

/// <summary>Projectiles gain damage with each enemy they pierce.</summary>
public sealed class EQ_PierceFixedDamage : SkillController
{
    public override ShownValue[] ShownValues => [ShownValue.Share(Skill.DamageBonusPerHit)];
}

/// <summary>Projectiles gain damage per ricochet.</summary>
public sealed class EQ_RicochetFixedDamage : SkillController
{
    public override ShownValue[] ShownValues => [ShownValue.Share(Skill.DamageBonusPerHit)];
}

public sealed class EQ_DefenceKillStack() : KillGrowth(StatType.Defence_Mult);

public sealed class EQ_DefenceKillStack_ReduceDamage() : KillGrowth(StatType.DamageReduction)
{
    public override void Killed(Character target, DamageInfo hit)
    {
        if (!TryTrigger())
            return;
        SetCooltime();
        base.Killed(target, hit);
    }
}

/// <summary>Killed enemies explode; the owner's defense adds damage.</summary>
public sealed class EQ_DefenceKillStack_AOE : SkillController, IKills
{
    public override ShownValue[] ShownValues => [ShownValue.Share(SkillData.GetDamageShare(Level, Owner) * DefenseBonusFactor)];

    public void Killed(Character target, DamageInfo hit) =>
        Spawn("EQ_DefenceKillStack_AOE_Explosion", target.HitPos.Position, damage: GetSkillDamage() * DefenseBonusFactor);
}

public sealed class EQ_HitCounterAttack_Heal : SkillController, ICounters
{
    public void Countered(DamageInfo hit) =>
        Owner.Heal(Owner.Stats.LostHp * OwnStat(StatType.MaxHp_Recovery), true);
}

/// <summary>Countering starts a stance that grows with every hit taken while it lasts.</summary>
public sealed class EQ_HitCounterAttack_Recovery : SkillController, ICounters, ITakesHit
{
    public void Countered(DamageInfo hit) => RaiseStance(SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_CounterStance, Owner));

    public void HitTaken(DamageInfo hit) =>
        RaiseStance(Owner.FindEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_CounterStance));

    private void RaiseStance(EffectSkill? stance)
    {
        if (stance is null)
            return;
        stance.AddCount(1);
        ApplySkillStat(Owner, StatType.WeaponCounterAttackChance, stance.Count);
        ApplySkillStat(Owner, StatType.WeaponCounterAttackDamage, stance.Count);
        ScheduleStatRemoval(stance, Owner);
    }
}

public sealed class EQ_HitCounterAttackChance : SkillController, ITakesHit
{
    public void HitTaken(DamageInfo hit) =>
        GrantBuff(SkillEffectName.Buff_EQ_HitCounterAttackChance, StatType.WeaponCounterAttackChance, 1);
}

/// <summary>Raises its parent skill's stack limit.</summary>
public sealed class EQ_HitCounterAttackChance_Stack : SkillController
{
    public override void UpdateSkillStat()
    {
        if (GetParentSkillController() is { } parent)
            Owner.Stats.SetModifierStat(parent.SkillData.SkillKey, StatType.Max_SkillStack, OwnStat(StatType.None));
    }
}

public sealed class EQ_HitRage : SkillController, ITakesHit
{
    public void HitTaken(DamageInfo hit)
    {
        if (CheckTriggerChance())
            AddRageShare(StatType.Rage_Add);
    }
}

public sealed class EQ_HitRage_Buff : SkillController, ITakesHit
{
    public void HitTaken(DamageInfo hit)
    {
        if (CheckTriggerChance())
            GrantBuff(SkillEffectName.Buff_EQ_MoriboundDamageReduce, StatType.All_AttackSpeed, 1);
    }
}

/// <summary>Enemies that hit its owner attack more slowly from then on; those that touch him are knocked back for longer.</summary>
public sealed class EQ_MoriboundShield : SkillController, ITakesAttack, ITouched
{
    public void AttackTaken(DamageInfo hit)
    {
        if (hit.Attacker != Owner)
            ApplySkillStat(hit.Attacker, StatType.All_AttackSpeed);
    }

    public void Touched(Character opponent) =>
        opponent.KnockBack(null, opponent.Position - Owner.Position, Player.TouchPushTime / (1 + OwnStat(StatType.All_AttackSpeed)), true);
}

/// <summary>Comes only once.</summary>
public sealed class EQ_MoriboundShield_Shield : LowHealthShield
{
    private bool _isActivated;

    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ShownValue.Share(HealthThreshold)];

    protected override bool CanProtect => !_isActivated;

    protected override void Protect()
    {
        _isActivated = true;
        base.Protect();
    }
}

/// <summary>At low health, reduces damage taken for a while.</summary>
public sealed class EQ_MoriboundDamageReduce : SkillController, ITakesHit
{
    public void HitTaken(DamageInfo hit)
    {
        // The hit hasn't cost any health yet, but the next one must already be weaker.
        var remainingHp = Owner.Stats.CurrentHp - (Owner.Stats.HitBlockCount > 0 ? 0 : BigNumber.Max(0, hit.Damage - Owner.Stats.TotalShield));
        if (CheckSkillAvailable() && remainingHp > 0 && remainingHp < Owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Ratio)
            && ApplyTimedStat(SkillEffectType.Buff, SkillEffectName.Buff_EQ_MoriboundDamageReduce, Owner, StatType.DamageReduction,
                effectImageName: "EQ_MoriboundDamageReduce") is not null)
            SetCooltime();
    }
}

public sealed class EQ_Revive() : Revival(invincibleSeconds: 1)
{
    public override void ReviveOwner()
    {
        base.ReviveOwner();
        FindSkill<EQ_Revive_Buff>()?.GrantRevivalBuff();
    }
}

public sealed class EQ_Revive_Buff : SkillController
{
    public void GrantRevivalBuff() => GrantAllStats(SkillEffectName.Buff_EQ_Revive);
}
