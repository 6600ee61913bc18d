namespace Quorvane.Skills;

/// <summary>Spikes that grow from a frozen enemy and fly apart.</summary>
public sealed class GlacialSpike_SpinObject : SpinningSkill
{
    private const float FlightDistance = 100;

    protected override SFXType? StartSound => SFXType.IceNova;

    protected override void InitSkillValues() =>
        (AssetName, IsScaleUpSpinning, Distance, SkillSize) = ("GlacialSpike_Projectile", true, FlightDistance, 1);
}

/// <summary>Shades that orbit their owner at a fixed distance: on a wider orbit they would miss enemies close to him.</summary>
public sealed class OrbitalSatellites_SkillObject() : GuardRing("OrbitalSatellites_SkillObject_Orb")
{
    protected override void InitSkillValues() => (IsScaleUpSpinning, Distance) = (true, SkillData.Range);
}

public sealed class OrbitalSatellites_SkillObject_Orb : SpinningSkillProjectile
{
    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        PlaySound(SFXType.spinningorb_hit);
    }
}
