namespace Quorvane.Quests;

/// <summary>A quest that belongs to one content.</summary>
public interface IContentQuest : IQuestData
{
    string GetTitle();

    IReadOnlyList<ItemBase> Reward { get; }

    /// <summary>Whether pressing it claims its reward; else it leads back to the content.</summary>
    bool CanClaim();
}

/// <summary>A content with quests of its own.</summary>
public interface IContentQuestHandler : IManager
{
    /// <summary>In the order in which they are shown.</summary>
    IReadOnlyList<IContentQuest> GetSortedQuests();

    /// <summary>Claims every quest that is done; answers what to show.</summary>
    IReadOnlyList<ItemBase> ClaimAllCompleted();

    Observable<Unit> OnRefresh { get; }

    /// <summary>Until the quests begin anew; zero or less when they don't.</summary>
    TimeSpan GetResetRemainTime();
}
