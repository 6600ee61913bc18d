using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>A slow orb that sprays shards in a spiral and bursts into a ring of them at its end.</summary>
public sealed class FrozenOrb_SkillObject : Skill
{
    private const float UsualFireRate = 0.1f;
    private const float AngleStep = 30;
    private const int FinalShards = 8;
    private const float LeastFactor = 0.1f;

    private readonly ParticleView _flames = SkillLooks.Rising("burst_Fire", 8, 0.5f);
    private float _shardFactor;
    private float _untilShard;
    private float _currentAngle;

    public override void InactiveSkillObject(bool forceRemove)
    {
        if (!Object.IsActive)
            return;
        var count = (int)(_shardFactor * FinalShards);
        for (var i = 0; i < count; i++)
            FireShard(360f / count * i)?.SetFinalAngle();
        Owned<Fire_Ice>()?.Explode(Object.Position);
        Object.IsActive = false;
    }

    protected override void InitSkillValues()
    {
        SkillSize = SizeAt(0);
        Object.Add(_flames);
    }

    protected override void Activated()
    {
        base.Activated();
        var more = (Owned<FrozenOrb_1>()?.Value ?? 0) + SkillData.GetTotalStat(StatType.SkillCount_Mult, Level, Owner);
        _shardFactor = Math.Max(LeastFactor, 1 + more);
        _untilShard = 0;
        _flames.Enabled = Owned<Fire_Ice>() is not null;
        PlaySound(SFXType.ice_dash_01);
        if (Owned<FrozenOrb_2>() is { } waves && Owned<FrostWave>() is { } frostWave)
            StartRoutine(SendWaves(frostWave, waves.GetSkillStat(StatType.CastTime_Flat, true)));
    }

    protected override void FrameStep()
    {
        for (_untilShard -= World.DeltaTime; _untilShard <= 0; _untilShard += UsualFireRate / _shardFactor)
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
        if (Owned<Fire_Ice>() is { } fire && OpponentOf(other) is { } fighter)
            fire.Burn(fighter);
    }

    private FrozenOrb_SkillObject_Projectile? FireShard(float angle) =>
        Spawn(nameof(FrozenOrb_SkillObject_Projectile), Object.Position, CurrentDamage, Target, angle) as FrozenOrb_SkillObject_Projectile;

    private IEnumerator<Wait> SendWaves(SkillController frostWave, float interval)
    {
        while (true)
        {
            yield return Wait.Seconds(interval);
            SpawnFrom(frostWave, nameof(FrostWave_Area), Object.Position, frostWave.GetSkillDamage());
        }
    }
}
