using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>A beam from its owner that charges, flares up and fades. With <c>Wind_Light</c> it flares at once and sweeps around.</summary>
public sealed class JudgmentOfLight_Projectile : Skill
{
    public const float Length = 40;

    private const float FlareTime = 0.1f;
    private const float FadeTime = 0.1f;
    private const float AimWidth = 0.4f;

    private readonly LineView _aimLine = new() { Color = ElementColors.Of(SkillAttribute.Light).Main, Order = 8 };
    private readonly BeamView _beam = Beams.Of(SkillAttribute.Light);

    private float _width;

    protected override void InitSkillValues()
    {
        IsInfinityDuration = true;
        SkillCollider!.Center = new Vector3(0, 0, Length / 2);
        Object.Add(_aimLine);
        Object.Add(_beam);
    }

    protected override void Activated()
    {
        base.Activated();
        _width = Object.LocalScale.X;
        FollowOwner();
        if (FindSkill<Wind_Light>() is not { } turner)
        {
            StartRoutine(Charge(OwnStat(StatType.CastTime_Flat)));
            return;
        }
        var turnTime = turner.SkillData.GetSkillDuration(Level, Owner);
        turner.TurnBeam(Object, turnTime);
        StartRoutine(Flare(turnTime));
    }

    protected override void FrameStep() => FollowOwner();

    protected override void ContactEnter(Collider other)
    {
        if (OpponentOf(other) is not { } fighter)
            return;
        fighter.Damaged(Damage);
        FindSkill<JudgmentOfLight>()?.TriggerMarks(fighter);
    }

    /// <summary>Only the width is animated; everything else is reset each frame.</summary>
    private void FollowOwner()
    {
        StayWithOwner();
        Object.LocalScale = Object.LocalScale with { X = _width, Z = 1 };
        var end = Object.Position + Object.Forward * Length;
        _aimLine.SetPoints(Object.Position, end);
        _beam.SetPoints(Object.Position, end);
        _beam.Width = _width;
    }

    private IEnumerator<Wait> Charge(float castTime)
    {
        Show(false);
        for (var elapsed = 0f; elapsed < castTime; elapsed += World.DeltaTime)
        {
            _aimLine.Width = AimWidth * (1 - elapsed / castTime);
            yield return Wait.Frame;
        }
        Owner.Battle?.Camera?.PlayCameraEffect(CameraEffectType.BigSkill);
        yield return Wait.Through(Flare(FlareTime));
    }

    private IEnumerator<Wait> Flare(float activateTime)
    {
        Show(true);
        yield return Wait.Seconds(activateTime);
        SkillCollider!.Enabled = false;
        var fullWidth = _width;
        for (var remaining = FadeTime; remaining > 0; remaining -= World.DeltaTime)
        {
            _width = fullWidth * remaining / FadeTime;
            yield return Wait.Frame;
        }
        Object.IsActive = false;
    }

    private void Show(bool isFlaring)
    {
        SkillCollider!.Enabled = _beam.Enabled = isFlaring;
        _aimLine.Enabled = !isFlaring;
    }
}
