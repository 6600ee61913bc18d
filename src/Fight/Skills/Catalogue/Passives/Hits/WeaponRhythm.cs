namespace Quorvane;

// Skills that depend on the rhythm of weapon attacks and casts.

/// <summary>Each cast adds a charge, which strengthens one weapon attack.</summary>
public sealed class Charge : SkillController, IStartsAttack, IEndsAttack
{
    private EffectSkill? _chargeEffect;

    public void AttackStarts(SkillData attack)
    {
        if (attack.IsWeaponLine || SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Charge, Owner, 1, true) is not { } charged)
            return;
        _chargeEffect = charged;
        ApplySkillStat(Owner, StatType.Weapon_Damage_Mult);
    }

    public void AttackEnds(SkillData attack)
    {
        if (!attack.IsWeaponLine || _chargeEffect is null)
            return;
        _chargeEffect.MinusCount();
        if (_chargeEffect.Count > 0)
            return;
        RemoveEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Charge, Owner);
        RemoveSkillStat(Owner);
        _chargeEffect = null;
    }
}

/// <summary>The longer the pause between weapon attacks, the larger and stronger the next one. Skills that it triggers gain no damage.</summary>
public sealed class ChargedStrike : SkillController, IStartsAttack, IEndsAttack
{
    private static readonly StatType[] ChargedStats = [StatType.Weapon_Damage_Mult, StatType.WeaponSkillSize];

    private float _elapsedTime;

    public void AttackStarts(SkillData attack)
    {
        if (attack.SkillCategory != SkillCategory.Weapon)
            return;
        foreach (var stat in ChargedStats)
            SkillManager.AddStat(SkillData.SkillKey, Owner, stat, _elapsedTime * OwnStat(stat), true);
        _elapsedTime = 0;
    }

    /// <summary>Keeps the size bonus, because the weapon strikes only after this call.</summary>
    public void AttackEnds(SkillData attack)
    {
        if (attack.SkillCategory == SkillCategory.Weapon)
            SkillManager.AddStat(SkillData.SkillKey, Owner, StatType.Weapon_Damage_Mult, 0, true);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        _elapsedTime += World.DeltaTime;
    }
}
