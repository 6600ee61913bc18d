namespace Quorvane.Skills;

/// <summary>Collects the skills that the player has come to know.</summary>
public interface ISkillCodex
{
    void OnSkillCodexAcquired(string skill, int count);
}
