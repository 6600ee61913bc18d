namespace Quorvane.Battle;

/// <summary>A hero of a co-op battle. His experience buys him skills at rising prices.</summary>
public sealed class CoopPlayer(Player hero)
{
    private const int PriceStep = 10;

    public Player Player => hero;

    /// <summary>Skills bought so far.</summary>
    public int CreateSkillCount { get; private set; }

    public bool CanCreate => hero.GetCurrentExp() >= GetCreatePrice();

    public int GetCreatePrice() => PriceStep * (CreateSkillCount + 1);

    /// <summary>Pays for a skill, and raises the level so the next get better.</summary>
    public bool PayForSkill()
    {
        if (!CanCreate)
            return false;
        hero.PlayerState.CurrentExp -= GetCreatePrice();
        hero.PlayerState.Level++;
        CreateSkillCount++;
        return true;
    }
}
