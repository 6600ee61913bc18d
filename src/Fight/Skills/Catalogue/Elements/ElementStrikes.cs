namespace Quorvane;

// Elemental hits for weapons, and damage bonuses.

public sealed class Fire_Strike : ElementStrike;
public sealed class Ice_Strike : ElementStrike;
public sealed class Wind_Strike : ElementStrike;
public sealed class Light_Strike : ElementStrike;
public sealed class Dark_Strike : ElementStrike;

/// <summary>Strikes everyone around the target instead.</summary>
public sealed class Lightning_Strike : SkillController, ILandsAttack
{
    protected override float SecondsPerRoll => SecondsPerAttack;

    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (CheckTriggerChance() && hit.IsWeaponAttack)
            Spawn("Lightning_Strike_Explosion", target.HitPos.Position);
    }
}

public sealed class Weapon_Damage : PassiveStatApplier;
public sealed class Fire_Damage : PassiveStatApplier;
public sealed class Ice_Damage : PassiveStatApplier;
public sealed class Lightning_Damage : PassiveStatApplier;
public sealed class Wind_Damage : PassiveStatApplier;
public sealed class Light_Damage : PassiveStatApplier;
public sealed class Dark_Damage : PassiveStatApplier;
