namespace Quorvane.Skills;

/// <summary>Spikes that grow from a frozen enemy and fly apart.</summary>
public sealed class GlacialSpike_SpinObject : SpinningSkill
{
    private const float FlightDistance = 100;

    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        (AssetName, IsScaleUpSpinning, Distance, SkillSize) = ("GlacialSpike_Projectile", true, FlightDistance, 1);
    }

    protected override void Activated()
    {
        base.Activated();
        PlaySound(SFXType.IceNova);
    }
}

/// <summary>Shades that orbit their owner at a fixed distance: on a wider orbit they would miss enemies close to him.</summary>
public sealed class OrbitalSatellites_SkillObject : SpinningSkill
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        (AssetName, IsScaleUpSpinning, Distance, SkillSize) = ("OrbitalSatellites_SkillObject_Orb", true, SkillData.Range, SizeAt(0));
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        StayWithOwner();
    }
}

public sealed class OrbitalSatellites_SkillObject_Orb : SpinningSkillProjectile
{
    protected override void InitSkillValues() => SkillSize = SizeAt(0);

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        PlaySound(SFXType.spinningorb_hit);
    }
}
