namespace Quorvane.Battle;

/// <summary>
/// Something for the player to decide while the battle stands still. A panel shows it and calls <see cref="Close"/> at the
/// end; where there is no panel, it decides itself.
/// </summary>
public abstract class BattleChoice
{
    public BattleManager Battle { get; internal set; } = null!;

    protected Player Hero => Battle.Player!;

    /// <summary>The choice is over: the battle goes on.</summary>
    public void Close() => Battle.Choices.Close(this);

    /// <summary>Decides all that is open, as the automatic player does.</summary>
    public abstract void Decide();

    /// <summary>Forms the offer when its turn has come; false when there is nothing to offer.</summary>
    protected internal virtual bool Prepare() => true;

    /// <summary>The battle goes on; also when there was nothing to offer.</summary>
    protected internal virtual void Closed() { }

    protected void Grant(SkillData skill)
    {
        Hero.AddSkill(skill.Clone(), 1);
        if (Battle.BattleContents == BattleContents.MainStage && Battle.BattleLevel > 3)
            EventTracker.SelectSkill(skill.Name);
    }
}
