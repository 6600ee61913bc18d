namespace Quorvane;

// Active skills that wait for more than their cooldown.

/// <summary>Fires every few weapon attacks.</summary>
public sealed class FlameSpear : SkillController, IStartsAttack
{
    public override CastSummary? CastSummary => DefaultCastSummary with { Cooldown = SecondsBetweenCasts(1) };

    /// <summary>It pierces everyone anyway.</summary>
    public override bool IsChangedBy(StatType projectileStat) => projectileStat != StatType.Projectile_PierceCount && base.IsChangedBy(projectileStat);

    public void AttackStarts(SkillData attack)
    {
        if (attack.IsWeaponLine && TryTrigger())
            UseSkill(new SkillCast("FlameSpear_Projectile", TargetFindType.Single_Spread));
    }
}

/// <summary>Weapon attacks have a chance to cast it.</summary>
public sealed class Thunderbolt : SkillController, IStartsAttack
{
    protected override float SecondsPerRoll => SecondsPerAttack;

    public void AttackStarts(SkillData attack)
    {
        if (CheckTriggerChance() && attack.IsWeaponLine)
            UseSkill(new SkillCast("Thunderbolt_SkillObject", TargetFindType.Random));
    }
}

/// <summary>Fires when its owner is hit; hits during the cooldown shorten it.</summary>
public sealed class LightningDisk : SkillController, ITakesAttack
{
    private const float CooldownCutPerHit = 0.01f;

    public void AttackTaken(DamageInfo hit)
    {
        if (CheckSkillAvailable())
            UseSkill(new SkillCast("LightningDisk_Projectile", TargetFindType.Single_Radial) { ShootPos = Owner.Position, ForceUse = true });
        else
            SetRemainCooltime(RemainCooltime - CooltimeOrigin * CooldownCutPerHit);
    }
}

/// <summary>Grows out of a newly frozen enemy.</summary>
public sealed class GlacialSpike : SkillController
{
    public void GrowFrom(Character target)
    {
        if (!CheckSkillAvailable())
            return;
        Spawn("GlacialSpike_SkillObject", target.Position, target, angle: World.Random.Range(0f, 360f));
        SetCooltime();
    }
}
