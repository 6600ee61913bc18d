namespace Quorvane;

// Active skills that wait for more than their cooldown.

/// <summary>Flies after some weapon attacks.</summary>
public sealed class FlameSpear : SkillController, IStartsAttack
{
    public override CastSummary? CastSummary => DefaultCastSummary with { Cooldown = SecondsForAttacks(1) };

    /// <summary>It goes through everybody anyway.</summary>
    public override bool IsChangedBy(StatType shots) => shots != StatType.Projectile_PierceCount && base.IsChangedBy(shots);

    public void AttackStarts(SkillData attack)
    {
        if (attack.IsWeaponLine && IsReadyOrCounts())
            UseSkill(new SkillCast("FlameSpear_Projectile", TargetFindType.Single_Spread));
    }
}

/// <summary>Strikes with luck when a weapon attacks.</summary>
public sealed class Thunderbolt : SkillController, IStartsAttack
{
    protected override float SecondsPerRoll => SecondsPerBlow;

    public void AttackStarts(SkillData attack)
    {
        if (CheckTriggerChance() && attack.IsWeaponLine)
            UseSkill(new SkillCast("Thunderbolt_SkillObject", TargetFindType.Random));
    }
}

/// <summary>Bursts out when its owner is hit; each hit before that shortens the wait.</summary>
public sealed class LightningDisk : SkillController, IAttacked
{
    private const float CutPerHit = 0.01f;

    public void Attacked(DamageInfo damage)
    {
        if (CheckSkillAvailable())
            UseSkill(new SkillCast("LightningDisk_Projectile", TargetFindType.Single_Radial) { ShootPos = Owner.Position, ForceUse = true });
        else
            SetRemainCooltime(RemainCooltime - CooltimeOrigin * CutPerHit);
    }
}

/// <summary>Grows from whoever has just been frozen.</summary>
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
