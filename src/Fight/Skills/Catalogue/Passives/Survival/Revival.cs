namespace Quorvane.Skills;

/// <summary>Revives its owner once with a share of his HP, and makes him briefly invincible.</summary>
public abstract class Revival(float invincibleSeconds) : SkillController
{
    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        owner.AddRevival(this);
    }

    public virtual void ReviveOwner()
    {
        Owner.Stats.CurrentHp = Owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Ratio);
        StartRoutine(MakeInvincible());
    }

    private IEnumerator<Wait> MakeInvincible()
    {
        Owner.Invincibilities++;
        yield return Wait.Seconds(invincibleSeconds);
        Owner.Invincibilities--;
    }
}
