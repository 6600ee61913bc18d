namespace Quorvane.Lobby;

/// <summary>The lessons of the lobby, one after another, and how far the player has come with them.</summary>
public sealed class TutorialManager : ISaveHandler, IQuestHandler
{
    private readonly TutorialQuestData[] _quests =
    [
        new(TutorialStep.GetChapterReward, QuestType.GetChapterReward, -1, 1, true),
        new(TutorialStep.UpgradeStatus, QuestType.UpgradeStatus, 0, 10, true),
        new(TutorialStep.UpgradeMastery, QuestType.UpgradeMastery, -1, 1, true),
        new(TutorialStep.SummonEquip, QuestType.SummonEquip, 0, 1, true),
        new(TutorialStep.EquipmentLevelUp, QuestType.EquipmentLevelUp, 0, 1, true),
        new(TutorialStep.EquippedEquipStone, QuestType.EquippedEquipStone, -1, 3, false),
        new(TutorialStep.OpenCatacomb, QuestType.DungeonFast, (int)BattleContents.Catacomb, 1, false),
        new(TutorialStep.GetFastBattle, QuestType.GetFastBattle, -1, 1, false),
        new(TutorialStep.ChangeNickname, QuestType.ChangeNickname, -1, 1, false),
        new(TutorialStep.OpenMineTile, QuestType.UseMinePortal, -1, 1, false),
        new(TutorialStep.CreateStatue, QuestType.StatueLevel, -1, 1, false),
    ];

    private TutorialSaveData _saveData = new();

    /// <summary>The running lesson.</summary>
    public TutorialStep Step => (TutorialStep)_saveData.Progress;

    /// <summary>Whether a lesson that is new to the player leads him through the lobby just now. Daily things and offers wait meanwhile.</summary>
    public bool IsTeaching { get; set; }

    /// <summary>The quest of the running lesson, if there is one.</summary>
    public TutorialQuestData? Current => Array.Find(_quests, quest => quest.Step == Step);

    public IEnumerable<IQuestData> GetQuests() => _quests;

    /// <summary>Shows the running lesson; false when the player has seen it before.</summary>
    public bool Introduce()
    {
        if (_saveData.Introduced > _saveData.Progress)
            return false;
        _saveData.Introduced = _saveData.Progress + 1;
        return true;
    }

    /// <summary>Ends the running lesson when it is learnt.</summary>
    public bool ClearTutorial() => ClearTutorial(Step);

    /// <summary>Ends a lesson if it is the running one and learnt.</summary>
    public bool ClearTutorial(TutorialStep lesson)
    {
        if (lesson != Step || Current?.IsCompleted() != true)
            return false;
        Skip(lesson);
        return true;
    }

    /// <summary>Goes on without asking whether the lesson was learnt.</summary>
    public void Skip(TutorialStep lesson)
    {
        if (lesson != Step || lesson >= TutorialStep.Done)
            return;
        _saveData.Progress++;
        // What was done before doesn't count for the next lesson, unless it takes something rare that may be spent by now.
        if (Current is { IsAchieve: false } next)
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
