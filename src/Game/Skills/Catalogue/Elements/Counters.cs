namespace Quorvane;

// Answers to what is done to the owner, and guards that circle him.

public sealed class CounterAttack : PassiveStatApplier;

/// <summary>After some casts darkness seizes a few enemies and stuns them.</summary>
public sealed class CounterDark : SkillController
{
    private const int MostTargets = 5;
    private const float StunSeconds = 2;

    public override void AttackPassiveEffect(Character owner, Character? target, bool isWeaponAttack)
    {
        if (isWeaponAttack || !IsReadyOrCounts())
            return;
        SetCooltime();
        ActivatePassiveEffect();
    }

    public override void ActivatePassiveEffect()
    {
        var count = World.Random.Range(1, MostTargets + 1);
        if (Battle?.EnemyFinder.FindClosestEnemies(Owner.Opponents, Owner.Position, GetSkillRange(), count) is not { Count: > 0 } found)
            return;
        var seized = found.ToArray();
        var hit = CreateHit(Owner, GetSkillDamage(), CalcCritical(), true);
        foreach (var enemy in seized)
        {
            SkillEffects.Show("CounterDark", enemy.Position, enemy.BodyWidth);
            enemy.Damaged(hit);
            enemy.AddCCState(Owner, SkillEffectName.Debuff_Stun, StunSeconds);
            Battle?.Sound?.PlaySound(SFXType.ui_soul_01, true);
            Owner.GetSkillController(SkillName.EQ_Dark)?.ActivatePassiveEffect(enemy, hit.Clone());
        }
    }
}

/// <summary>Every hit that its owner takes brings the next ring of fire nearer.</summary>
public sealed class CounterFlame() : GuardCaster("CounterFlame_SkillObject")
{
    private const float CutPerHit = 0.02f;

    public override void DamagedPassiveEffectMultiple(Character owner, DamageInfo damage)
    {
        if (RemainCooltime > 1)
            SetRemainCooltime(RemainCooltime * (1 - CutPerHit));
    }
}

public sealed class CounterIce() : GuardCaster("CounterIce_SkillObject")
{
    public void ShieldOwner() => GiveShield(duration: GetSkillDuration());
}

public sealed class CounterWind() : Caster("CounterWind_SkillObject", TargetFindType.None);

/// <summary>Whoever misses is pushed back.</summary>
public sealed class EvadeCounterAttack : SkillController
{
    public override void EvadePassiveEffectOnce(Character target) => Spawn("EvadeCounterAttack_Object", Owner.HitPos.Position, target);
}

/// <summary>Striking back heals half of the wound.</summary>
public sealed class MechanicalCounter : SkillController
{
    private const float HealedShare = 0.5f;

    public override void ActivatePassiveEffect(Character target, DamageInfo damageInfo)
    {
        target.Heal(damageInfo.Damage * HealedShare, true);
        UIUseSkillAnimation();
    }
}
