namespace Quorvane.Dungeons;

/// <summary>How strong the arena's knights are beside the player.</summary>
internal static class ArenaStrength
{
    private const int PointsPerWave = 7;
    private const int WavesPerChapter = 20;

    /// <summary>Who has the player's own rating is a little weaker than he, if it is the one expected of him.</summary>
    private const float EqualRating = 0.7f;

    /// <summary>Beside who comes late to the arena. Five matches a day must lead to Diamond, ten to the top; see `./bench climb`.</summary>
    private const float WeakestAtFirst = 0.4f;
    private const float WeakestAtTheTop = 0.55f;

    /// <summary>Who climbs far above his chapters still meets somebody whom he can beat.</summary>
    private const float Strongest = 1.2f;

    /// <summary>So many points of rating make the most of a difference.</summary>
    private const float WideGap = 500;

    public static float Of(long rating, long ownRating, StageSaveData? stage)
    {
        var chapters = Math.Max(0, (stage?.Chapter ?? 0) - ContentLevels.GetContentsUnlockLevel(BattleContents.PVP));
        var expected = PvpTierTable.InitialRating + PointsPerWave * (WavesPerChapter * chapters + (stage?.Wave ?? 0));
        var climbed = Math.Clamp((ownRating - PvpTierTable.InitialRating) / (float)(PvpTierTable.Tiers[^1].MinScore - PvpTierTable.InitialRating), 0, 1);
        var gap = rating - ownRating;
        return Math.Clamp(EqualRating * ownRating / expected, float.Lerp(WeakestAtFirst, WeakestAtTheTop, climbed), Strongest) * MathF.Exp(gap / (Math.Abs(gap) + WideGap));
    }

    /// <summary>How far somebody of that rating has usually come.</summary>
    public static int StageOf(long rating, StageManager stages)
    {
        var waves = (int)Math.Max(0, rating - PvpTierTable.InitialRating) / PointsPerWave;
        return Math.Min(stages.LastStage, stages.GetStageToInt(ContentLevels.GetContentsUnlockLevel(BattleContents.PVP), waves));
    }
}
