namespace Quorvane.Battle;

/// <summary>Nothing to decide: shows the player, one by one, what the hero has just learned.</summary>
public sealed class GainedSkillsChoice(IReadOnlyList<SkillData> skills) : BattleChoice
{
    public IReadOnlyList<SkillData> Skills => skills;

    public override void Decide() { }

    protected internal override bool Prepare() => skills.Count > 0;
}
