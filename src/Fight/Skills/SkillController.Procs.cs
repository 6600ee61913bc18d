namespace Quorvane.Skills;

// What skills do when they react to something: hit, spawn, protect, and grant stats for a while.
public abstract partial class SkillController
{
    /// <summary>The damage of the skill that this one hangs below, at this skill's own level and share.</summary>
    protected BigNumber GetParentDamage() =>
        GetParentSkillController() is { } parent ? parent.SkillData.GetSkillDamage(Owner, Level, 0) * GetSkillStat(StatType.Damage_Mult, true) : 0;

    /// <summary>A hit of the skill itself, without an object that carries it.</summary>
    protected DamageInfo CreateHit(Character target, BigNumber damage, int criticalTier = 0, bool isEffectActivateSkill = false) =>
        new(Owner, SkillData.SkillKey, SkillData.SkillAttribute, damage, criticalTier, Owner.GetSkillUniqueId(), isEffectActivateSkill,
            target.Position, false);

    /// <summary>Sets one object into the field at once, with the skill's own damage unless told otherwise.</summary>
    protected SceneObject? Spawn(string assetName, Vector3 place, Character? target = null, BigNumber? damage = null, float angle = 0) =>
        CreateSkillObject(new SkillShot(assetName, place, damage ?? GetSkillDamage())
        {
            Target = target,
            Angle = angle,
            UniqueId = Owner.GetSkillUniqueId(),
        });

    /// <summary>Protects the owner with a share of his hit points, on top of what is left from the last time.</summary>
    protected void GiveShield(float mult = 1, float? duration = null)
    {
        var hp = Owner.Stats.GetStat(StatType.Hp);
        var amount = hp * (GetSkillStat(StatType.MaxShield_HpRatio, true) * mult);
        Owner.Stats.AddShield(SkillData.SkillKey, duration ?? SkillData.Duration, amount, hp, true);
    }

    /// <summary>Renews a shield of a share of the owner's hit points.</summary>
    /// <param name="duration">0 for one that lasts until it is used up.</param>
    /// <param name="isCapped">What strengthens shields doesn't strengthen this one.</param>
    protected void RenewShield(float duration = 0, bool isCapped = false)
    {
        var amount = Owner.Stats.GetStat(StatType.Hp) * GetSkillStat(StatType.MaxHp_Ratio, true);
        Owner.Stats.AddShield(SkillData.SkillKey, duration, amount, isCapped ? amount : 0, false);
    }

    protected void HealOwner() => Owner.Heal(Owner.Stats.GetStat(StatType.Hp) * GetSkillStat(StatType.MaxHp_Recovery, true), true);

    /// <summary>Fills the owner's rage by a share of what his ultimate skill needs.</summary>
    protected void AddRage(StatType share) =>
        Owner.AddUltimateGauge((Owner.UltimateController?.SkillData.Cooltime ?? 0) * GetSkillStat(share, true), false);

    /// <summary>
    /// Puts a named effect on a fighter for the skill's duration, and one of its stats with it: once, or once for each
    /// stack. None where the effect is refused.
    /// </summary>
    protected EffectSkill? GrantTimed(
        SkillEffectType effectType, SkillEffectName effectName, Character bearer, StatType stat, int addStack = 0, string image = "")
    {
        if (SetEffectSkill(effectType, effectName, bearer, addStack, effectImageName: image) is not { } effect)
            return null;
        ApplySkillStat(bearer, stat, addStack > 0 ? effect.Count : 1);
        EndStatsWith(effect, bearer);
        return effect;
    }

    protected EffectSkill? GrantBuff(SkillEffectName buff, StatType stat, int addStack = 0) =>
        GrantTimed(SkillEffectType.Buff, buff, Owner, stat, addStack);

    /// <summary>Gives the owner all of the skill's stats for its duration.</summary>
    protected void GrantAll(SkillEffectName buff)
    {
        if (SetEffectSkill(SkillEffectType.Buff, buff, Owner) is not { } effect)
            return;
        ApplySkillStatAll(Owner, forceApply: true);
        EndStatsWith(effect, Owner);
    }

    /// <summary>What the skill gives to the effect's bearer holds as long as the effect.</summary>
    protected void EndStatsWith(EffectSkill effect, Character bearer) => effect.Routine ??= TakeBackAtEnd(effect, bearer);

    private IEnumerator<Wait> TakeBackAtEnd(EffectSkill effect, Character bearer)
    {
        while (effect.Duration > 0)
            yield return effect.UntilEnd();
        RemoveSkillStat(bearer);
    }
}
