namespace Quorvane;

// Extra skills of weapons.

public sealed class EQ_ShieldPierce : PassiveStatApplier;
public sealed class EQ_Strafe_CountUp : PassiveSubSkill;
public sealed class EQ_AddArrows : PassiveSubSkill;

/// <summary>Arrows home in on enemies.</summary>
public sealed class EQ_Strafe_Guided : SkillController;

/// <summary>Weapon hits that aren't critical raise critical damage for a while.</summary>
public sealed class EQ_CritDamageUp : SkillController, ILandsAttack
{
    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (hit is { IsWeaponAttack: true, CriticalTier: 0 })
            GrantBuff(SkillEffectName.Buff_EQ_CritDamageUp, StatType.CritDamage, 1);
    }
}

/// <summary>Weapon hits permanently lower the target's defense.</summary>
public sealed class EQ_ShieldPierce_Defence : SkillController, ILandsAttack, IAfflicts
{
    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (hit.IsWeaponAttack)
            Afflict(target, 0);
    }

    public void Afflict(Character target, int stacks)
    {
        if (SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_ShieldPierce_Defence, target) is not null)
            ApplySkillStat(target, StatType.Defence_Mult, forceApply: true);
    }
}

/// <summary>Every few weapon attacks, a copy of the weapon whirls from enemy to enemy.</summary>
public sealed class EQ_Whirlwind : SkillController, IStartsAttack
{
    public override CastSummary? CastSummary => DefaultCastSummary with { Cooldown = SecondsBetweenCasts(1) };

    public void AttackStarts(SkillData attack)
    {
        if (attack.IsWeaponLine && TryTrigger(exceptChanneling: true))
            StartRoutine(ActivateSkill(new SkillCast("Whirlwind_SkillObject", TargetFindType.None) { ShootPos = Owner.HitPos.Position }));
    }
}

/// <summary>Multi-strikes raise weapon speed.</summary>
public sealed class EQ_MultiStrike : SkillController
{
    public void RaiseWeaponSpeed() => GrantBuff(SkillEffectName.Buff_EQ_MultiStrike, StatType.Weapon_AttackSpeed, 1);
}

/// <summary>Throws a fan of blades every few weapon attacks.</summary>
public sealed class EQ_MultiStrike_ExtraHit : SkillController, IStartsAttack
{
    public override CastSummary? CastSummary => DefaultCastSummary with { Cooldown = SecondsBetweenCasts(1) };

    protected override SkillName DefaultWeapon => SkillName.Dagger;

    public void AttackStarts(SkillData attack)
    {
        if (!attack.IsWeaponLine || !TryTrigger())
            return;
        SetCooltime();
        UseSkill(new SkillCast("Dagger_Projectile", TargetFindType.Single_Spread)
        {
            ShootPos = Owner.HitPos.Position,
            AngleOffset = 30,
            FireRate = 0.05f,
            IsNoCooltime = true,
            ForceUse = true,
        });
    }
}

/// <summary>Critical weapon hits are stronger.</summary>
public sealed class EQ_Shuriken : SkillController, IRaisesCriticals
{
    public float CriticalDamageBonus(DamageInfo hit) => hit.IsWeaponAttack ? OwnStat(StatType.CritDamage) : 0;
}

/// <summary>Weapon hits that aren't critical throw blades in all directions.</summary>
public sealed class EQ_Shuriken_Pierce : SkillController, ILandsHit
{
    public override CastSummary? CastSummary => DefaultCastSummary with { Cooldown = SecondsBetweenCasts(1) };

    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit is { IsWeaponAttack: true, CriticalTier: 0 } && CheckSkillAvailable())
            UseSkill(new SkillCast("Dagger_Projectile", TargetFindType.Single_Radial) { ShootPos = target.Position, IsEffectActivateSkill = false });
    }
}

/// <summary>Weapon attacks may fire arrows in all directions.</summary>
public sealed class EQ_Strafe : SkillController, IStartsAttack
{
    private const float ProcCooldown = 0.05f;
    private const float VolleySeconds = 0.025f;

    protected override float SecondsPerRoll => SecondsPerAttack;

    protected override SkillName DefaultWeapon => SkillName.Arrow;

    public override float GetCooldownDuration() => ProcCooldown;

    public void AttackStarts(SkillData attack)
    {
        if (!CheckTriggerChance() || !attack.IsWeaponLine || !CheckSkillAvailable())
            return;
        SetCooltime();
        if (FindSkill<Arrow>() is { } bow)
            StartRoutine(Fire(bow, GetSkillCount()));
    }

    private IEnumerator<Wait> Fire(Arrow bow, int count)
    {
        var (id, pause) = (Owner.GetSkillUniqueId(), VolleySeconds / count);
        for (; count > 0 && bow.Exists(); count--)
        {
            var shot = new SkillShot("Strafe_Projectile", Object.Position, bow.GetAttackDamage()) { Angle = World.Random.Range(0f, 360f), UniqueId = id };
            bow.CreateSkillObject(shot);
            yield return Wait.Seconds(pause);
        }
    }
}

/// <summary>Every few bow shots, arrows rain on the nearest enemy.</summary>
public sealed class EQ_RainOfArrow : SkillController, IStartsAttack
{
    public override CastSummary? CastSummary => DefaultCastSummary with { Cooldown = SecondsBetweenCasts(1) };

    protected override SkillName DefaultWeapon => SkillName.Arrow;

    public void AttackStarts(SkillData attack)
    {
        if (attack.SkillKey != SkillName.Arrow || !TryTrigger())
            return;
        SetCooltime();
        var range = GetSkillRange();
        var target = Battle?.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, Owner.Position, range);
        Spawn("EQ_RainOfArrow_Area", target?.Position ?? GetRandomRangePosition(range), target);
    }
}

public sealed class EQ_RainOfArrow_Reduce : PassiveSubSkill
{
    /// <summary>Only the cooldown gets shorter; the bow shots needed after it take as long as before.</summary>
    public override ShownValue[] ShownValues
    {
        get
        {
            var upgraded = ParentSkill!.Clone();
            upgraded.Stats = [.. upgraded.Stats, .. SkillData.Stats];
            return [ShownValue.Share(CooldownOf(ParentSkill) / CooldownOf(upgraded) - 1)];
        }
    }

    /// <summary>Restarts with the shorter cooldown.</summary>
    public override void UpdateSkillStat()
    {
        base.UpdateSkillStat();
        GetParentSkillController()?.SetCooltime();
    }

    private float CooldownOf(SkillData rain) => SkillManager.GetSample(rain, 0, null).CastSummary!.Cooldown;
}
