namespace Quorvane.Skills;

/// <summary>Gives one stat by how much faster its owner walks than he was born to.</summary>
public abstract class StatOfSpeed(StatType stat) : SkillController
{
    private BigNumber _previousSpeed;

    protected override void FrameStep()
    {
        base.FrameStep();
        var speed = Owner.Stats.GetStat(StatType.MoveSpeed);
        if (speed == _previousSpeed)
            return;
        _previousSpeed = speed;
        var gain = (speed / Owner.Stats.GetBaseStat(StatType.MoveSpeed)).ToFloat() - 1;
        SkillManager.AddStat(SkillData.SkillKey, Owner, stat, gain * GetSkillStat(stat, true), true);
    }
}
