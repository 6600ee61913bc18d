namespace Quorvane.Combat;

// What makes a hit fail, or weakens it.
public partial class Character
{
    private const float ParriedShare = 0.25f;

    /// <summary>Checks everything that can stop the hit. Rolls dice, so two calls may differ.</summary>
    public bool IsAttackable(DamageInfo hit)
    {
        if (IsDead)
            return false;
        foreach (var skill in SkillsOfType<IHitIncoming>())
            skill.HitIncoming();
        if (FindImmunity(hit) is { } immunity)
            return Refuse(immunity);
        foreach (var skill in SkillsOfType<IAbsorbsHits>())
        {
            if (skill.Absorb(hit))
                return Refuse(FloatingWord.Absorbed);
        }
        if (CheckEvade() || IsAllEvade)
        {
            foreach (var skill in SkillsOfType<IEvades>())
                skill.Evaded(hit.Attacker);
            Battle?.Sound?.PlaySound(SFXType.Dash, true);
            return Refuse(FloatingWord.Evaded);
        }
        if (!RollAccuracy(hit))
        {
            Battle?.Sound?.PlaySound(SFXType.Dash, true);
            return Refuse(FloatingWord.Missed);
        }
        return true;
    }

    public bool CheckEvade() => Roll(StatType.Evasion);

    public bool CheckParrying() => Roll(StatType.Parrying);

    /// <summary>Only the blinded miss.</summary>
    private static bool RollAccuracy(DamageInfo hit) =>
        hit.Attacker.GetSkillController(hit.SkillName)?.CheckAttackAccuracy()
        ?? (hit.Attacker.Stats.GetStat(StatType.Accuracy) is var accuracy && (accuracy >= 0 || Gambler.Gamble(1 + accuracy)));

    private bool Roll(StatType chance) =>
        World.Random.Chance(Math.Min(chance.GetMaxStatValue(), Stats.GetStat(chance).ToFloat()));

    private bool Refuse(FloatingWord word)
    {
        ShowWord(word);
        return false;
    }

    private FloatingWord? FindImmunity(DamageInfo hit)
    {
        if (IsInvincible)
            return FloatingWord.Invincible;
        if (hit.IsWeaponAttack && Stats.GetStat(StatType.ImmunePhysics) > 0)
            return FloatingWord.PhysicalImmunity;
        if (hit.Attribute == SkillAttribute.None)
            return null;
        if (Stats.GetStat(StatType.ImmuneElementals) > 0)
            return FloatingWord.ElementalImmunity;
        return CheckAttributeResistIsImmune(hit)
            ? FloatingWord.ElementalImmunity with { Color = ElementColors.Of(hit.Attribute).Main }
            : null;
    }

    /// <summary>Returns a weaker copy of the hit, because the original may still hit others at full strength.</summary>
    private DamageInfo Parry(DamageInfo hit)
    {
        var parried = hit.Clone();
        parried.Damage *= ParriedShare;
        ShowWord(FloatingWord.Parried);
        foreach (var skill in SkillsOfType<IParries>())
            skill.Parried();
        return parried;
    }
}
