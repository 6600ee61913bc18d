using Quorvane.Bench;

namespace Quorvane.Tests.Battle;

public class ChoiceTests
{
    [Fact]
    public void Choices_open_one_by_one_and_hold_the_battle()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        game.Run(1);
        var (first, second, urgent, empty) = (new Card(), new Card(), new Card(), new Card { IsEmpty = true });
        battle.Choices.Add(first);
        battle.Choices.Add(second);
        battle.Choices.Add(urgent, isPrimary: true);
        battle.Choices.Add(empty, isPrimary: true);

        List<BattleChoice?> opened = [];
        for (var i = 0; i < 3; i++)
        {
            game.Run(1);
            Assert.True(battle.IsBattleStop());
            var now = game.World.Time;
            game.Run(1);
            Assert.Equal(now, game.World.Time);
            opened.Add(battle.Choices.Current);
            battle.Choices.Current!.Close();
        }

        Assert.Equal([urgent, first, second], opened);
        game.Run(1);
        Assert.Equal(1, game.World.TimeScale);
        Assert.False(battle.IsBattleStop());
    }

    [Fact]
    public void A_resumed_battle_gathers_speed_and_stands_still_when_paused_again()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        game.Run(1);
        battle.SetGameSpeed(1, false);
        battle.PauseGame();
        battle.ResumeGame(true);
        game.Run(0.17f);
        Assert.Equal(0.5f, game.World.TimeScale, 0.001f);

        battle.PauseGame();
        game.Run(1);
        Assert.Equal((0, BattleManager.BaseFixedDeltaTime), (game.World.TimeScale, game.World.FixedStepLength));
    }

    [Fact]
    public void A_speed_chosen_while_the_battle_resumes_lasts()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        game.Run(1);
        battle.PauseGame();
        battle.ResumeGame(true);
        game.Run(0.1f);
        battle.SetGameSpeed(1, false);
        game.Run(1);
        Assert.Equal(2, game.World.TimeScale);
    }

    private sealed class Card : BattleChoice
    {
        public bool IsEmpty { get; init; }

        public override void Decide()
        {
        }

        protected internal override bool Prepare() => !IsEmpty;
    }
}
