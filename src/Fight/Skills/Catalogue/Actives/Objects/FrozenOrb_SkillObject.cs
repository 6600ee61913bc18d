using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>A slow orb that sprays shards in a spiral and bursts into a ring of them at its end.</summary>
public sealed class FrozenOrb_SkillObject : Skill
{
    private const float DefaultFireInterval = 0.1f;
    private const float AngleStep = 30;
    private const int FinalShardCount = 8;
    private const float MinDensity = 0.1f;

    private readonly ParticleView _flames = SkillViews.Rising("burst_Fire", 8, 0.5f);
    private float _density;
    private float _timeUntilShard;
    private float _currentAngle;

    /// <summary>Shards of one orb, final ring included.</summary>
    public static int CountShards(SkillData orb, int level, Character? owner)
    {
        var density = GetDensity(orb, level, owner);
        return (int)MathF.Round(orb.GetSkillDuration(level, owner) * density / DefaultFireInterval) + (int)(density * FinalShardCount);
    }

    public override void InactiveSkillObject(bool forceRemove)
    {
        if (!Object.IsActive)
            return;
        var count = (int)(_density * FinalShardCount);
        for (var i = 0; i < count; i++)
            FireShard(360f / count * i)?.SetFinalAngle();
        FindSkill<Fire_Ice>()?.Explode(Object.Position);
        Object.IsActive = false;
    }

    protected override SFXType? StartSound => SFXType.ice_dash_01;

    protected override void InitSkillValues() => Object.Add(_flames);

    protected override void Activated()
    {
        base.Activated();
        _density = GetDensity(SkillData, Level, Owner);
        _timeUntilShard = 0;
        _flames.Enabled = FindSkill<Fire_Ice>() is not null;
        if (FindSkill<FrozenOrb_2>() is { } waves && FindSkill<FrostWave>() is { } frostWave)
            StartRoutine(SendWaves(frostWave, waves.OwnStat(StatType.CastTime_Flat)));
    }

    protected override void FrameStep()
    {
        for (_timeUntilShard -= World.DeltaTime; _timeUntilShard <= 0; _timeUntilShard += DefaultFireInterval / _density)
        {
            FireShard(_currentAngle);
            _currentAngle = (_currentAngle + AngleStep) % 360;
        }
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        if (Object.IsActive)
            Object.Position += Object.Forward * (Speed * MovementDeltaTime);
    }

    protected override void ContactEnter(Collider other)
    {
        if (FindSkill<Fire_Ice>() is { } fire && OpponentOf(other) is { } fighter)
            fire.Burn(fighter);
    }

    /// <summary>Multiplier for the number of shards.</summary>
    private static float GetDensity(SkillData orb, int level, Character? owner) =>
        Math.Max(MinDensity, 1 + (owner?.FindSkill<FrozenOrb_1>()?.Value ?? 0) + orb.GetTotalStat(StatType.SkillCount_Mult, level, owner));

    private FrozenOrb_SkillObject_Projectile? FireShard(float angle) =>
        Spawn(nameof(FrozenOrb_SkillObject_Projectile), Object.Position, CurrentDamage, Target, angle) as FrozenOrb_SkillObject_Projectile;

    private IEnumerator<Wait> SendWaves(SkillController frostWave, float interval)
    {
        while (true)
        {
            yield return Wait.Seconds(interval);
            frostWave.Spawn(nameof(FrostWave_Area), Object.Position);
        }
    }
}
