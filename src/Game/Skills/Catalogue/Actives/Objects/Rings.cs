namespace Quorvane.Skills;

/// <summary>Spikes that grow from a frozen enemy and fly apart.</summary>
public sealed class GlacialSpike_SpinObject : Spinning_Skill
{
    private const float FarAway = 100;

    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        (assetName, isScaleupSpinning, distance, skillSize) = ("GlacialSpike_Projectile", true, FarAway, 1);
    }

    protected override void Activated()
    {
        base.Activated();
        PlaySound(SFXType.IceNova);
    }
}

/// <summary>Shades that circle their owner wherever he goes.</summary>
public sealed class OrbitalSatellites_SkillObject : Spinning_Skill
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        (assetName, isScaleupSpinning, skillSize) = ("OrbitalSatellites_SkillObject_Orb", true, SizeAt(0));
    }

    protected override void Activated()
    {
        distance = GetSkillController()!.GetSkillRange();
        base.Activated();
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        Object.Position = owner.hitPos.Position;
    }
}

public sealed class OrbitalSatellites_SkillObject_Orb : Spinning_Skill_Projectile
{
    protected override void InitSkillValues() => skillSize = SizeAt(0);

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        PlaySound(SFXType.spinningorb_hit);
    }
}
