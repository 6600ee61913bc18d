using Quorvane.Battle;
using Quorvane.Bench;

namespace Quorvane.Tests.Battle;

public sealed class ReliefTests
{
    [Theory]
    [InlineData(2, false, 1)]
    [InlineData(6, false, 0.6f)]
    [InlineData(100, false, 0.4f)]
    [InlineData(100, true, 1)]
    public void Monsters_are_weaker_for_whoever_falls_again_and_again_but_not_in_challenges(int defeats, bool isChallenge, float strength)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 8);
        battle.IsChallengeMode = isChallenge;
        var before = Hp();
        game.Stages.Record!.FailCount = defeats;
        Assert.Equal(strength, (Hp() / before).ToFloat(), 0.001f);

        BigNumber Hp() => battle.GetBaseStats(CharacterType.Monster_Normal, (int)MonsterKey.Monster_Footman)[StatType.Hp];
    }
}
