/*
 * Binds each weapon enchantment to the echo skill it wakes. A weapon hit that passes the chance
 * test in Enchantment runs Strike, then activates the echo if the owner has it; the echo shortens
 * the cooldown of a random cooling skill of its element. Lightning replaces the strike, wind
 * extends it and dark also reacts to kills.
 */
namespace Quorvane;

// Elements on weapons: the first hit of each attack on a target may bring another one.

public sealed class EnchantWeapon_Fire() : Enchantment(SkillName.EnchantWeapon_Fire_1);
public sealed class EnchantWeapon_Ice() : Enchantment(SkillName.EnchantWeapon_Ice_1);
public sealed class EnchantWeapon_Light() : Enchantment(SkillName.EnchantWeapon_Light_1);

public sealed class EnchantWeapon_Lightning() : Enchantment(SkillName.EnchantWeapon_Lightning_1)
{
    /// <summary>
    /// The base strike is not called, so its direct hit is left out and the spawned object gets the
    /// target instead. The echo still follows, because it is activated after Strike returns.
    /// </summary>
    protected override void Strike(Character target) => Spawn("Thunderbolt_SkillObject", target.Position, target);
}

public sealed class EnchantWeapon_Wind() : Enchantment(SkillName.EnchantWeapon_Wind_1)
{
    protected override void Strike(Character target)
    {
        base.Strike(target);
        // Pushes along the line from this skill's object to the target, after the elemental hit
        // has been dealt.
        target.KnockBack(Owner, target.Position - Object.Position, GetSkillStat(StatType.Knockback, true));
    }
}

/// <summary>Counts its owner's kills as well.</summary>
public sealed class EnchantWeapon_Dark() : Enchantment(SkillName.EnchantWeapon_Dark_1)
{
    public override void DeadPassiveEffect(Character attacker, Character target, DamageInfo damageInfo) =>
        SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_EnchantWeapon_Dark, attacker, 1, true);
}

public sealed class EnchantWeapon_Fire_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Ice_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Lightning_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Wind_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Light_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Dark_1 : EnchantmentEcho;
