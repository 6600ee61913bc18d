namespace Quorvane;

/// <summary>Weapons attack slowly, hit hard and knock enemies back.</summary>
public sealed class HeavyBlow : PassiveStatApplier, ILandsAttack
{
    private float _previousSpeed;

    /// <summary>Extra damage per hit, and the share of hits lost.</summary>
    public override ShownValue[] ShownValues
    {
        get
        {
            var (weapon, level) = (Weapon.SkillData, Weapon.Level);
            // The bonus keeps the value of the highest speed so far.
            var currentBonus = Owner?.Stats.GetSkillStat(SkillData.SkillKey, StatType.Weapon_Damage_Mult).ToFloat() ?? 0;
            var bonus = currentBonus > 0 ? currentBonus : SpeedToConvert(Weapon) * OwnStat(StatType.Weapon_Damage_Mult);
            return
            [
                ShownValue.Share(bonus / (1 + weapon.GetDamageBonus(level, Owner) - currentBonus)),
                ShownValue.Share(1 - weapon.GetCooldownBySpeed(level, Owner) / weapon.GetHeavyCooldown(Owner)),
            ];
        }
    }

    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (hit.IsWeaponAttack)
            target.KnockBack(Owner, target.Position - Owner.Position, OwnStat(StatType.Knockback));
    }

    /// <summary>Converts the lost attack speed into damage.</summary>
    protected override void FrameStep()
    {
        base.FrameStep();
        if (Owner.WeaponSkill is not { } weapon)
            return;
        var speed = SpeedToConvert(weapon);
        if (speed == _previousSpeed)
            return;
        _previousSpeed = speed;
        ApplySkillStat(Owner, StatType.Weapon_Damage_Mult, speed);
    }

    private float SpeedToConvert(WeaponSkillController weapon) => 2 / weapon.SkillData.Cooltime + weapon.SkillData.GetCastSpeed(weapon.Level, Owner);
}
