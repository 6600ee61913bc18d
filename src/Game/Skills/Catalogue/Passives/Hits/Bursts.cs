namespace Quorvane;

// Recovery that hurts others.

/// <summary>Every heal strikes some enemies.</summary>
public sealed class RecoveryRecoil : SkillController
{
    public override void Activate_PassiveEffect()
    {
        if (Battle?.enemyFinder.FindRandomEnemies(
                owner.opponents, owner.Position, GetSkillRange(), skillData.baseSkillCount, ignoreElitePriority: true) is not { Count: > 0 } found)
            return;
        // Their reactions may search, too, and the finder has only one list.
        foreach (var enemy in found.ToArray())
        {
            enemy.Damaged(CreateHit(enemy, GetSkillDamage(), CalcCritical(), true));
            enemy.ShowSkillEffect("RecoveryRecoil");
        }
        UI_UseSkillAnimation();
    }
}

/// <summary>Every few heals burst out, as strong as the owner's body.</summary>
public sealed class BloodBurst : SkillController
{
    private int stack;

    public override void Activate_PassiveEffect(Character target)
    {
        if (++stack < GetSkillStat(StatType.Max_SkillStack, true))
            return;
        stack = 0;
        Spawn("BloodBurst", target.hitPos.Position, damage: owner.stats.GetStat(StatType.Hp) * GetSkillStat(StatType.Damage, true));
    }
}

/// <summary>Every new shield bursts out, as strong as it is thick.</summary>
public sealed class EnergyBurst : SkillController
{
    public override void Activate_ShieldPassiveEffect(Character target, BigNumber shieldAmount) =>
        Spawn("EnergyBurst_Explosion", Object.Position, damage: skillData.GetSkillDamage(owner, level, shieldAmount, 0));
}
