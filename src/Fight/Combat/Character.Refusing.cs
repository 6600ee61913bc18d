namespace Quorvane.Combat;

// What makes a hit fail, or weakens it.
public partial class Character
{
    private const float ParriedShare = 0.25f;

    /// <summary>Checks everything that can stop the hit. Rolls dice, so two calls may differ.</summary>
    public bool IsAttackable(DamageInfo damage)
    {
        if (IsDead)
            return false;
        foreach (var skill in Answering<IThreatened>())
            skill.Threatened();
        if (FindImmunity(damage) is { } immunity)
            return Refuse(immunity);
        foreach (var skill in Answering<IAbsorbsHits>())
        {
            if (skill.Absorb(damage))
                return Refuse(FloatingWord.Absorbed);
        }
        if (CheckEvade() || IsAllEvade)
        {
            foreach (var skill in Answering<IEvades>())
                skill.Evaded(damage.Attacker);
            Battle?.Sound?.PlaySound(SFXType.Dash, true);
            return Refuse(FloatingWord.Evaded);
        }
        if (!IsWellAimed(damage))
        {
            Battle?.Sound?.PlaySound(SFXType.Dash, true);
            return Refuse(FloatingWord.Missed);
        }
        return true;
    }

    public bool CheckEvade() => Roll(StatType.Evasion);

    public bool CheckParrying() => Roll(StatType.Parrying);

    /// <summary>Only the blinded miss.</summary>
    private static bool IsWellAimed(DamageInfo damage) =>
        damage.Attacker.GetSkillController(damage.SkillName)?.CheckAttackAccuracy()
        ?? (damage.Attacker.Stats.GetStat(StatType.Accuracy) is var accuracy && (accuracy >= 0 || Gambler.Gamble(1 + accuracy)));

    private bool Roll(StatType chance) =>
        World.Random.Chance(Math.Min(chance.GetMaxStatValue(), Stats.GetStat(chance).ToFloat()));

    private bool Refuse(FloatingWord word)
    {
        Say(word);
        return false;
    }

    private FloatingWord? FindImmunity(DamageInfo damage)
    {
        if (IsInvincible)
            return FloatingWord.Invincible;
        if (damage.IsWeaponAttack && Stats.GetStat(StatType.ImmunePhysics) > 0)
            return FloatingWord.PhysicalImmunity;
        if (damage.Attribute == SkillAttribute.None)
            return null;
        if (Stats.GetStat(StatType.ImmuneElementals) > 0)
            return FloatingWord.ElementalImmunity;
        return CheckAttributeResistIsImmune(damage)
            ? FloatingWord.ElementalImmunity with { Color = ElementColours.Of(damage.Attribute).Main }
            : null;
    }

    /// <summary>Returns a weaker copy of the hit, because the original may still hit others at full strength.</summary>
    private DamageInfo Parry(DamageInfo damage)
    {
        var parried = damage.Clone();
        parried.Damage *= ParriedShare;
        Say(FloatingWord.Parried);
        foreach (var skill in Answering<IParries>())
            skill.Parried();
        return parried;
    }
}
