namespace Quorvane;

// Skills that keep their owner alive or revive him.

/// <summary>Keeps its owner alive at 1 HP for a while, then kills him.</summary>
public sealed class UnDying : SkillController, IDefiesDeath
{
    private DamageInfo? _fatalHit;

    public void DefyDeath(DamageInfo hit)
    {
        _fatalHit = hit;
        if (Owner.ExistBuff(SkillEffectName.Buff_UnDying)
            || SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_UnDying, Owner) is not { } effect)
            return;
        ApplySkillStat(Owner, StatType.MoveSpeed_Mult);
        effect.Routine = DieAtEnd(effect);
    }

    private IEnumerator<Wait> DieAtEnd(EffectSkill effect)
    {
        while (effect.Duration > 0)
            yield return effect.WaitUntilEnd();
        RemoveSkillStat(Owner);
        // If the effect was cleared for the next battle, he has survived.
        if (Battle?.IsBattleStop() == false)
            Owner.Dead(_fatalHit!.Attacker, _fatalHit, true);
    }
}

/// <summary>Revives its owner once and stuns all enemies.</summary>
public sealed class Revive() : Revival(invincibleSeconds: 0.5f)
{
    private const float StunSeconds = 2;

    public override void ReviveOwner()
    {
        base.ReviveOwner();
        foreach (var opponent in Owner.Opponents)
            opponent.AddCCState(Owner, SkillEffectName.Debuff_Stun, StunSeconds, true);
        SkillVisuals.Show("fx_AllStun", Owner.HitPos.Position);
        UIUseSkillAnimation();
    }
}

/// <summary>When attacked, its owner dodges everything for a while.</summary>
public sealed class Ghost : SkillController, IHitIncoming
{
    private const float GhostOpacity = 0.5f;

    public void HitIncoming()
    {
        if (!CheckSkillAvailable())
            return;
        if (SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Ghost, Owner, 1) is { } effect)
            effect.Routine ??= EvadeAll(effect);
        SetCooltime();
        UIUseSkillAnimation();
    }

    private IEnumerator<Wait> EvadeAll(EffectSkill effect)
    {
        ApplySkillStat(Owner, StatType.MoveSpeed_Mult);
        Owner.Evasions++;
        Owner.SetOpacity(GhostOpacity);
        while (effect.Duration > 0)
            yield return effect.WaitUntilEnd();
        Owner.Evasions--;
        Owner.SetOpacity(1);
        RemoveSkillStat(Owner);
    }
}

/// <summary>Absorbs a few hits entirely and stuns the attackers.</summary>
public sealed class ShockAbsorption : SkillController, IAbsorbsHits
{
    private int _absorbCount;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        _absorbCount = (int)OwnStat(StatType.TriggerCount);
    }

    public bool Absorb(DamageInfo hit)
    {
        if (_absorbCount < 1)
            return false;
        _absorbCount--;
        hit.Attacker.AddCCState(Owner, SkillEffectName.Debuff_Stun, SkillData.Duration);
        return true;
    }
}
