namespace Quorvane.Shop;

/// <summary>A pass's steps as screens need them, so that every kind of pass looks alike.</summary>
public interface IPassTrack
{
    IReadOnlyList<PassRewardData> Rewards { get; }

    bool IsBought { get; }

    /// <summary>The first unfinished step; the last one if all are done.</summary>
    int GetCurrentStep();

    bool IsReached(int step);

    bool IsFreeGet(int step);

    bool IsPremiumGet(int step);
}
