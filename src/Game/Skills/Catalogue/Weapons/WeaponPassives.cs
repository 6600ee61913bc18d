namespace Quorvane;

// Skills that are bound to one weapon: they act only while the hero wears it, or only on its hits.

/// <summary>Arrows slow whom they hit, and more arrows at once hurt more.</summary>
public sealed class Bow_Slow : SkillController
{
    public override void Hit_PassiveEffect_Once(Character target, DamageInfo damage)
    {
        if (damage.skillName == SkillName.Arrow)
            GrantTimed(SkillEffectType.Debuff, SkillEffectName.Debuff_Bow_Slow, target, StatType.MoveSpeed_Mult, 1);
    }

    public override float GetSkillValue() => Linked<Arrow>() is { skillData: var bow }
        ? GetSkillStat(StatType.Damage_Mult, true) * (bow.GetSkillCount(level, owner) - bow.baseSkillCount)
        : 0;
}

public sealed class Dagger_Evasion() : StatPerWeapon(SkillName.Dagger, StatType.Evasion);

public sealed class Sword_Parrying() : StatPerWeapon(SkillName.Sword, StatType.Parrying, 0.25f);

/// <summary>Turns an evaded hit into a shield, whatever the weapon.</summary>
public sealed class Shield_ResetCooltime : SkillController
{
    public override void Evade_PassiveEffect_Once(Character target) => GiveShield();
}

public sealed class Dagger_RuneSkill : SkillController
{
    public override void Evade_PassiveEffect_Once(Character target)
    {
        if (owner is Player { playerState.equipWeaponType: SkillName.Dagger })
            GiveShield();
    }
}

/// <summary>A parried hit gives back some of the lost hit points.</summary>
public sealed class Sword_RuneSkill : SkillController
{
    public override void Activate_PassiveEffect()
    {
        if (owner is Player { playerState.equipWeaponType: SkillName.Sword })
            owner.Heal((owner.stats.GetStat(StatType.Hp) - owner.stats.currentHP) * GetSkillStat(StatType.LostHp_Recovery), true);
    }
}

/// <summary>Gives its stats to a hero who has kept up a shield for a while.</summary>
public sealed class Shield_RuneSkill : Passive_SubSkill
{
    private const float RequiredHoldTime = 5;

    private float _heldFor;
    private bool isBuffApplied;

    protected override void FrameStep()
    {
        if (owner is not Player { playerState.equipWeaponType: SkillName.Shield })
            return;
        base.FrameStep();
        _heldFor = owner.stats.totalShield > 0 ? _heldFor + World.DeltaTime : 0;
        if (isBuffApplied == _heldFor >= RequiredHoldTime)
            return;
        isBuffApplied = !isBuffApplied;
        if (isBuffApplied)
            ApplySkillStat_All(owner, forceApply: true);
        else
            RemoveSkillStat(owner);
    }
}
