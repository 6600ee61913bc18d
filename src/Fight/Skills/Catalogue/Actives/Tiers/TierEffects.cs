namespace Quorvane;

// Cards that give an active skill an extra effect, triggered by the skill's objects.

/// <summary>Meteors leave the ground burning.</summary>
public sealed class Meteor_1 : SkillController
{
    public void Ignite(Vector3 position) => FindSkill<BurningGround>()?.CreateBurningGround(position);
}

/// <summary>A hurricane ends in a gust.</summary>
public sealed class Hurricane_1 : PassiveSubSkill
{
    public void CastGaleForce() => FindSkill<GaleForce>()?.SkillUse(true);
}

public sealed class FrostWave_1 : PassiveSubSkill
{
    public void ApplyChill(Character target) => FindSkill<Chill>()?.SetEffect(target, 1);
}

public sealed class FrostWave_2 : PassiveSubSkill
{
    public void ApplyRoot(Character target) => target.AddCCState(Owner, SkillEffectName.Debuff_Root, 1);
}

public sealed class LightningNova_1 : PassiveSubSkill
{
    public void ApplyElectrocute(Character target) => FindSkill<Electrocute>()?.ApplyEffect(target, 1);
}

/// <summary>Each enemy the gust hits adds to its owner's shield.</summary>
public sealed class GaleForce_1 : SkillController
{
    public void ShieldOwner() => AddShield();
}

/// <summary>Its owner and his allies take less damage on holy ground.</summary>
public sealed class Sanctuary_1() : PassiveSubSkill(StatType.SkillSize)
{
    /// <summary>One entry per area a fighter stands in.</summary>
    private readonly List<Character> _protectedFighters = [];

    public void Protect(Character fighter)
    {
        _protectedFighters.Add(fighter);
        ApplySkillStat(fighter, StatType.DamageReduction);
    }

    public void Unprotect(Character fighter)
    {
        _protectedFighters.Remove(fighter);
        if (!_protectedFighters.Contains(fighter))
            RemoveSkillStat(fighter);
    }
}

/// <summary>Storm bolts also damage everyone around their target.</summary>
public sealed class LightningStorm_2 : SkillController
{
    public override ShownValue[] ShownValues => [ShareOf(SkillName.LightningStorm)];

    public void Burst(Character target)
    {
        Spawn("Thunderbolt_Explosion", target.Position, damage: GetParentDamage())?.Get<Thunderbolt_Explosion>()?.TriggerTarget = target;
    }
}

/// <summary>More damage the closer to the hole's center.</summary>
public sealed class BlackHole_2() : PassiveSubSkill(StatType.SkillSize)
{
    public float GetDamageBonus(Vector3 posA, Vector3 posB)
    {
        var size = SkillData.GetSkillSize(ParentSkill?.Size[0] ?? 1, Level, Owner).X;
        return OwnStat(StatType.Damage_Mult) * (1 - Math.Min(1, Vector3.DistanceSquared(posA, posB) / (size * 0.5f)));
    }
}

/// <summary>Cursed enemies take more damage.</summary>
public sealed class DarkOrb_Enhance() : PassiveSubSkill(StatType.CastTime_Mult), IRaisesDamage
{
    public float DamageBonusAgainst(Character target, DamageInfo hit) =>
        target.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion) ? OwnStat(StatType.TakenDamage) : 0;
}
