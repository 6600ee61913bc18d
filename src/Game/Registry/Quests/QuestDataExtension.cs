namespace Quorvane.Registry;

/// <summary>Progress and completion of quests, whatever keeps the progress.</summary>
public static class QuestDataExtension
{
    private static Dictionary<QuestType, IQuestProgressCalculator> Calculators => Session.State<CalculatorMap>().ByType;

    public static bool HasQuestProgressCalculator(QuestType type) => type is not QuestType.None && Calculators.ContainsKey(type);

    public static void AddQuestProgressCalculator(IQuestProgressCalculator calculator)
    {
        if (!Calculators.TryAdd(calculator.HandleType, calculator))
            Log.Error($"QuestProgressCalculator already exists: {calculator.HandleType}");
    }

    public static void ClearQuestProgressCalculator() => Calculators.Clear();

    public static BigInteger GetProgress(this IQuestData quest) =>
        (Calculators.GetValueOrDefault(quest.Type) ?? Calculators.GetValueOrDefault(QuestType.None))?.CalculateProgress(quest)
        ?? BigInteger.Zero;

    public static bool IsCompleted(this IQuestData quest) => quest.GetProgress() >= quest.GetCurrentGoal();

    /// <summary>Whether it asks for more than there is, such as a chapter after the last.</summary>
    public static bool IsOutOfReach(this IQuestData quest) => Calculators.GetValueOrDefault(quest.Type)?.Highest < quest.GetCurrentGoal();

    /// <summary>Whether the reward is claimed; true as well where there is none to claim.</summary>
    public static bool IsGet(this IQuestData quest) => quest.GetSaveData() switch
    {
        QuestSaveData record => record.IsGet,
        Quest7DaysQuestSaveData record => record.IsGet,
        EventDailyQuestEntrySaveData record => record.IsGet,
        _ => true,
    };

    private sealed class CalculatorMap
    {
        public Dictionary<QuestType, IQuestProgressCalculator> ByType { get; } = [];
    }
}
