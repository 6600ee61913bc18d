namespace Quorvane.Skills;

// What fighters own, and the effects and stats that skills put on them.
public sealed partial class SkillManager
{
    public List<SkillController> GetSameTagSkills(Character owner, List<SkillTag> tags) =>
        [.. owner.OwnSkills.Values.Where(skill => skill.SkillData.SkillCategory != SkillCategory.Augment
            && skill.SkillData.SkillTags.Any(tag => tag != SkillTag.None && tags.Contains(tag)))];

    /// <summary>What the fighter may still learn, other than augments.</summary>
    public IEnumerable<SkillData> GetUnknownSkills(Character owner) =>
        _definitions.Values.Where(skill => skill.SkillCategory != SkillCategory.Augment && owner.GetSkillController(skill.SkillKey) is null);

    public List<SkillController> GetSameAttributeSkills(Character owner, SkillAttribute attribute) =>
        attribute == SkillAttribute.None
            ? []
            : [.. owner.OwnSkills.Values.Where(skill => skill.SkillData.SkillCategory != SkillCategory.Augment
                && skill.SkillData.ParentSkill == SkillName.None && skill.SkillData.SkillAttribute == attribute)];

    /// <summary>A random skill on cooldown, of that element or of any.</summary>
    public SkillController? GetRandomCoolingSkill(Character owner, SkillAttribute attribute)
    {
        var cooling = owner.OwnSkills.Values.Where(skill => skill.RemainCooltime > 0
            && (attribute == SkillAttribute.None || skill.SkillData.SkillAttribute == attribute)).ToList();
        return cooling.Count == 0 ? null : cooling[Session.Current.World.Random.Range(0, cooling.Count)];
    }

    /// <summary>The elements of which the fighter has the most skills.</summary>
    public List<SkillAttribute> GetMostOwnAttributeSkills(Character owner)
    {
        var counts = owner.OwnSkills.Values
            .Where(skill => skill.SkillData.SkillCategory == SkillCategory.Normal && skill.SkillData.SkillAttribute != SkillAttribute.None)
            .CountBy(skill => skill.SkillData.SkillAttribute).ToList();
        var most = counts.Count == 0 ? 0 : counts.Max(pair => pair.Value);
        return [.. counts.Where(pair => pair.Value == most).Select(pair => pair.Key).Order()];
    }

    /// <summary>Puts an effect on a fighter, or renews the one from the same skill. Stun and freeze become crowd control instead.</summary>
    public EffectSkill? AddSkillEffect(EffectSkill effect, Character? target, float duration, string effectGraphicName, int addEffectCount)
    {
        if (target is null || target.IsDead || BattleContext.Current is { BattleContents: BattleContents.IdleStage } idle && idle.Player == target)
            return null;
        duration = CalcEffectSkillDuration(effect, target, duration);
        if (effect.EffectName is SkillEffectName.Debuff_Stun or SkillEffectName.Debuff_Freeze)
        {
            target.AddCCState(effect.Owner, effect.EffectName, duration, false, true);
            return effect;
        }
        if (target.FindEffectSkill(effect.EffectType, effect.EffectName, effect.Skill) is { } existing)
        {
            existing.UpdateDuration(duration);
            existing.AddCount(addEffectCount);
            return existing;
        }
        effect.Duration = duration;
        if (effectGraphicName != "")
            effect.Graphics = target.ShowSkillEffect(effectGraphicName);
        effect.AddCount(addEffectCount);
        (effect.EffectType == SkillEffectType.Buff ? target.BuffList : target.DebuffList).Add(effect);
        effect.ToggleGraphics(true);
        return effect;
    }

    /// <summary>Debuffs are shorter on fighters who resist crowd control.</summary>
    public float CalcEffectSkillDuration(EffectSkill effect, Character target, float duration) =>
        effect.EffectType == SkillEffectType.Debuff
            ? Math.Max(0, duration) * (1 - Math.Clamp(target.Stats.GetStat(StatType.ResistCC).ToFloat(), 0, 1))
            : Math.Max(0, duration);

    /// <summary>Values from one skill for one stat never add up: the larger one stays unless forced.</summary>
    public void AddStat(SkillName skill, Character target, StatType stat, float value, bool forceApply)
    {
        if (forceApply || Math.Abs(value) > Math.Abs(target.Stats.GetSkillStat(skill, stat).ToFloat()))
            target.Stats.SetSkillStat(skill, stat, value);
    }

    public void RemoveSkillStat(SkillName skill, Character? target) => target?.Stats.RemoveSkillStat(skill);
}
