namespace Quorvane.Skills;

/// <summary>Answers every few attacks of its owner's weapons with a volley as strong as they are.</summary>
public abstract class WeaponWave(string asset, TargetFindType targetFind) : SkillController, IStartsAttack
{
    public override CastSummary? CastSummary => new(GetSkillCount(), SecondsForAttacks(), TellShareOf(SkillData.ParentSkill), 0);

    /// <summary>It goes through everybody anyway.</summary>
    public override bool IsChangedBy(StatType shots) => shots != StatType.Projectile_PierceCount && base.IsChangedBy(shots);

    public override BigNumber GetAttackDamage() => GetParentDamage();

    public void AttackStarts(SkillData attack)
    {
        if (!attack.IsWeaponLine || GetParentSkillController() is null)
            return;
        MinusRemainTriggerCount();
        if (CheckSkillAvailable())
            UseSkill(new SkillCast(asset, targetFind));
    }
}
