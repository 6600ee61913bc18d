namespace Quorvane.Quests;

/// <summary>Keeps the saved records of quests in step with their table.</summary>
internal static class QuestRecords
{
    /// <summary>Keeps one record per row, in table order: adds missing ones and drops those without a row.</summary>
    public static void Align<T>(List<T> records, Func<T, string?> keyOf, IEnumerable<string> rowKeys, Func<string, T> create)
    {
        var recordsByKey = records.Where(record => !string.IsNullOrEmpty(keyOf(record))).DistinctBy(keyOf).ToDictionary(record => keyOf(record)!);
        records.Clear();
        records.AddRange(rowKeys.Select(key => recordsByKey.GetValueOrDefault(key) ?? create(key)));
    }

    /// <summary>Binds daily, weekly or repeatable quests to their records, and reports later badge changes.</summary>
    public static IDisposable Bind(IReadOnlyList<BasicQuestData> quests, List<QuestSaveData> records, Action onBadgeChange)
    {
        // A table that can't be read must not cost the player's progress.
        if (quests.Count == 0)
            return Disposable.Empty;
        Align(records, record => record.key, quests.Select(quest => quest.Key), key => new QuestSaveData { key = key });
        var subscriptions = new CompositeDisposable();
        foreach (var (quest, record) in quests.Zip(records))
        {
            quest.SetQuestData(record);
            quest.CheckBadge();
            subscriptions.Add(quest.IsBadge.Skip(1).Subscribe(_ => onBadgeChange()));
        }
        return subscriptions;
    }
}
