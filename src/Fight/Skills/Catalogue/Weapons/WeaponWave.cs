namespace Quorvane.Skills;

/// <summary>Fires a volley every few weapon attacks, with a share of the weapon's damage.</summary>
public abstract class WeaponWave(string assetName, TargetFindType targetFind) : SkillController, IStartsAttack
{
    public override CastSummary? CastSummary => new(GetSkillCount(), SecondsBetweenCasts(), ShareOf(SkillData.ParentSkill), 0);

    /// <summary>It pierces everyone anyway.</summary>
    public override bool IsChangedBy(StatType projectileStat) => projectileStat != StatType.Projectile_PierceCount && base.IsChangedBy(projectileStat);

    public override BigNumber GetAttackDamage() => GetParentDamage();

    public void AttackStarts(SkillData attack)
    {
        if (!attack.IsWeaponLine || GetParentSkillController() is null)
            return;
        MinusRemainTriggerCount();
        if (CheckSkillAvailable())
            UseSkill(new SkillCast(assetName, targetFind));
    }
}
