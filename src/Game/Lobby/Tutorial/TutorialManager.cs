namespace Quorvane.Lobby;

/// <summary>The lobby's lessons in order, and the player's progress in them.</summary>
public sealed class TutorialManager : ISaveHandler, IQuestHandler
{
    private readonly TutorialQuestData[] _quests =
    [
        new(TutorialLesson.GetChapterReward, QuestType.GetChapterReward, -1, 1, true),
        new(TutorialLesson.UpgradeStatus, QuestType.UpgradeStatus, 0, 10, true),
        new(TutorialLesson.UpgradeMastery, QuestType.UpgradeMastery, -1, 1, true),
        new(TutorialLesson.SummonEquip, QuestType.SummonEquip, 0, 1, true),
        new(TutorialLesson.EquipmentLevelUp, QuestType.EquipmentLevelUp, 0, 1, true),
        new(TutorialLesson.EquippedEquipStone, QuestType.EquippedEquipStone, -1, 3, false),
        new(TutorialLesson.OpenCatacomb, QuestType.DungeonFast, (int)BattleContents.Catacomb, 1, false),
        new(TutorialLesson.GetFastBattle, QuestType.GetFastBattle, -1, 1, false),
        new(TutorialLesson.ChangeNickname, QuestType.ChangeNickname, -1, 1, false),
        new(TutorialLesson.OpenMineTile, QuestType.UseMinePortal, -1, 1, false),
        new(TutorialLesson.CreateStatue, QuestType.StatueLevel, -1, 1, false),
    ];

    private TutorialSaveData _saveData = new();

    /// <summary>The running lesson.</summary>
    public TutorialLesson Lesson => (TutorialLesson)_saveData.Progress;

    /// <summary>Whether a new lesson is guiding the player right now. Badges and offers wait meanwhile.</summary>
    public bool IsTeaching { get; set; }

    /// <summary>The quest of the running lesson, if there is one.</summary>
    public TutorialQuestData? CurrentQuest => Array.Find(_quests, quest => quest.Lesson == Lesson);

    public IEnumerable<IQuestData> GetQuests() => _quests;

    /// <summary>Marks the running lesson as seen; false if it already was.</summary>
    public bool MarkSeen()
    {
        if (_saveData.Introduced > _saveData.Progress)
            return false;
        _saveData.Introduced = _saveData.Progress + 1;
        return true;
    }

    /// <summary>Ends the running lesson if completed.</summary>
    public bool ClearTutorial() => ClearTutorial(Lesson);

    /// <summary>Ends a lesson if it is running and completed.</summary>
    public bool ClearTutorial(TutorialLesson lesson)
    {
        if (lesson != Lesson || CurrentQuest?.IsCompleted() != true)
            return false;
        Skip(lesson);
        return true;
    }

    /// <summary>Ends the running lesson even if not completed.</summary>
    public void Skip(TutorialLesson lesson)
    {
        if (lesson != Lesson || lesson >= TutorialLesson.Done)
            return;
        _saveData.Progress++;
        // Earlier progress doesn't count for the next lesson, unless it needs something rare that may be spent by now.
        if (CurrentQuest is { IsAchieve: false } next)
            next.GetSaveData()?.Init();
        EventTracker.TutorialProgress(_saveData.Progress);
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayDataExt.Tutorial ??= new TutorialSaveData();
        var records = _saveData.Quests.Where(record => record.key is not null).DistinctBy(record => record.key).ToDictionary(record => record.key!);
        _saveData.Quests = [.. _quests.Select(quest => records.GetValueOrDefault(quest.Key) ?? new QuestSaveData { key = quest.Key })];
        foreach (var (quest, record) in _quests.Zip(_saveData.Quests))
            quest.BindSaveData(record);
    }
}
