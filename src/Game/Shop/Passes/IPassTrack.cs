namespace Quorvane.Shop;

/// <summary>What a pass tells about its steps, so that every kind of pass is shown alike.</summary>
public interface IPassTrack
{
    IReadOnlyList<PassRewardData> Rewards { get; }

    bool IsBought { get; }

    bool IsReached(int step);

    bool IsFreeGet(int step);

    bool IsPremiumGet(int step);
}
