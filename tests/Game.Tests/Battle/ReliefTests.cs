using Quorvane.Battle;
using Quorvane.Bench;

namespace Quorvane.Tests.Battle;

public sealed class ReliefTests
{
    [Theory]
    [InlineData(0, 100, 10)]
    [InlineData(1, 0, 22)]
    [InlineData(100, 9999, 60)]
    public void Luck_grows_with_defeats_and_support_up_to_a_limit(int defeats, int support, int luck)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 8);
        game.Stages.Record!.FailCount = defeats;
        game.Items.Add(CurrencyType.InAppPoint, support, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Assert.Equal(luck, battle.GetHiddenLuckyPoint());
    }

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
