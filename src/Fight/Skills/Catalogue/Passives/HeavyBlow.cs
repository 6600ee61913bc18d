namespace Quorvane;

/// <summary>Weapons strike seldom, but hard, and push back whom they hit.</summary>
public sealed class HeavyBlow : PassiveStatApplier, ILandsAttack
{
    private float _previousSpeed;

    /// <summary>What is left of the harder blows, which are fewer.</summary>
    public override ShownValue[] Told
    {
        get
        {
            var (weapon, level, raise) = (Weapon.SkillData, Weapon.Level, Strength(Weapon) * GetSkillStat(StatType.Weapon_Damage_Mult, true));
            var usual = 1 + weapon.DamageMultiplier(level, Owner) - (Owner?.Owned<HeavyBlow>() is null ? 0 : raise);
            return [ShownValue.Share((usual + raise) / usual * weapon.GetFreeCooltime(level, Owner) / weapon.GetHeavyCooltime(Owner) - 1)];
        }
    }

    public void AttackLanded(Character target, DamageInfo damage)
    {
        if (damage.IsWeaponAttack)
            target.KnockBack(Owner, target.Position - Owner.Position, GetSkillStat(StatType.Knockback, true));
    }

    /// <summary>What the slow pace costs, the blow gets back.</summary>
    protected override void FrameStep()
    {
        base.FrameStep();
        if (Owner.WeaponSkill is not { } weapon)
            return;
        var speed = Strength(weapon);
        if (speed == _previousSpeed)
            return;
        _previousSpeed = speed;
        ApplySkillStat(Owner, StatType.Weapon_Damage_Mult, speed);
    }

    private float Strength(WeaponSkillController weapon) => 2 / weapon.SkillData.Cooltime + weapon.SkillData.GetSpeed(weapon.Level, Owner);
}
