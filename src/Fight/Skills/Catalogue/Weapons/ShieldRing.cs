using Engine.Physics;

namespace Quorvane.Skills;

public sealed class Shield_Evolve_SpinObject() : GuardRing("Shield_Evolve_Projectile")
{
    protected override void InitSkillValues() => (IsInfinityDuration, Distance) = (true, GetSkillController()!.GetSkillRange());

    protected override void FixedStep()
    {
        base.FixedStep();
        var speedFactor = FindSkill<HeavyBlow>() is null ? 1 + 0.5f * Owner.Stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat() : 0.5f;
        Speed = SkillData.Speed * speedFactor;
    }
}

/// <summary>Knocks back each enemy the first time it touches them.</summary>
public sealed class Shield_Evolve_Projectile : SpinningSkillProjectile
{
    private const SkillEffectName TouchedEffect = SkillEffectName.Effect_ShieldEvolve;

    protected override int SizeIndex => 1;

    protected override void Activated()
    {
        base.Activated();
        ShowHeldWeapon();
    }

    protected override void FrameStep() => Object.LocalScale = SkillData.GetSkillSize(SkillSize, Level, Owner);

    protected override void ContactEnter(Collider other)
    {
        if (other.Object.Get<Character>() is { IsDead: false } fighter && Owner.Opponents.Contains(fighter))
            OnHitSuccess(fighter);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        // The ring never expires, so its damage must be kept current.
        (Damage.Damage, Damage.CriticalTier) = (CurrentDamage, GetSkillController()?.CalcCritical() ?? 0);
        base.OnHitSuccess(enemy);
        if (enemy.ExistSkillEffect(TouchedEffect))
            return;
        enemy.EffectList.Add(new EffectSkill(Owner, SkillData.SkillKey, SkillEffectType.Effect, TouchedEffect, -1, -1, false));
        enemy.KnockBack(Owner, enemy.Position - Owner.Position, OwnStat(StatType.Knockback));
    }
}
