namespace Quorvane.Registry;

/// <summary>Progress and completion of quests, stored or calculated.</summary>
public static class QuestDataExtension
{
    private static Dictionary<QuestType, IQuestProgressCalculator> Calculators => Session.State<Dictionary<QuestType, IQuestProgressCalculator>>();

    public static bool HasQuestProgressCalculator(QuestType type) => type is not QuestType.None && Calculators.ContainsKey(type);

    public static void AddQuestProgressCalculator(IQuestProgressCalculator calculator)
    {
        if (!Calculators.TryAdd(calculator.HandleType, calculator))
            Log.Error($"[Quest] QuestProgressCalculator already exists: {calculator.HandleType}");
    }

    public static void ClearQuestProgressCalculator() => Calculators.Clear();

    public static BigInteger GetProgress(this IQuestData quest) =>
        (Calculators.GetValueOrDefault(quest.Type) ?? Calculators.GetValueOrDefault(QuestType.None))?.CalculateProgress(quest)
        ?? BigInteger.Zero;

    public static bool IsCompleted(this IQuestData quest) => quest.GetProgress() >= quest.GetCurrentGoal();

    /// <summary>Whether the goal can't be reached, such as a chapter after the last.</summary>
    public static bool IsOutOfReach(this IQuestData quest) => Calculators.GetValueOrDefault(quest.Type)?.MaxProgress < quest.GetCurrentGoal();

    /// <summary>Whether the reward is claimed; also true if there is none.</summary>
    public static bool IsGet(this IQuestData quest) => quest.GetSaveData() switch
    {
        QuestSaveData record => record.IsGet,
        Quest7DaysQuestSaveData record => record.IsGet,
        EventDailyQuestEntrySaveData record => record.IsGet,
        _ => true,
    };
}
