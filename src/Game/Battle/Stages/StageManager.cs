namespace Quorvane.Battle;

/// <summary>How far the player has come in the main stage and the dungeons. The record is changed in place.</summary>
public sealed partial class StageManager(ItemManager itemManager, QuestManager questManager)
    : ISaveHandler, IDailyResetHandler, IContentLockBinder
{
    private const int ChaptersOfArea = 10;

    /// <summary>What a better level of a dungeon counts towards.</summary>
    private static readonly Dictionary<BattleContents, (QuestType Quest, RankType Rank)> Boards = new()
    {
        [BattleContents.Catacomb] = (QuestType.CatacombLevel, RankType.Catacomb),
        [BattleContents.GoldTemple] = (QuestType.GoldTempleLevel, RankType.GoldTemple),
        [BattleContents.Arsenal] = (QuestType.ArsenalLevel, RankType.Arsenal),
        [BattleContents.Mine] = (QuestType.MineLevel, RankType.Mine),
    };

    private readonly ReactiveProperty<int> _stageProgress = new();
    private readonly Subject<(BattleContents Contents, int Level)> _newBest = new();
    private StageSaveData? _saveData;

    /// <summary>The definitions exist exactly as long as this service.</summary>
    public BattleStageDataManager Stages { get; } = RegisterStages();

    /// <summary>The highest main stage as a running number; see <see cref="GetStageToInt"/>.</summary>
    public ReadOnlyReactiveProperty<int> OnStageProgress => _stageProgress;

    /// <summary>Tells each new best, levels counted as the player sees them.</summary>
    public Observable<(BattleContents Contents, int Level)> OnNewBest => _newBest;

    public StageSaveData? Record => _saveData;

    /// <summary>Notes that the player is being taught something; false when he has been before.</summary>
    public bool Teach(string lesson)
    {
        if (_saveData?.BattleLessons.Contains(lesson) == true)
            return false;
        _saveData?.BattleLessons.Add(lesson);
        return true;
    }

    /// <summary>The board on which the levels of a dungeon count; none for other contents.</summary>
    public static RankType? GetBoard(BattleContents contents) => Boards.TryGetValue(contents, out var board) ? board.Rank : null;

    /// <summary>The level that waits for the player.</summary>
    public int GetContentsLevel(BattleContents contents) => contents == BattleContents.MainStage
        ? GetHighestStageChapter()
        : DungeonOf(contents)?.Level ?? 0;

    public int GetHighestStageChapter() => _saveData?.Chapter ?? 0;

    public int GetHighestStageToInt() => GetStageToInt(_saveData?.Chapter ?? 0, _saveData?.Wave ?? 0);

    /// <summary>The last wave of the last chapter, counted like <see cref="GetHighestStageToInt"/>.</summary>
    public int LastStage => GetStageToInt(Stages.MainStageData.Count, 0) - 1;

    /// <summary>The waves of all chapters before, and those of this one.</summary>
    public int GetStageToInt(int chapter, int wave)
    {
        for (var before = 0; before < chapter; before++)
            wave += Stages.GetChapterWaveCount(before);
        return wave;
    }

    public (int Chapter, int Wave) GetIntToChapterAndWave(int stageCount)
    {
        var chapter = 0;
        for (; stageCount >= Stages.GetChapterWaveCount(chapter); chapter++)
            stageCount -= Stages.GetChapterWaveCount(chapter);
        return (chapter, stageCount);
    }

    public static int GetMainArea(int chapter) => chapter / ChaptersOfArea;

    /// <summary>Such as "3-12". A chapter that has only just begun is shown as the end of the one before.</summary>
    public string GetStageString(int chapter, int wave, bool showProgressScore) => chapter > 0 && wave == 0 && !showProgressScore
        ? Constants.StringUtils.GetChapterString(chapter - 1, Stages.GetChapterWaveCount(chapter - 1))
        : Constants.StringUtils.GetChapterString(chapter, wave);

    public string GetHighestStageString(bool showProgressScore) =>
        _saveData is null ? "" : GetStageString(_saveData.Chapter, _saveData.Wave, showProgressScore);

    public bool IsDungeonAllClear(BattleContents contents) => IsClearable(contents) && DungeonOf(contents)?.ClearAll == true;

    public void SetDungeonAllClear(BattleContents contents)
    {
        if (IsClearable(contents) && DungeonOf(contents) is { } dungeon)
            dungeon.ClearAll = true;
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
        if (DungeonOf(contents) is not { } dungeon)
        {
            BLog.LogError($"{contents} does not exist in DungeonData.", true);
            return;
        }
        level = Math.Min(level, Stages.GetContentMaxLevel(contents) + 1);
        if (dungeon.Level >= level)
            return;
        dungeon.Level = level;
        if (Boards.TryGetValue(contents, out var board))
        {
            questManager.UpdateProgress(board.Quest, level);
            RankEntry.Register(board.Rank, level);
        }
        _newBest.OnNext((contents, level));
    }

    public bool SetMaxMainStageReached(int level, int subLevel)
    {
        if (_saveData is not { } record)
            return false;
        var last = Stages.MainStageData.Count + 1;
        var (chapter, wave) = level > last ? (last, 0) : (level, subLevel);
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
        _badges.Dispose();
        _newBest.Dispose();
    }

    private DungeonSaveData? DungeonOf(BattleContents contents) => _saveData?.DungeonData?.GetValueOrDefault(contents);

    /// <summary>Whether the end of the dungeon has a mark of its own; in others the record goes one beyond the last level.</summary>
    public static bool IsClearable(BattleContents contents) =>
        contents is BattleContents.Catacomb or BattleContents.GoldTemple or BattleContents.Arsenal;

    private static BattleStageDataManager RegisterStages()
    {
        var stages = new BattleStageDataManager();
        Main.Instance.Register(stages);
        return stages;
    }
}
