namespace Quorvane.Skills;

/// <summary>A shard of a frozen orb. The last ones curl away from it.</summary>
public sealed class FrozenOrb_SkillObject_Projectile : ProjectileSkill
{
    private const float SizeShare = 0.66f;
    private const float SpeedFactor = 3;
    private const float DegreesPerSecond = 360;
    private const float MaxTurnAngle = 90;

    private float _remainingTurn;

    /// <summary>Makes it one of the last shards.</summary>
    public void SetFinalAngle() => _remainingTurn = MaxTurnAngle;

    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        SkillSize *= SizeShare;
    }

    protected override void Activated()
    {
        base.Activated();
        Speed = SpeedFactor * SkillData.GetSkillSpeed(Level, Owner);
    }

    protected override void FrameStep()
    {
        if (_remainingTurn <= 0)
            return;
        var turn = Math.Min(_remainingTurn, DegreesPerSecond * MovementDeltaTime);
        _remainingTurn -= turn;
        Object.Yaw += turn;
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        _remainingTurn = 0;
    }
}
