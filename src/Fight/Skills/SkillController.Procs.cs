namespace Quorvane.Skills;

// What skills do when they react to something: hit, spawn, protect, and grant stats for a while.
public abstract partial class SkillController
{
    /// <summary>The parent skill's damage, at this skill's own level and share.</summary>
    protected BigNumber GetParentDamage() =>
        GetParentSkillController() is { } parent ? parent.SkillData.GetSkillDamage(Owner, Level, 0) * OwnStat(StatType.Damage_Mult) : 0;

    /// <summary>A hit by the skill itself, without a skill object.</summary>
    protected DamageInfo CreateHit(Character target, BigNumber damage, int criticalTier = 0, bool isEffectActivateSkill = false) =>
        new(Owner, SkillData.SkillKey, SkillData.SkillAttribute, damage, criticalTier, Owner.GetSkillUniqueId(), isEffectActivateSkill,
            target.Position, false);

    /// <summary>Spawns one object at once, with the skill's own damage unless told otherwise.</summary>
    public SceneObject? Spawn(string assetName, Vector3 position, Character? target = null, BigNumber? damage = null, float angle = 0) =>
        CreateSkillObject(new SkillShot(assetName, position, damage ?? GetSkillDamage())
        {
            Target = target,
            Angle = angle,
            UniqueId = Owner.GetSkillUniqueId(),
        });

    /// <summary>Shields the owner for a share of its hit points, added to what remains of this skill's last shield.</summary>
    protected void AddShield(float mult = 1, float? duration = null)
    {
        var hp = Owner.Stats.GetStat(StatType.Hp);
        var amount = hp * (OwnStat(StatType.MaxShield_HpRatio) * mult);
        Owner.Stats.AddShield(SkillData.SkillKey, duration ?? SkillData.Duration, amount, hp, true);
    }

    /// <summary>Renews a shield worth a share of the hit points.</summary>
    /// <param name="duration">0 for one that lasts until it is used up.</param>
    /// <param name="isCapped">Shield bonuses don't increase this one.</param>
    protected void RenewShield(float duration = 0, bool isCapped = false)
    {
        var amount = Owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Ratio);
        Owner.Stats.AddShield(SkillData.SkillKey, duration, amount, isCapped ? amount : 0, false);
    }

    protected void HealOwner() => Owner.Heal(Owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Recovery), true);

    /// <summary>Fills the owner's rage by a share of what his ultimate skill needs.</summary>
    protected void AddRageShare(StatType share) =>
        Owner.AddRageSeconds((Owner.UltimateController?.SkillData.Cooltime ?? 0) * OwnStat(share), false);

    /// <summary>Applies an effect for the skill's duration, along with one of its stats, once or per stack. Null if the effect is refused.</summary>
    protected EffectSkill? ApplyTimedStat(
        SkillEffectType effectType, SkillEffectName effectName, Character bearer, StatType stat, int addStack = 0, string effectImageName = "")
    {
        if (SetEffectSkill(effectType, effectName, bearer, addStack, effectImageName: effectImageName) is not { } effect)
            return null;
        ApplySkillStat(bearer, stat, addStack > 0 ? effect.Count : 1);
        ScheduleStatRemoval(effect, bearer);
        return effect;
    }

    protected EffectSkill? GrantBuff(SkillEffectName buff, StatType stat, int addStack = 0) =>
        ApplyTimedStat(SkillEffectType.Buff, buff, Owner, stat, addStack);

    /// <summary>Gives the owner all of the skill's stats for its duration.</summary>
    protected void GrantAllStats(SkillEffectName buff)
    {
        if (SetEffectSkill(SkillEffectType.Buff, buff, Owner) is not { } effect)
            return;
        ApplySkillStatAll(Owner, forceApply: true);
        ScheduleStatRemoval(effect, Owner);
    }

    /// <summary>Removes the skill's stats from the bearer when the effect ends.</summary>
    protected void ScheduleStatRemoval(EffectSkill effect, Character bearer) => effect.Routine ??= RemoveStatsAtEnd(effect, bearer);

    private IEnumerator<Wait> RemoveStatsAtEnd(EffectSkill effect, Character bearer)
    {
        while (effect.Duration > 0)
            yield return effect.WaitUntilEnd();
        RemoveSkillStat(bearer);
    }
}
