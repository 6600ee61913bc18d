namespace Quorvane;

/// <summary>Ice slows its targets more with every hit, until they freeze.</summary>
public sealed class Chill : SkillController, ILandsAttack, IAfflicts
{
    private const float FreezeSeconds = 3;
    private const float BaseSlow = -0.4f;
    private const float BaseSlowInPvp = -0.2f;

    public override ShownValue[] ShownValues =>
    [
        ShownValue.Share(BaseSlow + OwnStat(StatType.MoveSpeed_Mult)), new(StacksToFreeze), ShownValue.Seconds(FreezeSeconds),
    ];

    private int StacksToFreeze => (int)OwnStat(StatType.Max_SkillStack) - (FindSkill<Ice_AttributeDamage>() is not null ? 1 : 0);

    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (hit.Attribute == SkillAttribute.Ice)
            SetEffect(target, 1);
    }

    void IAfflicts.Afflict(Character target, int stacks) => SetEffect(target, stacks);

    public void SetEffect(Character target, int stackCount)
    {
        if (target.ExistDebuff(SkillEffectName.Debuff_Freeze)
            || SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Chill, target, stackCount) is not { } chill)
            return;
        if (chill.Count < StacksToFreeze)
            Slow(target, chill.Count);
        else
            Freeze(target, chill);
        chill.Routine ??= RemoveSlowAtEnd(chill, target);
    }

    private void Slow(Character target, int stacks)
    {
        var baseSlow = Battle?.BattleContents == BattleContents.PVP ? BaseSlowInPvp : BaseSlow;
        ApplySkillStat(target, StatType.MoveSpeed_Mult, stacks, true, baseSlow);
        ApplySkillStat(target, StatType.Weapon_AttackSpeed, stacks, true);
        target.SetMaterialState(Material_State.Frost, false);
    }

    private void Freeze(Character target, EffectSkill chill)
    {
        chill.SetCount(0);
        target.AddCCState(Owner, SkillEffectName.Debuff_Freeze, FreezeSeconds);
        FindSkill<Ice_Dark>()?.CurseAround(target.Position);
        FindSkill<FrozenOrb>()?.ReduceCooldown(target);
        FindSkill<GlacialSpike>()?.GrowFrom(target);
    }

    private IEnumerator<Wait> RemoveSlowAtEnd(EffectSkill chill, Character target)
    {
        while (chill.Duration > 0)
            yield return chill.WaitUntilEnd();
        RemoveSkillStat(target);
        target.SetMaterialState(Material_State.None, false);
    }
}
