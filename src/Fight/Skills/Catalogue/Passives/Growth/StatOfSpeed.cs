namespace Quorvane.Skills;

/// <summary>Raises move speed, and one stat in proportion to the speed gained over the base value.</summary>
public abstract class StatOfSpeed(StatType stat) : SkillController
{
    private const float OnePercent = 0.01f;

    private BigNumber _previousSpeed;

    public override ShownValue[] ShownValues => [ValueOf(StatType.MoveSpeed_Mult), ShownValue.Share(OnePercent * OwnStat(stat))];

    public override void UpdateSkillStat() => ApplySkillStat(Owner, StatType.MoveSpeed_Mult);

    protected override void FrameStep()
    {
        base.FrameStep();
        var speed = Owner.Stats.GetStat(StatType.MoveSpeed);
        if (speed == _previousSpeed)
            return;
        _previousSpeed = speed;
        var gain = (speed / Owner.Stats.GetBaseStat(StatType.MoveSpeed)).ToFloat() - 1;
        SkillManager.AddStat(SkillData.SkillKey, Owner, stat, gain * OwnStat(stat), true);
    }
}
