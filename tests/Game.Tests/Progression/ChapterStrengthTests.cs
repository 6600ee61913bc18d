namespace Quorvane.Tests.Progression;

public sealed class ChapterStrengthTests
{
    [Fact]
    public void Chapter_strength_is_interpolated_between_rows()
    {
        var strengths = new ChapterStrengths([new() { Key = 0, Attack = 1, Hp = 10, Defence = 0 }, new() { Key = 10, Attack = 4, Hp = 1000, Defence = 1 }]);

        Assert.Equal((2, 100, 0.5f), (strengths.Of(5).Attack, MathF.Round(strengths.Of(5).Hp, 2), strengths.Of(5).Defence));
    }

    /// <summary>The advised penetration equals a footman's defense; a challenge counts as a later chapter.</summary>
    [Theory]
    [InlineData(BattleContents.MainStage, 33)]
    [InlineData(BattleContents.ChallengeMainStage, 39)]
    public void A_footman_is_as_strong_as_the_table_says(BattleContents contents, int chapter)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(contents, 33);
        var wanted = game.Stages.Definitions.Strengths.Of(chapter);

        var footman = battle.GetBaseStats(CharacterType.Monster_Normal, (int)MonsterKey.Monster_Footman);

        var strength = game.Stages.Definitions.MainStageData[33].Strength;
        Assert.Equal(wanted.Defence, footman[StatType.Defence].ToFloat(), 0.001f);
        Assert.Equal(wanted.Hp * strength, footman[StatType.Hp].ToFloat(), wanted.Hp * 0.001f);
        Assert.Equal(wanted.Attack * strength, footman[StatType.Attack].ToFloat(), wanted.Attack * 0.001f);
    }
}
