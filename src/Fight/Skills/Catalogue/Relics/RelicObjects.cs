using Engine.Physics;

namespace Quorvane.Skills;

public sealed class Excaliver_Area : BurstArea
{
    private const float StunSeconds = 2;

    protected override void OnHitSuccess(Character target)
    {
        target.AddCCState(Owner, SkillEffectName.Debuff_Stun, StunSeconds);
        base.OnHitSuccess(target);
    }
}

/// <summary>An ice shell that blocks enemies and shots until its HP runs out.</summary>
public sealed class EternalIce_SkillObject : Skill
{
    private const float KnockbackDuration = 0.5f;
    private const float Gap = 0.01f;

    private BigNumber _currentHp;

    public bool IsUp => Object.IsActiveInScene && _currentHp > 0 && !Owner.IsDead && Owner.Battle?.IsBattleStop() == false;

    private float Radius => ((CircleCollider)SkillCollider!).Radius * Object.Scale.X;

    public override void SetSkill(Character owner, DamageInfo hit, Character? target, SkillData skill, int uniqueId)
    {
        base.SetSkill(owner, hit, target, skill, uniqueId);
        _currentHp = owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Ratio);
    }

    /// <summary>The point of the shell that is nearest to an attacker.</summary>
    public Vector3 FindAttackPoint(Vector3 attackerPosition)
    {
        var offset = attackerPosition - Object.Position;
        return offset.Length() <= Radius ? attackerPosition : Object.Position + Vector3.Normalize(offset) * Radius;
    }

    /// <summary>False if it passes through.</summary>
    public bool Block(Character enemy)
    {
        if (!IsUp || !enemy.IsAlive())
            return false;
        if (enemy is MonsterProjectile shot)
        {
            if (shot.MovementEffectOwner == Owner)
                return false;
            shot.Dead(null, null, false);
            TakeDamage(shot.ImpactDamage);
            return true;
        }
        if (enemy.CheckIsFixedObject() || !Owner.Opponents.Contains(enemy))
            return false;
        PushOut(enemy);
        enemy.Touch(Owner);
        TakeDamage(enemy.Stats.GetStat(StatType.Attack));
        return true;
    }

    protected override void FrameStep() => Object.Position = Owner.Position;

    protected override void FixedStep()
    {
        if (Owner.IsDead)
            Object.IsActive = false;
        else
            base.FixedStep();
    }

    protected override void ContactEnter(Collider other)
    {
        if (other.Object.GetInParents<Character>() is { } enemy)
            FindSkill<EternalIce>()?.TryBlockContact(enemy);
    }

    protected override void Deactivated()
    {
        _currentHp = 0;
        if (IsInBattle)
            FindSkill<EternalIce>()?.WallLost();
        base.Deactivated();
    }

    private void TakeDamage(BigNumber damage)
    {
        _currentHp -= damage;
        if (_currentHp <= 0)
            Object.IsActive = false;
    }

    private void PushOut(Character enemy)
    {
        var offset = Flat.OnGround(enemy.Position - Object.Position);
        var direction = offset.Length() > 0.01f ? Vector3.Normalize(offset) : Vector3.UnitZ;
        var overlap = Radius + enemy.BodyWidth / 2 + Gap - offset.Length();
        if (overlap > 0)
            enemy.Object.Position += direction * overlap;
        enemy.KnockBack(null, direction, KnockbackDuration, true);
    }
}
