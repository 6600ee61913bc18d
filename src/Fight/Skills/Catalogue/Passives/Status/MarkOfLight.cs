namespace Quorvane;

/// <summary>Light leaves marks; any other hit triggers one.</summary>
public sealed class MarkOfLight : SkillController, ILandsHit, IAfflicts
{
    public override ShownValue[] ShownValues =>
        [ShownValue.Share(SkillData.GetDamageShare(Level, Owner) * DamageFactor), ValueOf(StatType.Max_SkillStack)];

    private float DamageFactor => 1 + (FindSkill<Light_AttributeDamage>()?.OwnStat(StatType.None) ?? 0);

    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit.SkillName == SkillName.MarkOfLight)
            return;
        if (hit.Attribute == SkillAttribute.Light)
            ApplyEffect(target, 1);
        else
            ConsumeMark(target, 1, false, 0);
    }

    void IAfflicts.Afflict(Character target, int stacks) => ApplyEffect(target, stacks);

    public void ApplyEffect(Character target, int stacks) =>
        SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_MarkOfLight, target, stacks, true, "MarkOfLight_Mark");

    /// <summary>Triggers some or all marks. When triggering all, some can stay for reuse.</summary>
    public void ConsumeMark(Character target, int count, bool consumeAll, int keepCount)
    {
        if (target.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_MarkOfLight) is not { Count: > 0 } marks)
            return;
        var consumedCount = consumeAll ? marks.Count : Math.Min(count, marks.Count);
        marks.SetCount(consumeAll ? Math.Min(keepCount, marks.Count) : marks.Count - consumedCount);
        if (marks.Count < 1)
            RemoveEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_MarkOfLight, target);
        target.Damaged(CreateHit(target, GetSkillDamage() * (consumedCount * DamageFactor)));
        FindSkill<JudgmentOfLight>()?.ReduceCooldown(target);
    }
}
