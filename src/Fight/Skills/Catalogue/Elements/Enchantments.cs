namespace Quorvane;

// Weapon enchantments: an attack's first hit on a target may add an elemental hit.

public sealed class EnchantWeapon_Fire : Enchantment<EnchantWeapon_Fire_1>;
public sealed class EnchantWeapon_Ice : Enchantment<EnchantWeapon_Ice_1>;
public sealed class EnchantWeapon_Light : Enchantment<EnchantWeapon_Light_1>;

public sealed class EnchantWeapon_Lightning : Enchantment<EnchantWeapon_Lightning_1>
{
    protected override void Strike(Character target) => Spawn("Thunderbolt_SkillObject", target.Position, target);
}

public sealed class EnchantWeapon_Wind : Enchantment<EnchantWeapon_Wind_1>
{
    protected override void Strike(Character target)
    {
        base.Strike(target);
        target.KnockBack(Owner, target.Position - Object.Position, OwnStat(StatType.Knockback));
    }
}

/// <summary>Each kill also adds a buff stack, if the skill's row has a stack limit.</summary>
public sealed class EnchantWeapon_Dark : Enchantment<EnchantWeapon_Dark_1>, IKills
{
    public void Killed(Character target, DamageInfo hit) =>
        SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_EnchantWeapon_Dark, Owner, 1, true);
}

public sealed class EnchantWeapon_Fire_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Ice_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Lightning_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Wind_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Light_1 : EnchantmentEcho;
public sealed class EnchantWeapon_Dark_1 : EnchantmentEcho;
