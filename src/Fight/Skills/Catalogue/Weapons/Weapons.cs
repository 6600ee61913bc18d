namespace Quorvane;

public sealed class Sword() : WeaponSkillController("Sword_Object");

public sealed class Shield() : WeaponSkillController("Shield_Object")
{
    /// <summary>The shield itself flies, and only ricochets.</summary>
    public override bool IsChangedBy(StatType projectileStat) => projectileStat == StatType.Projectile_RicochetCount && base.IsChangedBy(projectileStat);
}

public sealed class Dagger() : WeaponSkillController("Dagger_Object")
{
    /// <summary>It fires nothing, but its stabs can pierce.</summary>
    public override bool IsChangedBy(StatType projectileStat) => projectileStat == StatType.Projectile_PierceCount && !IsChainsaw;

    /// <summary>Several strike back at once.</summary>
    public override void CounterAttack(Character attacker)
    {
        for (var i = 0; i < SkillData.BaseSkillCount; i++)
            base.CounterAttack(attacker);
    }
}

/// <summary>The bows take turns, and shoot arrows instead of striking.</summary>
public sealed class Arrow() : WeaponSkillController("Bow_Object")
{
    /// <summary>Each repeat adds two: one by the bow, one by its first shot.</summary>
    public const int ShotsPerRepeat = 2;

    private const float FanStep = 10;

    protected override int AttacksPerCooldown =>
        SkillData.GetWeaponCount(Level, Owner) * (SkillData.GetSkillAttackCount(Level, Owner) + ShotsPerRepeat * GuaranteedRepeats);

    /// <summary>Each shot fires as many volleys as the bow has attacks.</summary>
    protected override int HitsPerCooldown => AttacksPerCooldown * SkillData.GetSkillAttackCount(Level, Owner) * GetSkillCount();

    protected override bool DistributeNormalAttacks => true;

    public void FireArrow(Character? target, Vector3 startPos, ArrowEmissionSource source)
    {
        StartRoutine(ActivateSkill(new SkillCast("Arrow_Projectile", GetTargetFindType())
        {
            ShootPos = startPos,
            MainTarget = target,
            AngleOffset = FanStep,
            IsNoCooltime = true,
            ForceUse = true,
            ArrowSource = source,
        }));
        Battle?.Sound?.PlaySound(SFXType.BowStart, true);
    }

    /// <summary>A fan at once, or a rapid stream of arrows.</summary>
    public TargetFindType GetTargetFindType() =>
        FindSkill<EQ_Strafe>() is not null ? TargetFindType.Single_Rapid : TargetFindType.Single_Spread;

    public override BigNumber GetAttackDamage() => GetSkillDamage() * (1 + (IsChainsaw ? 0 : FindSkill<Bow_Slow>()?.ExtraArrowBonus ?? 0));
}
