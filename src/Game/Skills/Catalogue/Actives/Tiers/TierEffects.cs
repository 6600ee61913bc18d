namespace Quorvane;

// Cards that let an active skill do something more at a moment which its objects choose.

/// <summary>Meteors leave the ground burning.</summary>
public sealed class Meteor_1 : SkillController
{
    public override void ActivatePassiveEffect(Vector3 position) => Linked<BurningGround>()?.CreateBurningGround(position);
}

/// <summary>A hurricane ends in a gust.</summary>
public sealed class Hurricane_1() : ParentFeeder(StatType.SkillSize)
{
    public override void ActivatePassiveEffect(Vector3 position) => Linked<GaleForce>()?.SkillUse(true);
}

public sealed class FrostWave_1() : ParentFeeder(StatType.SkillSize)
{
    public override void ActivatePassiveEffect(Character target) => Linked<Chill>()?.SetEffect(target, 1);
}

public sealed class FrostWave_2() : ParentFeeder(StatType.Skill_MultistrikeChance)
{
    public override void ActivatePassiveEffect(Character target) => target.AddCCState(Owner, SkillEffectName.Debuff_Root, 1);
}

public sealed class LightningNova_1() : ParentFeeder(StatType.SkillSize)
{
    public override void ActivatePassiveEffect(Character target) => Linked<Electrocute>()?.ApplyEffect(target, 1);
}

/// <summary>Everyone whom the gust meets strengthens its owner's shield.</summary>
public sealed class GaleForce_1 : SkillController
{
    public override void ActivatePassiveEffect() => GiveShield();
}

/// <summary>Bolts of a storm burst, and hurt everyone around the one that they struck.</summary>
public sealed class LightningStorm_2 : SkillController
{
    public override void ActivatePassiveEffect(Character target)
    {
        if (Spawn("Thunderbolt_Explosion", target.Position, damage: GetParentDamage())?.Get<Thunderbolt_Explosion>() is { } burst)
            burst.TriggerTarget = target;
    }
}

/// <summary>The nearer to the middle of the hole, the more it hurts.</summary>
public sealed class BlackHole_2() : ParentFeeder(StatType.SkillSize)
{
    public override float GetSkillValue(Vector3 posA, Vector3 posB)
    {
        var size = SkillData.GetSkillSize(ParentSkill?.Size[0] ?? 1, Level, Owner).X;
        return GetSkillStat(StatType.Damage_Mult, true) * (1 - Math.Min(1, Vector3.DistanceSquared(posA, posB) / (size * 0.5f)));
    }
}

/// <summary>The cursed take more damage.</summary>
public sealed class DarkOrb_Enhance() : ParentFeeder(StatType.CastTime_Mult)
{
    public override float GetSkillValue(Character target) =>
        target.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion) ? GetSkillStat(StatType.TakenDamage, true) : 0;
}
