namespace Quorvane;

/// <summary>Beams that stay on their targets. The first one follows the player's aim.</summary>
public sealed class Laser() : Caster("Laser_Projectile", TargetFindType.Multi)
{
    /// <summary>Active beams, excluding those split off from others.</summary>
    public List<Laser_Projectile> Lasers { get; } = [];

    /// <summary>Even a forced cast waits for the cooldown.</summary>
    public override void SkillUse(bool forceUse) => UseSkill(PrepareCast() with { ForceUse = forceUse });

    protected override void FrameStep()
    {
        AimTarget();
        base.FrameStep();
    }

    private void AimTarget()
    {
        var isAimed = IsAimAvailable() && Owner is Player hero && (AimedTarget is not null || hero.JoystickTouchPos.LengthSquared() >= 1e-10f);
        for (var i = 0; i < Lasers.Count; i++)
        {
            if (i > 0 || !isAimed)
                Lasers[i].SetFireDirection();
            else
                Aim(Lasers[i], ((Player)Owner).JoystickTouchPos);
        }
    }

    private void Aim(Laser_Projectile beam, Vector3 touchPosition)
    {
        beam.AimedTarget = AimedTarget;
        var offset = Flat.OnGround(touchPosition - Object.Position);
        if (beam.AimedTarget is null && offset.LengthSquared() > 1e-10f)
            beam.FireDirection = Vector3.Normalize(offset);
    }
}
