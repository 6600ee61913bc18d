namespace Quorvane.Events;

/// <summary>A step of a season-long quest.</summary>
public sealed record StepDefinition(BigInteger Goal, IReadOnlyList<ItemBase> Reward);

/// <summary>
/// One quest for the whole season: progress adds up, every step pays a reward, and
/// so does claiming them all. The total is the player's score on the event's board.
/// </summary>
public sealed class EventStepQuestHandler(EventServices services, QuestType type, IReadOnlyList<StepDefinition> steps, IReadOnlyList<ItemBase> completeReward)
    : EventContent, IEventQuestHandler, IQuestData
{
    private EventStepQuestSaveData _saveData = new() { Quests = [] };

    public IReadOnlyList<StepDefinition> Steps => steps;
    public IReadOnlyList<ItemBase> CompleteReward => completeReward;
    public QuestType Type => type;
    public int SubType => -1;
    public ResetCycle ResetCycle => ResetCycle.None;
    public bool IsAchieve => false;
    public BigInteger Goal => steps[^1].Goal;
    public BigInteger TotalPoint => _saveData.Progress;

    /// <summary>Whether all steps are claimed and the final reward waits.</summary>
    public bool IsCompleteRewardClaimable => _saveData.GetComplete;

    public bool IsCompleteRewardClaimed => !_saveData.GetComplete && Enumerable.Range(0, steps.Count).All(IsStepClaimed);

    public override string GetTitle() => Parent.GetTitle();

    public IEnumerable<IQuestData> GetQuests() => [this];

    public BigInteger GetCurrentGoal() => Goal;

    public IQuestSaveData GetSaveData() => _saveData;

    public bool IsLocked() => !IsActive() || services.Locks.IsLocked(ViewLocale.MainEventRush);

    /// <summary>
    /// Reports to the board at once, as the event may end before the next save. Mining scores on every hit, so it is reported on save instead,
    /// except in the last minute.
    /// </summary>
    public void SetProgress(QuestType progressType, int subType, BigInteger progress)
    {
        if (IQuestData.ApplyProgress(this, progressType, subType, progress)
            && (progressType != QuestType.RushMine || Parent.Period.GetRemainSeconds() < 60))
            Report();
    }

    /// <summary>Sends the player's points to the board.</summary>
    public void Report() => RankEntry.Register(Parent.GetContent<EventRankRewardHandler>()!.RankType, (long)TotalPoint);

    public bool IsStepCompleted(int step) => TotalPoint >= steps[step].Goal;

    public bool IsStepClaimed(int step) => _saveData.Quests![step].IsGet;

    public bool CanClaim(int step) => IsActive() && IsStepCompleted(step) && !IsStepClaimed(step);

    /// <summary>Steps can be claimed in any order. Returns what to show.</summary>
    public List<ItemBase> ClaimReward(int step)
    {
        if (!CanClaim(step))
            return [];
        var granted = Grant(steps[step].Reward, ItemTrace.RushEventQuestReward);
        _saveData.Quests![step].IsGet = true;
        _saveData.GetComplete = Enumerable.Range(0, steps.Count).All(IsStepClaimed);
        CheckBadge();
        return granted;
    }

    /// <summary>Claims every step that is reached; returns what to show.</summary>
    public List<ItemBase> ClaimAllCompleted() => services.Items.Merge(Enumerable.Range(0, steps.Count).SelectMany(ClaimReward));

    public List<ItemBase> ClaimCompleteReward()
    {
        if (!IsActive() || !_saveData.GetComplete)
            return [];
        var granted = Grant(completeReward, ItemTrace.RushEventQuestRoundReward);
        _saveData.GetComplete = false;
        CheckBadge();
        return granted;
    }

    public override void CreateSaveData(EventSaveData record)
    {
        _saveData = record.StepQuest ??= new EventStepQuestSaveData();
        var claims = _saveData.Quests ??= [];
        while (claims.Count < steps.Count)
            claims.Add(new EventStepQuest());
    }

    /// <summary>Reaching every step earns the final reward, claimed or not.</summary>
    public override void ResetSaveData(EventSaveData record, int newVersion)
    {
        var unclaimedSteps = Enumerable.Range(0, steps.Count).Where(step => IsStepCompleted(step) && !IsStepClaimed(step)).ToList();
        var isComplete = _saveData.GetComplete || unclaimedSteps.Count > 0 && IsStepCompleted(steps.Count - 1);
        record.StepQuest = null;
        if (unclaimedSteps.Count == 0 && !isComplete)
            return;
        record.PendingQuestRewardVersion = newVersion;
        (record.PendingQuestRewardSteps ??= []).AddRange(unclaimedSteps);
        record.PendingQuestCompleteRewardCount += isComplete ? 1 : 0;
    }

    public override async Task MailPendingRewards(EventSaveData record)
    {
        var (version, owedSteps, completions) =
            (record.PendingQuestRewardVersion, record.PendingQuestRewardSteps?.Count ?? 0, record.PendingQuestCompleteRewardCount);
        if (version < 1)
            return;
        var rewards = (record.PendingQuestRewardSteps ?? []).Where(step => step < steps.Count).SelectMany(step => steps[step].Reward)
            .Concat(Enumerable.Repeat(completeReward, completions).SelectMany(static reward => reward)).ToList();
        var title = LocalizedText.Of(Parent.TitleKey);
        if (!await services.Mails.SendRewards($"rushQuestReward_{Parent.Type}_{version}", "Restore", MailSource.Local,
            LocalizedText.Of(nameof(Lang.K.main_rushevent_quest_reward_title), title),
            LocalizedText.Of(nameof(Lang.K.main_rushevent_quest_reward_desc), title), rewards))
            return;
        // Another season may have ended meanwhile; its rewards stay owed.
        record.PendingQuestRewardSteps?.RemoveRange(0, owedSteps);
        record.PendingQuestCompleteRewardCount -= completions;
        if (record.PendingQuestRewardVersion == version)
            record.PendingQuestRewardVersion = 0;
    }

    protected override bool HasBadge() => _saveData.GetComplete || Enumerable.Range(0, steps.Count).Any(CanClaim);

    private List<ItemBase> Grant(IReadOnlyList<ItemBase> rewards, ItemTrace trace) =>
        services.Items.Add(rewards.Select(static reward => reward.Clone()), ActionLogType.Reward, ActionLogDetailType.Reward, trace, isMerge: true);
}
