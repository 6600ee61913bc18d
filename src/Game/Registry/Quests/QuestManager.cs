namespace Quorvane.Registry;

/// <summary>Reports everything countable the player does to all quests; each decides whether it counts.</summary>
public sealed class QuestManager : IManager, IManagerRegistry<IQuestHandler>
{
    private const int AnySubType = -1;

    private readonly OrderedDictionary<Type, IQuestHandler> _questManagers = [];

    public void Register(IQuestHandler questsHandler)
    {
        if (!_questManagers.TryAdd(questsHandler.GetType(), questsHandler))
            Log.Error($"[Quest] QuestManager already contains {questsHandler.GetType().Name}");
    }

    public void UpdateProgress(QuestType type, BigInteger progress) =>
        UpdateQuestsProgress(type, AnySubType, progress);

    /// <summary>Counts for quests of that subtype and of any subtype.</summary>
    public void UpdateProgress(QuestType type, int subType, BigInteger progress)
    {
        UpdateQuestsProgress(type, subType, progress);
        if (subType != AnySubType)
            UpdateQuestsProgress(type, AnySubType, progress);
    }

    /// <summary>Restarts the service's quests of that cycle; a new day counts as a login at once.</summary>
    public void ResetQuest(IQuestHandler questHandler, ResetCycle resetCycle)
    {
        foreach (var quest in questHandler.GetQuests().ToList())
        {
            if (quest.ResetCycle == resetCycle)
                quest.Init();
            if (resetCycle == ResetCycle.Daily)
                quest.SetProgress(QuestType.Login, AnySubType, 1);
        }
    }

    public void Dispose() => _questManagers.Clear();

    private void UpdateQuestsProgress(QuestType type, int subType, BigInteger progress)
    {
        foreach (var handler in _questManagers.Values)
        {
            foreach (var quest in handler.GetQuests())
                quest.SetProgress(type, subType, progress);
        }
    }
}
