namespace Quorvane;

// Skills that live on the change between weapon attacks and casts.

/// <summary>Casts charge the next weapon attacks.</summary>
public sealed class Charge : SkillController
{
    private EffectSkill? effect;

    public override void Attack_PassiveEffect(Character owner, Character? target, bool isWeaponAttack)
    {
        if (isWeaponAttack || SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Charge, owner, 1, true) is not { } charged)
            return;
        effect = charged;
        ApplySkillStat(owner, StatType.Weapon_Damage_Mult);
    }

    public override void RemovePassiveEffectAfterAttack(Character target, bool isWeaponAttack)
    {
        if (!isWeaponAttack || effect is null)
            return;
        effect.MinusCount();
        if (effect.count > 0)
            return;
        RemoveEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Charge, owner);
        RemoveSkillStat(owner);
        effect = null;
    }
}

/// <summary>The longer the weapons have rested, the harder the next blow.</summary>
public sealed class ChargedStrike : SkillController
{
    private static readonly StatType[] Charged = [StatType.Weapon_Damage_Mult, StatType.WeaponSkillSize];

    private float elapsedTime;

    public override void Attack_PassiveEffect(Character owner, Character? target, bool isWeaponAttack)
    {
        if (!isWeaponAttack)
            return;
        foreach (var stat in Charged)
            SkillManager.AddStat(skillData.skillKey, owner, stat, elapsedTime * GetSkillStat(stat, true), false);
        elapsedTime = 0;
    }

    public override void RemovePassiveEffectAfterAttack(Character target, bool isWeaponAttack)
    {
        if (isWeaponAttack)
            RemoveSkillStat(owner);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        elapsedTime += World.DeltaTime;
    }
}
