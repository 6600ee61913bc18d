namespace Quorvane.Skills;

// What skills do when they react to something: hit, spawn, protect, and grant stats for a while.
public abstract partial class SkillController
{
    /// <summary>The damage of the skill that this one hangs below, at this skill's own level and share.</summary>
    protected BigNumber GetParentDamage() =>
        GetParentSkillController() is { } parent ? parent.skillData.GetSkillDamage(owner, level, 0) * GetSkillStat(StatType.Damage_Mult, true) : 0;

    /// <summary>A hit of the skill itself, without an object that carries it.</summary>
    protected DamageInfo CreateHit(Character target, BigNumber damage, int criticalTier = 0, bool isEffectActivateSkill = false) =>
        new(owner, skillData.skillKey, skillData.skillAttribute, damage, criticalTier, owner.GetSkillUniqueID(), isEffectActivateSkill,
            target.Position, false);

    /// <summary>Sets one object into the field at once, with the skill's own damage unless told otherwise.</summary>
    protected SceneObject? Spawn(string assetName, Vector3 place, Character? target = null, BigNumber? damage = null, float angle = 0) =>
        CreateSkillObejct(new SkillShot(assetName, place, damage ?? GetSkillDamage())
        {
            Target = target, Angle = angle, UniqueID = owner.GetSkillUniqueID(),
        });

    /// <summary>Protects the owner with a share of his hit points, on top of what is left from the last time.</summary>
    protected void GiveShield(float mult = 1)
    {
        var hp = owner.stats.GetStat(StatType.Hp);
        var amount = hp * (GetSkillStat(StatType.MaxShield_HpRatio, true) * mult);
        owner.stats.AddShield(skillData.skillKey, skillData.duration, amount, hp, true);
    }

    /// <summary>
    /// Puts a named effect on a fighter for the skill's duration, and one of its stats with it: once, or once for each
    /// stack. None where the effect is refused.
    /// </summary>
    protected EffectSkill? GrantTimed(SkillEffectType effectType, SkillEffectName effectName, Character bearer, StatType stat, int addStack = 0)
    {
        if (SetEffectSkill(effectType, effectName, bearer, addStack) is not { } effect)
            return null;
        effect.givers.Add(skillData.skillKey);
        ApplySkillStat(bearer, stat, addStack > 0 ? effect.count : 1);
        effect.routine ??= TakeBackAtEnd(effect, bearer);
        return effect;
    }

    /// <summary>The routine of an effect that carries stats. Skills may share an effect, so it ends what all of them gave.</summary>
    protected IEnumerator<Wait> TakeBackAtEnd(EffectSkill effect, Character bearer)
    {
        while (effect.duration > 0)
            yield return Wait.Frame;
        foreach (var giver in effect.givers)
            SkillManager.RemoveSkillStat(giver, bearer);
        effect.givers.Clear();
    }
}
