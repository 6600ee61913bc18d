namespace Quorvane.Lobby;

/// <summary>The lessons of the lobby, one after another, and how far the player has come with them.</summary>
public sealed class TutorialManager : ISaveHandler, IQuestHandler
{
    public const int Lessons = 11;

    private readonly TutorialQuestData[] _quests =
    [
        new("GetChapterReward", 0, QuestType.GetChapterReward, -1, 1, true),
        new("UpgradeStatus", 1, QuestType.UpgradeStatus, 0, 10, true),
        new("UpgradeMastery", 2, QuestType.UpgradeMastery, -1, 1, true),
        new("SummonEquip", 3, QuestType.SummonEquip, 0, 1, true),
        new("EquipmentLevelUp", 4, QuestType.EquipmentLevelUp, 0, 1, true),
        new("EquippedEquipStone", 5, QuestType.EquippedEquipStone, -1, 3, false),
        new("OpenCatacomb", 6, QuestType.DungeonFast, (int)BattleContents.Catacomb, 1, false),
        new("GetFastBattle", 7, QuestType.GetFastBattle, -1, 1, false),
        new("ChangeNickname", 8, QuestType.ChangeNickname, -1, 1, false),
        new("OpenMineTile", 9, QuestType.UseMinePortal, -1, 1, false),
        new("CreateStatue", 10, QuestType.StatueLevel, -1, 1, false),
    ];

    private TutorialSaveData _saveData = new();

    /// <summary>The running lesson; past the last one the player knows his way.</summary>
    public int Progress => _saveData.Progress;

    /// <summary>Whether a lesson that is new to the player leads him through the lobby just now. Daily things and offers wait meanwhile.</summary>
    public bool IsTeaching { get; set; }

    /// <summary>The quest of the running lesson, if there is one.</summary>
    public TutorialQuestData? Current => Array.Find(_quests, quest => quest.Index == Progress);

    public IEnumerable<IQuestData> GetQuests() => _quests;

    /// <summary>Shows the running lesson; false when the player has seen it before.</summary>
    public bool Introduce()
    {
        if (_saveData.Introduced > Progress)
            return false;
        _saveData.Introduced = Progress + 1;
        return true;
    }

    /// <summary>Ends the running lesson when it is learnt.</summary>
    public bool ClearTutorial() => ClearTutorial(Progress);

    /// <summary>Ends a lesson if it is the running one and learnt.</summary>
    public bool ClearTutorial(int lesson)
    {
        if (lesson != Progress || Current?.IsCompleted() != true)
            return false;
        Skip(lesson);
        return true;
    }

    /// <summary>Goes on without asking whether the lesson was learnt.</summary>
    public void Skip(int lesson)
    {
        if (lesson != Progress || Progress >= Lessons)
            return;
        _saveData.Progress++;
        // What was done before doesn't count for the next lesson, unless it takes something rare that may be spent by now.
        if (Current is { IsAchieve: false } next)
            next.GetSaveData()?.Init();
        EventTracker.TutorialProgress(Progress);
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
