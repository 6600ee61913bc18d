namespace Quorvane;

/// <summary>Weapons strike seldom, but hard, and push back whom they hit.</summary>
public sealed class HeavyBlow : Passive_StatApplyer
{
    private float previousSpeed;

    public override void Hit_PassiveEffect_Once(Character target, DamageInfo damage)
    {
        if (damage.isWeaponAttack)
            target.KnockBack(owner, target.Position - owner.Position, GetSkillStat(StatType.Knockback, true));
    }

    /// <summary>What the slow pace costs, the blow gets back.</summary>
    protected override void FrameStep()
    {
        base.FrameStep();
        if (owner.weaponSkill is not { } weapon)
            return;
        var speed = 2 / weapon.skillData.cooltime + owner.stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat();
        if (speed == previousSpeed)
            return;
        previousSpeed = speed;
        ApplySkillStat(owner, StatType.Weapon_Damage_Mult, speed);
    }
}
