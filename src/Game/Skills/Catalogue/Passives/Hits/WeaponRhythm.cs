/*
 * Strengthens weapon attacks through a pair of hooks: AttackPassiveEffect runs for an attack and
 * sets the bonus, RemovePassiveEffectAfterAttack takes it back. Charge stores its bonus in a
 * counted buff that casts fill and weapon attacks use up, while ChargedStrike derives it from the
 * time since the last weapon attack.
 */
namespace Quorvane;

// Skills that live on the change between weapon attacks and casts.

/// <summary>Casts charge the next weapon attacks.</summary>
public sealed class Charge : SkillController
{
    /// <summary>
    /// Null while no charge is held, which lets the removal hook leave early.
    /// </summary>
    private EffectSkill? _effect;

    public override void AttackPassiveEffect(Character owner, Character? target, bool isWeaponAttack)
    {
        if (isWeaponAttack || SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Charge, owner, 1, true) is not { } charged)
            return;
        _effect = charged;
        // Applied once for the whole buff; further casts add to the count.
        ApplySkillStat(owner, StatType.Weapon_Damage_Mult);
    }

    public override void RemovePassiveEffectAfterAttack(Character target, bool isWeaponAttack)
    {
        if (!isWeaponAttack || _effect is null)
            return;
        _effect.MinusCount();
        // The bonus stays until the last charge is spent, then buff, stat and reference go
        // together.
        if (_effect.Count > 0)
            return;
        RemoveEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Charge, Owner);
        RemoveSkillStat(Owner);
        _effect = null;
    }
}

/// <summary>The longer the weapons have rested, the harder the next blow.</summary>
public sealed class ChargedStrike : SkillController
{
    private static readonly StatType[] Charged = [StatType.Weapon_Damage_Mult, StatType.WeaponSkillSize];

    private float _elapsedTime;

    public override void AttackPassiveEffect(Character owner, Character? target, bool isWeaponAttack)
    {
        if (!isWeaponAttack)
            return;
        // The bonus grows with the rest: 2 seconds at a stat of 0.1 add 0.2. The timer may only be
        // reset after both stats have read it.
        foreach (var stat in Charged)
            SkillManager.AddStat(SkillData.SkillKey, owner, stat, _elapsedTime * GetSkillStat(stat, true), false);
        _elapsedTime = 0;
    }

    public override void RemovePassiveEffectAfterAttack(Character target, bool isWeaponAttack)
    {
        // Ends the bonus with the attack it was meant for, so that it cannot pile up on the next
        // one.
        if (isWeaponAttack)
            RemoveSkillStat(Owner);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        _elapsedTime += World.DeltaTime;
    }
}
