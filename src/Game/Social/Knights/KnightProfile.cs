namespace Quorvane.Social;

/// <summary>A knight's profile, the same everywhere: his progress determines his power and equipment. Arena visitors bring their own power.</summary>
public static class KnightProfile
{
    /// <summary>A knight on the boards.</summary>
    public static UserSimpleData Of(long resident, StageManager stages)
    {
        var stage = StageOf(resident, stages);
        return Of(resident, Knights.NameOf(resident), PowerAt(stage, stages), stage, stages);
    }

    public static UserSimpleData Of(long knight, string? name, BigNumber power, (int Chapter, int Wave) stage, StageManager stages)
    {
        var profile = new UserSimpleData
        {
            numberId = knight,
            name = name,
            power = PowerScore.Of(power),
            statData = BuildOf(knight, stage, stages).ToSimpleData(),
        };
        profile.SetChapter(stage.Chapter, stage.Wave);
        return profile;
    }

    public static (int Chapter, int Wave) StageOf(long resident, StageManager stages) =>
        stages.GetIntToChapterAndWave(Knights.StepsOf(resident, stages.LastStage + 1));

    public static BigNumber PowerAt((int Chapter, int Wave) stage, StageManager stages) => KnightPower.After(ChaptersAt(stage, stages));

    /// <summary>The progress of knights of that power.</summary>
    public static int StepsAt(BigNumber power, StageManager stages)
    {
        var chapters = KnightPower.ChaptersOf(power.ToDouble());
        var wonChapters = (int)chapters;
        return stages.GetStageToInt(wonChapters, (int)Math.Round((chapters - wonChapters) * stages.Definitions.GetChapterWaveCount(wonChapters)));
    }

    public static UserStatSourceData BuildOf(long knight, (int Chapter, int Wave) stage, StageManager stages) =>
        KnightBuild.Of(knight, ChaptersAt(stage, stages));

    private static double ChaptersAt((int Chapter, int Wave) stage, StageManager stages) =>
        stage.Chapter + stage.Wave / (double)stages.Definitions.GetChapterWaveCount(stage.Chapter);
}
