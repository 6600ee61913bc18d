namespace Quorvane.Skills;

/// <summary>A storm around its owner. Fire makes it grow, ice adds a blizzard, and it may throw tornadoes.</summary>
public sealed class Hurricane_Area : AreaDotSkill
{
    private const float TornadoAngleStep = 45;

    private readonly ParticleView _flames = SkillViews.Rising("burst_Fire", 10);

    protected override SFXType? StartSound => SFXType.Blizzard_Hit;

    protected override void InitSkillValues() => Object.Add(_flames);

    protected override void Activated()
    {
        base.Activated();
        _flames.Enabled = FindSkill<Fire_Wind>() is not null;
        FindSkill<Ice_Wind>()?.CreateBlizzard(Object.Position, Duration);
        if (FindSkill<Hurricane_2>() is { } thrower && FindSkill<Tornado>() is { } tornado)
            StartRoutine(ThrowTornadoes(tornado, thrower.Value));
        Owner.Battle?.Camera?.PlayCameraEffect(CameraEffectType.BigSkill);
    }

    protected override void FrameStep()
    {
        Object.Position = Owner.Position;
        FindSkill<Ice_Wind>()?.SetBlizzardSize(Object.LocalScale);
        base.FrameStep();
    }

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        FindSkill<Fire_Wind>()?.AddHit(enemy, Damage);
        FindSkill<Ice_Wind>()?.AddHit(enemy, Damage);
    }

    protected override void Deactivated()
    {
        if (IsInBattle)
        {
            FindSkill<Hurricane_1>()?.CastGaleForce();
            SkillManager.RemoveSkillStat(SkillData.SkillKey, Owner);
        }
        base.Deactivated();
    }

    private IEnumerator<Wait> ThrowTornadoes(SkillController tornado, float interval)
    {
        for (var angle = 0f; ; angle = (angle + TornadoAngleStep) % 360)
        {
            tornado.Spawn(nameof(Tornado_Projectile), Object.Position, damage: SkillData.GetSkillDamage(Owner, 1, 0), angle: angle);
            yield return Wait.Seconds(interval);
        }
    }
}
