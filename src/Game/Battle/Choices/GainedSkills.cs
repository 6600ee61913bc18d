namespace Quorvane.Battle;

/// <summary>Nothing to decide: shows the player, one by one, what the hero has just learnt.</summary>
public sealed class GainedSkills(IReadOnlyList<SkillData> skills) : BattleChoice
{
    public IReadOnlyList<SkillData> Skills => skills;

    public override void Decide() { }

    protected internal override bool Prepare() => skills.Count > 0;
}
