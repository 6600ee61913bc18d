namespace Quorvane.Registry;

/// <summary>A service with quests that count what the player does.</summary>
public interface IQuestHandler : IManager
{
    IEnumerable<IQuestData> GetQuests();
}
