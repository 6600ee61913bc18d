namespace Quorvane.Skills;

// Strike damage and rage.
public abstract partial class BaseSkillObject
{
    /// <summary>Begins a strike: creates its hit and notifies the hero's skills.</summary>
    protected virtual void ActivateAttackPassive()
    {
        RefreshState();
        AddAttackRage();
        (Owner as Player)?.PlayAttackAnimation();
        var damage = Controller.FinalizeDamage();
        if (Use == WeaponObjectUse.CounterAttack)
            damage *= 1 + Owner.Stats.GetStat(StatType.WeaponCounterAttackDamage).ToFloat();
        Damage = new DamageInfo(
            Owner, SkillData.SkillKey, SkillAttribute.None, damage, Controller.CalcCritical(), Owner.GetSkillUniqueId(), true, Owner.Position,
            true, Use == WeaponObjectUse.CounterAttack ? SkillAttackType.CounterAttack : SkillAttackType.Normal);
    }

    /// <summary>Every strike charges the ultimate skill a little.</summary>
    protected void AddAttackRage()
    {
        if (!Owner.UltimateController.Exists())
            return;
        var share = SkillData.Cooltime * Owner.Stats.GetStat(StatType.Rage_WeaponAdd).ToFloat() / SkillData.BaseSkillCount;
        Owner.AddRageSeconds(share * Owner.UltimateController.SkillData.Cooltime, false);
    }

    protected void DealDamage(Character enemy)
    {
        OnHitSuccess(enemy);
        PlayHitSound();
    }

    protected override void OnHitSuccess(Character enemy) => enemy.Damaged(Damage);
}
