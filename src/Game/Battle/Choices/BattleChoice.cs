namespace Quorvane.Battle;

/// <summary>
/// A decision for the player while the battle is paused. A panel shows it and calls <see cref="Close"/>; without one,
/// <see cref="Decide"/> is called.
/// </summary>
public abstract class BattleChoice
{
    public BattleManager Battle { get; internal set; } = null!;

    protected Player Hero => Battle.Player!;

    /// <summary>Ends the choice and resumes the battle.</summary>
    public void Close() => Battle.Choices.Close(this);

    /// <summary>Makes all open decisions, as auto play does.</summary>
    public abstract void Decide();

    /// <summary>Draws the offer when its turn has come; false when there is nothing to offer.</summary>
    protected internal virtual bool Prepare() => true;

    /// <summary>Called at the end, even if there was nothing to offer.</summary>
    protected internal virtual void OnClosed() { }

    protected void Grant(SkillData skill)
    {
        Hero.AddSkill(skill.Clone(), 1);
        if (Battle.BattleContents == BattleContents.MainStage && Battle.BattleLevel > 3)
            EventTracker.SelectSkill(skill.GetSkillKey());
    }
}
