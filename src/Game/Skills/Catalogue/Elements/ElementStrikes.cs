/*
 * Gives each elemental weapon strike and elemental damage passive a type of its own. The bodiless
 * classes take their behaviour from ElementStrike or Passive_StatApplyer, while Lightning_Strike
 * reacts to hits itself and spawns an explosion.
 */
namespace Quorvane;

// What weapons do besides cutting, once their hero has learnt an element.

public sealed class Fire_Strike : ElementStrike;
public sealed class Ice_Strike : ElementStrike;
public sealed class Wind_Strike : ElementStrike;
public sealed class Light_Strike : ElementStrike;
public sealed class Dark_Strike : ElementStrike;

/// <summary>Strikes everyone around the target instead.</summary>
public sealed class Lightning_Strike : SkillController
{
    public override void Hit_PassiveEffect_Once(Character target, DamageInfo damage)
    {
        // The chance is tested first, so it is evaluated for hits of other kinds too, though only
        // weapon hits can spawn the blast.
        if (CheckTriggerChance(damage.isWeaponAttack) && damage.isWeaponAttack)
            Spawn("Lightning_Strike_Explosion", target.hitPos.Position);
    }
}

public sealed class Weapon_Damage : Passive_StatApplyer;
public sealed class Fire_Damage : Passive_StatApplyer;
public sealed class Ice_Damage : Passive_StatApplyer;
public sealed class Lightning_Damage : Passive_StatApplyer;
public sealed class Wind_Damage : Passive_StatApplyer;
public sealed class Light_Damage : Passive_StatApplyer;
public sealed class Dark_Damage : Passive_StatApplyer;
