namespace Quorvane.Social;

/// <summary>What a knight shows of himself.</summary>
public static class KnightProfile
{
    /// <summary>One who stands on the boards: who has come further is stronger.</summary>
    public static UserSimpleData Of(long resident, StageManager stages)
    {
        var (chapter, wave) = StageOf(resident, stages);
        return Of(resident, Knights.NameOf(resident), KnightPower.After(chapter + wave / (double)stages.Stages.GetChapterWaveCount(chapter)), (chapter, wave));
    }

    public static UserSimpleData Of(long knight, string? name, BigNumber power, (int Chapter, int Wave) stage)
    {
        var profile = new UserSimpleData { numberId = knight, name = name, power = PowerScore.Of(power), statData = KnightThings.Of(knight, power) };
        profile.SetChapter(stage.Chapter, stage.Wave);
        return profile;
    }

    public static (int Chapter, int Wave) StageOf(long resident, StageManager stages) =>
        stages.GetIntToChapterAndWave(Knights.StepsOf(resident, stages.LastStage + 1));
}
