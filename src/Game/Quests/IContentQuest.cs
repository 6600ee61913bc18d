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
    /// <summary>In display order.</summary>
    IReadOnlyList<IContentQuest> GetSortedQuests();

    /// <summary>Claims every completed quest; returns what to show.</summary>
    IReadOnlyList<ItemBase> ClaimAllCompleted();

    Observable<Unit> OnRefresh { get; }

    /// <summary>Time until the quests reset; zero or less if they don't.</summary>
    TimeSpan GetResetRemainTime();
}
