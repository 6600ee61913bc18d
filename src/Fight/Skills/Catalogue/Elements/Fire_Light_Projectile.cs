namespace Quorvane.Skills;

/// <summary>
/// A burning beam from its owner that triggers marks of light. With <c>Wind_Light</c> it sweeps
/// around and hits everyone once, for as much damage as a still beam deals over its duration.
/// </summary>
public sealed class Fire_Light_Projectile : AreaDotSkill
{
    private readonly BeamView _beam = Beams.Of(SkillAttribute.Fire);

    /// <summary>Seconds per sweep; null if the beam stays still.</summary>
    private float? _turnTime;

    protected override void InitSkillValues()
    {
        // The grid only knows circles.
        UseGridDetection = false;
        SkillCollider!.Center = new Vector3(0, 0, JudgmentOfLight_Projectile.Length / 2);
        Object.Add(_beam);
    }

    protected override void Activated()
    {
        base.Activated();
        if (FindSkill<JudgmentOfLight>() is { } judgment)
            Object.LocalScale = judgment.GetSkillSize(0);
        FollowOwner();
        _turnTime = FindSkill<Wind_Light>() is null ? null : Duration;
        FindSkill<Wind_Light>()?.TurnBeam(Object, Duration);
    }

    protected override void FrameStep()
    {
        FollowOwner();
        base.FrameStep();
    }

    protected override float GetCurrentInterval() => _turnTime is null ? base.GetCurrentInterval() : float.PositiveInfinity;

    protected override void CalcTickDamage()
    {
        base.CalcTickDamage();
        if (FindSkill<JudgmentOfLight>() is { } judgment)
            Damage.Damage = judgment.SkillData.GetSkillDamage(Owner, Level, ElapsedTime)
                * ((_turnTime ?? SkillData.GetBaseDamageInterval()) * OwnStat(StatType.Damage_Mult));
    }

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        FindSkill<Burn>()?.BurnTarget(enemy);
        FindSkill<MarkOfLight>()?.ConsumeMark(enemy, 1, false, 0);
        FindSkill<JudgmentOfLight>()?.TriggerMarks(enemy);
    }

    private void FollowOwner()
    {
        StayWithOwner();
        Object.LocalScale = Object.LocalScale with { Z = 1 };
        _beam.SetPoints(Object.Position, Object.Position + Object.Forward * JudgmentOfLight_Projectile.Length);
        _beam.Width = Object.LocalScale.X;
    }
}
