namespace Quorvane.Progression;

/// <summary>How far the player has come in the main stage and the dungeons. The record is changed in place.</summary>
public sealed partial class StageManager(ItemManager itemManager, QuestManager questManager, AbilityManager abilities, BattleStageDataManager definitions)
    : ISaveHandler, IDailyResetHandler, IContentLockBinder
{
    private readonly ReactiveProperty<int> _stageProgress = new();
    private readonly Subject<(BattleContents Contents, int Level)> _newBest = new();
    private readonly Subject<string> _newMonster = new();
    private StageSaveData? _saveData;

    public BattleStageDataManager Definitions => definitions;

    /// <summary>The highest main stage as a running number; see <see cref="GetStageToInt"/>.</summary>
    public ReadOnlyReactiveProperty<int> OnStageProgress => _stageProgress;

    /// <summary>Emits each new best, with levels as the player sees them.</summary>
    public Observable<(BattleContents Contents, int Level)> OnNewBest => _newBest;

    /// <summary>Emits each monster kind when the player first meets it.</summary>
    public Observable<string> OnNewMonster => _newMonster;

    public StageSaveData? Record => _saveData;

    /// <summary>Records a lesson as taught; false if it already was.</summary>
    public bool RecordLesson(string lesson)
    {
        if (HasLearned(lesson))
            return false;
        _saveData?.BattleLessons.Add(lesson);
        return true;
    }

    public bool HasLearned(string lesson) => _saveData?.BattleLessons.Contains(lesson) == true;

    /// <summary>Records a monster for the codex the first time the player meets it.</summary>
    public void RecordMonster(string monster)
    {
        if (_saveData is not { } record || record.FindMonsterList.Contains(monster))
            return;
        record.FindMonsterList.Add(monster);
        record.UnknownMonsters.Add(monster);
        _newMonster.OnNext(monster);
    }

    /// <summary>The level the player plays next.</summary>
    public int GetContentsLevel(BattleContents contents) => contents == BattleContents.MainStage
        ? GetHighestStageChapter()
        : DungeonRecordOf(contents)?.Level ?? 0;

    /// <summary>How many levels of a dungeon the player has won. Honors, boards and quests count these.</summary>
    public int GetLevelsWon(BattleContents contents) => IsDungeonAllClear(contents)
        ? Definitions.GetContentMaxLevel(contents)
        : Math.Min(GetContentsLevel(contents), Definitions.GetContentMaxLevel(contents));

    public int GetHighestStageChapter() => _saveData?.Chapter ?? 0;

    /// <summary>Every main battle is won.</summary>
    public bool HasWonAllChapters => _saveData?.ClearAllChapter == true;

    /// <summary>How many chapters the player has won. He stays in the last one after he has won it.</summary>
    public int GetChaptersWon() => HasWonAllChapters ? Definitions.MainStageData.Count : GetHighestStageChapter();

    public int GetHighestStageToInt() => GetStageToInt(_saveData?.Chapter ?? 0, _saveData?.Wave ?? 0);

    /// <summary>The last wave of the last chapter, counted like <see cref="GetHighestStageToInt"/>.</summary>
    public int LastStage => GetStageToInt(Definitions.MainStageData.Count, 0) - 1;

    /// <summary>The waves of all earlier chapters plus this one's.</summary>
    public int GetStageToInt(int chapter, int wave)
    {
        for (var earlierChapter = 0; earlierChapter < chapter; earlierChapter++)
            wave += Definitions.GetChapterWaveCount(earlierChapter);
        return wave;
    }

    public (int Chapter, int Wave) GetIntToChapterAndWave(int stageCount)
    {
        var chapter = 0;
        for (; stageCount >= Definitions.GetChapterWaveCount(chapter); chapter++)
            stageCount -= Definitions.GetChapterWaveCount(chapter);
        return (chapter, stageCount);
    }

    public static int GetMainArea(int chapter) => ChapterArea.IndexOf(chapter);

    /// <summary>Such as "3-12". A chapter's start shows as the end of the one before, with showProgressScore only past the last one.</summary>
    public string GetStageString(int chapter, int wave, bool showProgressScore) =>
        chapter > 0 && wave == 0 && (!showProgressScore || chapter == Definitions.MainStageData.Count)
            ? Constants.StringUtils.GetChapterString(chapter - 1, Definitions.GetChapterWaveCount(chapter - 1))
            : Constants.StringUtils.GetChapterString(chapter, wave);

    public string GetHighestStageString(bool showProgressScore) =>
        _saveData is null ? "" : GetStageString(_saveData.Chapter, _saveData.Wave, showProgressScore);

    public bool IsDungeonAllClear(BattleContents contents) => IsClearable(contents) && DungeonRecordOf(contents)?.ClearAll == true;

    public void SetDungeonAllClear(BattleContents contents)
    {
        if (!IsClearable(contents) || DungeonRecordOf(contents) is not { } dungeon)
            return;
        dungeon.ClearAll = true;
        ReportLevel(contents);
    }

    /// <summary>Records a result if it is better than the best so far.</summary>
    public void SetHighestStage(BattleContents contents, int level, int subLevel)
    {
        if (contents == BattleContents.MainStage)
        {
            if (!SetMaxMainStageReached(level, subLevel))
                return;
            RankEntry.Register(RankType.Stage, GetHighestStageToInt());
            questManager.UpdateProgress(QuestType.ClearChapter, level);
            _stageProgress.Value = GetHighestStageToInt();
            CheckBadge();
            _newBest.OnNext((contents, level + 1));
            return;
        }
        if (DungeonRecordOf(contents) is not { } dungeon)
        {
            Log.Error($"[Stage] No dungeon record for {contents}");
            return;
        }
        level = Math.Min(level, Definitions.GetContentMaxLevel(contents) + 1);
        if (dungeon.Level >= level)
            return;
        dungeon.Level = level;
        ReportLevel(contents);
    }

    public bool SetMaxMainStageReached(int level, int subLevel)
    {
        if (_saveData is not { } record)
            return false;
        var lastLevel = Definitions.MainStageData.Count + 1;
        var (chapter, wave) = level > lastLevel ? (lastLevel, 0) : (level, subLevel);
        if (record.Chapter > chapter || record.Chapter == chapter && record.Wave >= wave)
            return false;
        if (record.Chapter < chapter)
            record.FailCount = 0;
        (record.Chapter, record.Wave) = (chapter, wave);
        return true;
    }

    public void Dispose()
    {
        _saveData = null;
        _ticketSubscriptions.Dispose();
        _newBest.Dispose();
        _newMonster.Dispose();
    }

    private DungeonSaveData? DungeonRecordOf(BattleContents contents) => _saveData?.DungeonData?.GetValueOrDefault(contents);

    /// <summary>Whether clearing the whole dungeon sets a mark in the save; other dungeons record one level beyond the last instead.</summary>
    public static bool IsClearable(BattleContents contents) => Dungeon.Find(contents) is { IsClearable: true };

    private void ReportLevel(BattleContents contents)
    {
        var levelsWon = GetLevelsWon(contents);
        if (Dungeon.Find(contents) is { LevelQuest: { } quest, Board: { } board })
        {
            questManager.UpdateProgress(quest, levelsWon);
            RankEntry.Register(board, levelsWon);
        }
        _newBest.OnNext((contents, levelsWon));
    }
}
