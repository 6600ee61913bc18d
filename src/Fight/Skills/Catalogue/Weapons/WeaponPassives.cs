namespace Quorvane;

// Skills tied to one weapon: they act only while the hero wields it, or only on its hits.

/// <summary>Arrows slow enemies, and deal more damage for each extra arrow per shot.</summary>
public sealed class Bow_Slow : SkillController, ILandsAttack, IAfflicts
{
    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (hit.SkillName == SkillName.Arrow)
            Afflict(target, 1);
    }

    public void Afflict(Character target, int stacks) =>
        ApplyTimedStat(SkillEffectType.Debuff, SkillEffectName.Debuff_Bow_Slow, target, StatType.MoveSpeed_Mult, stacks);

    public float ExtraArrowBonus => FindSkill<Arrow>() is { SkillData: var bow }
        ? OwnStat(StatType.Damage_Mult) * (bow.GetSkillCount(Level, Owner) - bow.BaseSkillCount)
        : 0;
}

public sealed class Dagger_Evasion() : StatPerWeapon(SkillName.Dagger, StatType.Evasion);

public sealed class Sword_Parrying() : StatPerWeapon(SkillName.Sword, StatType.Parrying, 0.25f);

/// <summary>Turns an evaded hit into a shield, whatever the weapon.</summary>
public sealed class Shield_ResetCooltime : SkillController, IEvades
{
    public void Evaded(Character attacker) => AddShield();
}

public sealed class Dagger_RuneSkill : SkillController, IEvades
{
    public void Evaded(Character attacker)
    {
        if (Owner is Player { PlayerState.EquipWeaponType: SkillName.Dagger })
            AddShield();
    }
}

/// <summary>A parried hit gives back some of the lost hit points.</summary>
public sealed class Sword_RuneSkill : SkillController, IParries
{
    public void Parried()
    {
        if (Owner is Player { PlayerState.EquipWeaponType: SkillName.Sword })
            Owner.Heal(Owner.Stats.LostHp * GetSkillStat(StatType.LostHp_Recovery), true);
    }
}

/// <summary>Gives its stats to a hero who has kept up a shield for a while.</summary>
public sealed class Shield_RuneSkill : PassiveSubSkill
{
    private const float RequiredHoldTime = 5;

    private float _heldFor;
    private bool _isBuffApplied;

    public override ShownValue[] ShownValues => [ValueOf(StatType.DamageReduction), ShownValue.Seconds(RequiredHoldTime)];

    protected override void FrameStep()
    {
        if (Owner is not Player { PlayerState.EquipWeaponType: SkillName.Shield })
            return;
        base.FrameStep();
        _heldFor = Owner.Stats.TotalShield > 0 ? _heldFor + World.DeltaTime : 0;
        if (_isBuffApplied == _heldFor >= RequiredHoldTime)
            return;
        _isBuffApplied = !_isBuffApplied;
        if (_isBuffApplied)
            ApplySkillStatAll(Owner, forceApply: true);
        else
            RemoveSkillStat(Owner);
    }
}
