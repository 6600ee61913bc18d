namespace Quorvane;

// What keeps its owner from dying, or brings him back.

/// <summary>Lets its owner live on for a while with his last hit point, and then no longer.</summary>
public sealed class UnDying : SkillController
{
    private Character? _lastAttacker;
    private DamageInfo? _lastDamageInfo;

    public override void Activate_PassiveEffect(Character target, DamageInfo damageInfo)
    {
        (_lastAttacker, _lastDamageInfo) = (target, damageInfo);
        if (owner.ExistBuff(SkillEffectName.Buff_UnDying)
            || SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_UnDying, owner) is not { } effect)
            return;
        ApplySkillStat(owner, StatType.MoveSpeed_Mult);
        effect.routine = DieAtEnd(effect);
    }

    private IEnumerator<Wait> DieAtEnd(EffectSkill effect)
    {
        while (effect.duration > 0)
            yield return Wait.Frame;
        RemoveSkillStat(owner);
        // A hero whose effects are cleared for the next battle has survived.
        if (Battle?.IsBattleStop() == false)
            owner.Dead(_lastAttacker, _lastDamageInfo, true);
    }
}

/// <summary>Brings its owner back once, and stuns everyone who thought that he was done for.</summary>
public sealed class Revive() : Revival(invincibleSeconds: 0.5f)
{
    private const float StunSeconds = 2;

    public override void Activate_PassiveEffect(Character target)
    {
        base.Activate_PassiveEffect(target);
        foreach (var opponent in owner.opponents)
            opponent.AddCCState(owner, SkillEffectName.Debuff_Stun, StunSeconds, true);
        SkillEffects.Show("fx_AllStun", owner.hitPos.Position);
        UI_UseSkillAnimation();
    }
}

/// <summary>Whoever strikes first finds nobody there: for a while every hit misses.</summary>
public sealed class Ghost : SkillController
{
    public override void Activate_PassiveEffect(Character target)
    {
        if (!CheckSkillAvailable())
            return;
        if (SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Ghost, owner, 1) is { } effect)
            effect.routine ??= EvadeAll(effect);
        SetCooltime();
        UI_UseSkillAnimation();
    }

    private IEnumerator<Wait> EvadeAll(EffectSkill effect)
    {
        ApplySkillStat(owner, StatType.MoveSpeed_Mult);
        owner.isAllEvade++;
        while (effect.duration > 0)
            yield return Wait.Frame;
        owner.isAllEvade--;
        RemoveSkillStat(owner);
    }
}

/// <summary>Takes some hits away whole, and stuns who dealt them.</summary>
public sealed class ShockAbsorption : SkillController, IDamageAbsorber
{
    private int absorbCount;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        absorbCount = (int)GetSkillStat(StatType.TriggerCount, true);
    }

    public bool AbsorbDamage(Character attacker)
    {
        if (absorbCount < 1)
            return false;
        absorbCount--;
        attacker.AddCCState(owner, SkillEffectName.Debuff_Stun, skillData.duration);
        return true;
    }
}
