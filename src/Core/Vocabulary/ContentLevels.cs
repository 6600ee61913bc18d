namespace Quorvane.Core;

/// <summary>Maps levels of other content to equally hard main stage levels.</summary>
public static class ContentLevels
{
    /// <summary>The first chapter whose monsters yield spirit shards, counted from 0.</summary>
    public const int ShardChapter = 3;

    /// <summary>Counted from 0, too.</summary>
    private const int RelicChapter = 9;

    private const int ChallengeDifficultyOffset = 6;

    public static int GetContentsUnlockLevel(BattleContents contents) => contents switch
    {
        BattleContents.IdleStage or BattleContents.MainStage or BattleContents.ChallengeMainStage or BattleContents.TrainingRoom => 0,
        BattleContents.Relic => RelicChapter,
        _ => Dungeon.Of(contents).UnlockChapter,
    };

    /// <summary>Challenges are some chapters harder than their number says, and pay accordingly.</summary>
    public static int OfChallenge(int stage) => stage + ChallengeDifficultyOffset;

    /// <summary>At least 1. For challenges see <see cref="OfChallenge"/>.</summary>
    public static int GetConvertContentsLevel(BattleContents contents, int level)
    {
        var extraLevels = contents switch
        {
            BattleContents.IdleStage or BattleContents.MainStage => level,
            BattleContents.ChallengeMainStage or BattleContents.TrainingRoom => 0,
            BattleContents.Relic => 15f * level - 3,
            _ => Dungeon.Of(contents).Growth?.ExtraChapters(level) ?? 0,
        };
        return Math.Max(1, (int)(GetContentsUnlockLevel(contents) + extraLevels));
    }
}
