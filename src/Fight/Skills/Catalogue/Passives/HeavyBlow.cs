namespace Quorvane;

/// <summary>Weapons strike seldom, but hard, and push back whom they hit.</summary>
public sealed class HeavyBlow : PassiveStatApplier, ILandsAttack
{
    private float _previousSpeed;

    /// <summary>How much harder the blows are, and how many fewer.</summary>
    public override ShownValue[] Told
    {
        get
        {
            var (weapon, level) = (Weapon.SkillData, Weapon.Level);
            // It keeps what its owner's highest speed so far was worth.
            var given = Owner?.Stats.GetSkillStat(SkillData.SkillKey, StatType.Weapon_Damage_Mult).ToFloat() ?? 0;
            var raise = given > 0 ? given : Strength(Weapon) * GetSkillStat(StatType.Weapon_Damage_Mult, true);
            return
            [
                ShownValue.Share(raise / (1 + weapon.DamageMultiplier(level, Owner) - given)),
                ShownValue.Share(1 - weapon.GetFreeCooltime(level, Owner) / weapon.GetHeavyCooltime(Owner)),
            ];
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
