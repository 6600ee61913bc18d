namespace Quorvane;

/// <summary>Beams that stay on their targets. The first one follows the player's aim.</summary>
public sealed class Laser() : Caster("Laser_Projectile", TargetFindType.Multi), IBeamSkill
{
    public List<Laser_Projectile> lasers { get; } = [];

    /// <summary>Even a forced cast waits for the cooldown.</summary>
    public override void SkillUse(bool forceUse) => UseSkill(PrepareCast() with { ForceUse = forceUse });

    protected override void FrameStep()
    {
        AimTarget();
        base.FrameStep();
    }

    private void AimTarget()
    {
        var isAimed = IsAimAvailable() && owner is Player hero && (AimedTarget is not null || hero.joystickTouchPos.LengthSquared() >= 1e-10f);
        for (var i = 0; i < lasers.Count; i++)
        {
            if (i > 0 || !isAimed)
                lasers[i].SetFireDirection();
            else
                Aim(lasers[i], ((Player)owner).joystickTouchPos);
        }
    }

    private void Aim(Laser_Projectile beam, Vector3 touched)
    {
        beam.aimedTarget = AimedTarget;
        var way = Flat.OnGround(touched - Object.Position);
        if (beam.aimedTarget is null && way.LengthSquared() > 1e-10f)
            beam.fireDirection = Vector3.Normalize(way);
    }
}
