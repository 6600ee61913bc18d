namespace Quorvane;

/// <summary>Weapons strike seldom, but hard, and push back whom they hit.</summary>
public sealed class HeavyBlow : PassiveStatApplier, ILandsAttack
{
    private float _previousSpeed;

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
        var speed = 2 / weapon.SkillData.Cooltime + Owner.Stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat();
        if (speed == _previousSpeed)
            return;
        _previousSpeed = speed;
        ApplySkillStat(Owner, StatType.Weapon_Damage_Mult, speed);
    }
}
