using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

public sealed class AdChestTests
{
    [Fact]
    public void A_chest_circles_the_hero_for_a_minute_and_opens_only_while_the_battle_runs()
    {
        using var stage = new Stage();
        var watched = new WatchedBattle(3);
        watched.RunUntil(() => watched.Battle.IsBattleStart && watched.Battle.Choices is { Count: 0, Current: null }, 20);
        watched.Panel.ShowAdChest();
        watched.Run(57);
        stage.Show(watched.Screen);
        Assert.True(stage.Tree.Shows("adChest"));

        watched.IsHeld = true;
        stage.Tree.Press("adChest");
        Assert.True(stage.Tree.Shows("adChest"));
        watched.IsHeld = false;
        stage.Tree.Press("adChest");
        stage.Step(0.2f);
        Assert.False(stage.Tree.Shows("adChest"));
        Assert.True(stage.Tree.Shows("btnAD"));
        Assert.True(watched.Battle.IsBattlePause);
    }

    [Fact]
    public void A_chest_that_nobody_wants_leaves()
    {
        using var stage = new Stage();
        var watched = new WatchedBattle(3);
        watched.RunUntil(() => watched.Battle.IsBattleStart && watched.Battle.Choices is { Count: 0, Current: null }, 20);
        watched.Panel.ShowAdChest();
        watched.Run(100);
        stage.Show(watched.Screen);
        Assert.False(stage.Tree.Shows("adChest"));
    }
}
