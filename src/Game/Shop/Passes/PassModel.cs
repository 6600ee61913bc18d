namespace Quorvane.Shop;

/// <summary>A reward track that a quest advances, and a product that adds premium rewards.</summary>
public sealed class PassModel(string pid, PassType passType) : IQuestData, IShopModel, IPassTrack
{
    public string Pid => pid;
    public PassType PassType => passType;
    public required QuestType Type { get; init; }
    public int SubType => -1;
    public ResetCycle ResetCycle { get; init; } = ResetCycle.None;
    public bool IsAchieve { get; init; } = true;

    /// <summary>Whether progress is a point total, displayed per step.</summary>
    public bool CountsPoints { get; init; }

    /// <summary>Extra rewards count the progress beyond it.</summary>
    public required BigInteger Goal { get; init; }

    public required int Price { get; init; }
    public int BuyMax => 1;
    public bool IsForMoney => true;

    /// <summary>Progress granted by the purchase.</summary>
    public int BuyExp { get; init; }

    /// <summary>The steps in their order.</summary>
    public required IReadOnlyList<PassRewardData> Rewards { get; init; }

    public ExtraRewardData? ExtraReward { get; init; }

    /// <summary>The content the pass belongs to; the pass is hidden until it unlocks.</summary>
    public ViewLocale Content { get; init; } = ViewLocale.None;

    public IButtonLock? Lock { get; set; }

    public ReactiveProperty<bool> IsBadge { get; } = new();

    public PassSaveData Record { get; private set; } = new();

    public bool IsBought => Record.BuyLevel > 0;

    /// <summary>Whether at least one reward can be claimed.</summary>
    public bool HasReward => GetCurrentStep() is var step && IsReached(step) && HasUnclaimed(step);

    public string NameKey => "shop_" + pid;

    public string GetName() => Lang.GetStringFromKey(NameKey);

    /// <summary>Includes the final goal.</summary>
    public string GetDescription() => Lang.GetStringFromKey("shop_desc_" + pid, Rewards[^1].Goal, Content is ViewLocale.None ? "" : Content.GetName());

    public string GetBuyDescription() => Lang.GetStringFromKey("shop_buydesc_" + pid);

    public string GetImageName() => "atlas_item_pass_" + passType;

    public IQuestSaveData GetSaveData() => Record;

    public void SetSaveData(PassSaveData record) => Record = record;

    public BigInteger GetCurrentGoal() => Goal;

    public bool IsLocked() => Lock?.IsVisibleLock() == true;

    public void CheckBadge() => IsBadge.Value = !IsLocked() && HasReward;

    public bool IsReached(int step) => Rewards[step].Goal <= this.GetProgress();

    /// <summary>Rewards are claimed in order, so the last claimed index is enough.</summary>
    public bool IsFreeGet(int step) => step <= Record.GetFreeIndex;

    public bool IsPremiumGet(int step) => IsBought && step <= Record.GetPremiumIndex;

    /// <summary>The next step to reach; the last one once all are reached.</summary>
    public int GetProgressStep()
    {
        var progress = this.GetProgress();
        return FindStep(step => Rewards[step].Goal > progress);
    }

    public int GetCurrentStep()
    {
        var progress = this.GetProgress();
        return FindStep(step => Rewards[step].Goal > progress || HasUnclaimed(step));
    }

    /// <summary>How many extra rewards are earned, claimed or not.</summary>
    public int GetExtraRewardStep() => ExtraReward is not { } extra ? 0
        : (int)BigInteger.Clamp((this.GetProgress() - Goal) / extra.StepGoal, 0, extra.MaxCount);

    public int ClaimedExtraRewards => (Record.ExtraSave?.GetIndex ?? -1) + 1;

    /// <summary>Progress towards the next unclaimed extra reward; more than one step if several are waiting.</summary>
    public int GetCurrentExtraProgress()
    {
        if (ExtraReward is not { } extra)
            return 0;
        var surplus = (int)BigInteger.Clamp(this.GetProgress() - Goal, 0, (BigInteger)extra.StepGoal * extra.MaxCount);
        return Math.Max(0, surplus - extra.StepGoal * ClaimedExtraRewards);
    }

    private bool HasUnclaimed(int step) => !IsFreeGet(step) || IsBought && !IsPremiumGet(step);

    private int FindStep(Predicate<int> matches)
    {
        for (var step = 0; step < Rewards.Count - 1; step++)
        {
            if (matches(step))
                return step;
        }
        return Rewards.Count - 1;
    }
}
