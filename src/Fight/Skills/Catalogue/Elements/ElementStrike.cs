namespace Quorvane.Skills;

/// <summary>Weapon hits have a chance to add an elemental hit, which triggers nothing further.</summary>
public abstract class ElementStrike : SkillController, ILandsHit
{
    protected override float SecondsPerRoll => SecondsPerAttack;

    public void HitLanded(Character target, DamageInfo hit)
    {
        if (CheckTriggerChance() && hit.IsWeaponAttack)
            target.Damaged(CreateHit(target, GetSkillDamage(), CalcCritical()));
    }
}
