namespace Quorvane.Skills;

/// <summary>With luck a weapon hit brings another one of an element, which sets off nothing more.</summary>
public abstract class ElementStrike : SkillController, ILandsHit
{
    protected override float SecondsPerRoll => SecondsPerBlow;

    public void HitLanded(Character target, DamageInfo damage)
    {
        if (CheckTriggerChance() && damage.IsWeaponAttack)
            target.Damaged(CreateHit(target, GetSkillDamage(), CalcCritical()));
    }
}
