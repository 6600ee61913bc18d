namespace Quorvane.Shop;

/// <summary>What a pass tells about its steps, so that every kind of pass is shown alike.</summary>
public interface IPassTrack
{
    IReadOnlyList<PassRewardData> Rewards { get; }

    bool IsBought { get; }

    /// <summary>The first step that isn't done with; the last one when all are.</summary>
    int GetCurrentStep();

    bool IsReached(int step);

    bool IsFreeGet(int step);

    bool IsPremiumGet(int step);
}
