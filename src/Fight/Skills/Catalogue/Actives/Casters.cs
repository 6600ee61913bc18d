namespace Quorvane;

public sealed class Meteor() : CapstoneCaster("Meteor_Projectile", TargetFindType.Random, cooldownCut: 0.005f, fireRate: 0.2f);
public sealed class Hurricane() : CapstoneCaster("Hurricane_Area", TargetFindType.BaseOnCenter, cooldownCut: 0.01f);
public sealed class BlackHole() : CapstoneCaster("BlackHole_SkillObject", TargetFindType.Random_MinRadius, cooldownCut: 0.01f);

/// <summary>Damage comes from the shards its orbs throw.</summary>
public sealed class FrozenOrb() : CapstoneCaster("FrozenOrb_SkillObject", TargetFindType.Single_Radial, cooldownCut: 0.025f)
{
    public override ShownValue[] ShownValues => [ShownValue.Share(Character.RepeatedProjectileShare)];

    public override CastSummary? CastSummary =>
        DefaultCastSummary with { Count = DefaultCastSummary.Count * FrozenOrb_SkillObject.CountShards(SkillData, Level, Owner) };
}

/// <summary>Damage comes from the bolts it drops.</summary>
public sealed class LightningStorm() : CapstoneCaster("LightningStorm_Area", TargetFindType.Random, cooldownCut: 0.03125f, cutInterval: 2)
{
    /// <summary>Keeps a rounding error from counting a bolt due exactly when the cloud ends; that one never falls.</summary>
    private const float RoundingTolerance = 0.001f;

    public override bool SpreadsOverTargets => false;

    public override ShownValue[] ShownValues => [ShownValue.Share(LightningStorm_Area.RepeatedStrikeShare)];

    public override CastSummary? CastSummary => DefaultCastSummary with { Count = DefaultCastSummary.Count * CountBolts() };

    private int CountBolts() => (int)MathF.Ceiling(GetSkillDuration() / SkillData.GetSkillDamageInterval(Level, Owner) - RoundingTolerance);
}

public sealed class Firebolt() : Caster("Firebolt_Projectile", TargetFindType.Multi, fireRate: 0.1f);
public sealed class FrostWave() : Caster("FrostWave_Area", TargetFindType.Random);
public sealed class Sanctuary() : Caster("Sanctuary_Area", TargetFindType.BaseOnCenter);
public sealed class Tornado() : Caster("Tornado_Projectile", TargetFindType.Single_Radial);
public sealed class DarkOrb() : Caster("DarkOrb_Projectile", TargetFindType.Multi, fireRate: 0.1f);
public sealed class Auto_Thunderbolt() : Caster("Thunderbolt_SkillObject", TargetFindType.Random);

public sealed class IceSpike() : Caster("IceSpike_Projectile", TargetFindType.Single_Spread, fireRate: 0.05f, angleOffset: 10)
{
    public override ShownValue[] ShownValues => [ShownValue.Share(Character.RepeatedProjectileShare)];
}

public sealed class BurningGround() : Caster("BurningGround_Area", TargetFindType.Random)
{
    /// <summary>Ignores the cooldown.</summary>
    public void CreateBurningGround(Vector3 startPos) => Spawn("BurningGround_Area", startPos);
}

public sealed class ChainLightning() : Caster("ChainLightning_Projectile", TargetFindType.Multi)
{
    public override bool SpreadsOverTargets => false;

    /// <summary>Each ricochet adds a leap.</summary>
    public override bool IsChangedBy(StatType projectileStat) => projectileStat == StatType.Projectile_RicochetCount || base.IsChangedBy(projectileStat);

    protected override SkillCast PrepareCast() => base.PrepareCast() with { ShootPos = Owner.HitPos.Position };
}

public sealed class OrbitalSatellites() : Caster("OrbitalSatellites_SkillObject", TargetFindType.BaseOnCenter)
{
    public override ShownValue[] ShownValues => [new(GetSkillCount()), ShownValue.Seconds(GetSkillDuration())];

    /// <summary>Each shade hits an enemy in its path once per turn.</summary>
    public override CastSummary? CastSummary => DefaultCastSummary with
    {
        Count = (int)MathF.Round(DefaultCastSummary.Count * SkillData.GetSkillSpeed(Level, Owner) * GetSkillDuration()),
        CountsHits = true,
    };

    /// <summary>Up to the shades' outer edge: they are 1 wide and scale with their ring.</summary>
    public override float GetSkillRange() => SkillData.Size[0] * (SkillData.Range + GetSkillSize(0).X / 2);
}

public sealed class LightningNova() : Caster("LightningNova_SkillObject", TargetFindType.BaseOnCenter)
{
    public override CastSummary? CastSummary => FindSkill<LightningNova_2>() is null
        ? DefaultCastSummary
        : DefaultCastSummary with { Duration = GetSkillDuration() };

    protected override SkillCast PrepareCast() => base.PrepareCast() with
    {
        SkillAssetName = FindSkill<LightningNova_2>() is not null ? "LightningNova_Dot_SkillObject" : "LightningNova_SkillObject",
    };
}

/// <summary>A gust ahead, or all around.</summary>
public sealed class GaleForce() : Caster("Galeforce_Explosion", TargetFindType.Single_Straight)
{
    protected override bool StartsAtOwner => true;

    public override float GetSkillRange() => Galeforce_Explosion.Reach * GetSkillSize(0).X;

    protected override SkillCast PrepareCast() => FindSkill<GaleForce_2>() is null
        ? base.PrepareCast()
        : base.PrepareCast() with { SkillAssetName = "Galeforce_360_Explosion", TargetFind = TargetFindType.BaseOnCenter };
}
