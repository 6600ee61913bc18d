/*
 * Keeps a damaging area on its owner and shapes it by the owner's other skills. Activated decides
 * once on flames, blizzard and tornadoes; FrameStep then moves and grows the storm and hands its
 * size to the blizzard, and Deactivated sets off the closing effect and removes the skill's stat.
 */
using Quorvane.Ui;

namespace Quorvane.Skills;

/// <summary>A storm around its owner. Fire lets it grow, ice brings a blizzard, and it may throw tornadoes.</summary>
public sealed class Hurricane_Area : AreaDot_Skill
{
    private const float GrowthPerSecond = 0.5f;
    private const float TornadoTurn = 45;

    private readonly ParticleView _flames = SkillLooks.Rising("burst_Fire", 10);

    protected override void InitSkillValues()
    {
        skillSize = SizeAt(0);
        Object.Add(_flames);
    }

    protected override void Activated()
    {
        base.Activated();
        _flames.Enabled = Owned(SkillName.Fire_Wind) is not null;
        Owned<IBlizzardSkill>(SkillName.Ice_Wind)?.CreateBlizzard(Object.Position, duration);
        if (Owned(SkillName.Hurricane_2) is { } thrower && Owned(SkillName.Tornado) is { } tornado)
            StartRoutine(ThrowTornadoes(tornado, thrower.GetSkillValue()));
        PlaySound(SFXType.Blizzard_Hit);
        CameraManager.Instance?.PlayCameraEffect(CameraEffectType.BigSkill);
    }

    protected override void FrameStep()
    {
        Object.Position = owner.Position;
        // Growth adds instead of multiplying: 0.5 a second on each axis takes scale 2 to 3 in two
        // seconds.
        if (Owned(SkillName.Fire_Wind) is not null)
            Object.LocalScale += new Vector3(GrowthPerSecond * World.DeltaTime);
        Owned<IBlizzardSkill>(SkillName.Ice_Wind)?.SetBlizzardSize(Object.LocalScale);
        base.FrameStep();
    }

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        Owned<IStormCompanion>(SkillName.Fire_Wind)?.Activate_PassiveEffect(enemy, damage, elapsedTime);
        Owned<IStormCompanion>(SkillName.Ice_Wind)?.Activate_PassiveEffect(enemy, damage, elapsedTime);
    }

    protected override void Deactivated()
    {
        // Skipped while the battle is being cleared away, so that the closing effect cannot start
        // then.
        if (IsInBattle)
        {
            Owned(SkillName.Hurricane_1)?.Activate_PassiveEffect(Object.Position);
            SkillManager.RemoveSkillStat(skillData.skillKey, owner);
        }
        base.Deactivated();
    }

    private IEnumerator<Wait> ThrowTornadoes(SkillController tornado, float interval)
    {
        // Eight throws make a full turn: 0, 45 and so on to 315, then 0 again.
        for (var angle = 0f; ; angle = (angle + TornadoTurn) % 360)
        {
            // The damage comes from the storm's data, not from the tornado's.
            SpawnFrom(tornado, nameof(Tornado_Projectile), Object.Position, skillData.GetSkillDamage(owner, 1, 0), angle: angle);
            yield return Wait.Seconds(interval);
        }
    }
}
