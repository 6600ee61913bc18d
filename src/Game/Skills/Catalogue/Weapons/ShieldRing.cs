/*
 * Keeps a spinning shield ring on its owner and handles what its projectiles do on contact. The
 * ring sets its speed and position anew in each fixed step. A projectile passes living opponents
 * from ContactEnter to OnHitSuccess, which uses an effect on the enemy as the mark that it has
 * been pushed.
 */
using Engine.Physics;

namespace Quorvane.Skills;

public sealed class Shield_Evolve_SpinObject : Spinning_Skill
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        (assetName, skillSize, isInfinityDuration) = ("Shield_Evolve_Projectile", SizeAt(0), true);
        distance = GetSkillController()!.GetSkillRange();
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        // An attack speed of 0.4 gives 1.2; with HeavyBlow the pace is 0.5, whatever the attack
        // speed.
        var pace = Owned(SkillName.HeavyBlow) is null ? 1 + 0.5f * owner.stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat() : 0.5f;
        speed = skillData.speed * pace;
        Object.Position = owner.hitPos.Position;
    }
}

/// <summary>Pushes everyone back whom it meets for the first time.</summary>
public sealed class Shield_Evolve_Projectile : Spinning_Skill_Projectile
{
    private const SkillEffectName Met = SkillEffectName.Effect_ShieldEvolve;

    protected override void InitSkillValues() => skillSize = SizeAt(1);

    protected override void Activated()
    {
        base.Activated();
        ShowHeldWeapon("Shield");
    }

    protected override void ContactEnter(Collider other)
    {
        if (other.Object.Get<Character>() is { isDead: false } fighter && owner.opponents.Contains(fighter))
            OnHitSuccess(fighter);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        // The base hit above counts on every contact; only the push is limited by the mark.
        if (enemy.ExistSkillEffect(Met))
            return;
        enemy.effectList.Add(new EffectSkill(owner, skillData.skillKey, SkillEffectType.Effect, Met, -1, -1, false));
        enemy.KnockBack(owner, enemy.Position - owner.Position, OwnStat(StatType.Knockback));
    }
}
