namespace Quorvane.Progression;

/// <summary>Harder versions of the main stage's chapters, with three stars each and rewards for star totals.</summary>
public sealed class ChallengeModeManager(QuestManager questManager, StageManager stageManager) : ISaveHandler, IBadgeHandler
{
    public const int MaxStageStar = 3;

    private const int FirstStars = 15;
    private const int SweepLead = 11;

    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly Subject<int> _newStars = new();
    private ChallengeSaveData? _saveData;

    public int MaxStage { get; } = stageManager.Definitions.GetContentMaxLevel(BattleContents.MainStage);

    public int MaxStageStarCount => MaxStage * MaxStageStar;

    /// <summary>Gem rewards by the stars they need.</summary>
    public IReadOnlyList<(int Star, CurrencyItem Reward)> StarRewards { get; } =
        [.. CreateRewards(stageManager.Definitions.GetContentMaxLevel(BattleContents.MainStage) * MaxStageStar)];

    /// <summary>A star reward waits.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Emits the new total whenever it rises.</summary>
    public Observable<int> OnNewStars => _newStars;

    public static string GetStageName(int stage) => $"{stage + 1}. {Lang.GetStringFromKey("chapter_name_" + stage)}";

    public bool IsCompleted(int stage, int star) => StageOf(stage)?[star] == true;

    public int GetTotalStarCount() => _saveData?.StageData.Sum(stage => Math.Min(stage.Star, MaxStageStar)) ?? 0;

    /// <summary>The stars of the last reward taken.</summary>
    public int GetTotalStarRewardCount() => _saveData?.TotalGetRewardIndex ?? 0;

    public bool GetTotalStarReward(int starCount) =>
        _saveData is not null && GetTotalStarCount() >= starCount && GetTotalStarRewardCount() < starCount;

    /// <summary>Marks a reward and all before it as taken; the caller grants them.</summary>
    public void SetGetTotalStarReward(int starCount)
    {
        if (_saveData is null)
            return;
        _saveData.TotalGetRewardIndex = Math.Max(_saveData.TotalGetRewardIndex, starCount);
        CheckBadge();
    }

    /// <summary>Where the list of rewards opens: at the next one to take, or to earn.</summary>
    public int GetPreferredStarRewardScrollIndex()
    {
        var totalStars = GetTotalStarCount();
        var nextReward = StarRewards.Index().FirstOrDefault(row => row.Item.Star > GetTotalStarRewardCount(), (-1, default));
        if (nextReward.Index >= 0 && nextReward.Item.Star <= totalStars)
            return nextReward.Index;
        return StarRewards.Index().FirstOrDefault(row => row.Item.Star >= totalStars, (StarRewards.Count - 1, default)).Index;
    }

    public void SetStar(int stageId, int[] star)
    {
        if (_saveData is null || stageId >= MaxStage || StageOf(stageId) is not { } stage)
            return;
        var starsBefore = GetTotalStarCount();
        foreach (var earned in star)
            stage[earned] = true;
        if (GetTotalStarCount() is var starsAfter && starsAfter > starsBefore)
        {
            questManager.UpdateProgress(QuestType.ChallengeModeGetStar, starsAfter);
            RankEntry.Register(RankType.Challenge, starsAfter);
            _newStars.OnNext(starsAfter);
        }
        CheckBadge();
    }

    /// <summary>Challenges well below the player's chapter don't have to be fought.</summary>
    public bool CheckSweepable(int level) => level + SweepLead < stageManager.GetChaptersWon();

    /// <summary>A sweepable one has stars left.</summary>
    public bool HasSweepable()
    {
        for (var stage = 0; stage < MaxStage && CheckSweepable(stage); stage++)
        {
            if (StageOf(stage) is not { Star1Clear: true, Star2Clear: true, Star3Clear: true })
                return true;
        }
        return false;
    }

    public void CheckBadge() => _isBadge.Value = StarRewards.Any(row => GetTotalStarReward(row.Star));

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayDataExt.ChallengeMode ??= new ChallengeSaveData();
        while (_saveData.StageData.Count < MaxStage)
            _saveData.StageData.Add(new ChallengeStageSaveData());
        CheckBadge();
    }

    public void Dispose()
    {
        _newStars.Dispose();
        _saveData = null;
    }

    private ChallengeStageSaveData? StageOf(int stage) => _saveData?.StageData.ElementAtOrDefault(stage);

    private static IEnumerable<(int, CurrencyItem)> CreateRewards(int maxStars)
    {
        for (var star = 0; star < maxStars;)
        {
            var gems = star < FirstStars ? 100 : 400;
            star += star < FirstStars ? 1 : 3;
            yield return (star, new CurrencyItem(CurrencyType.Gem, gems));
        }
    }
}
