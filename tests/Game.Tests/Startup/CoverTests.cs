namespace Quorvane.Tests.Startup;

public sealed class CoverTests
{
    /// <summary>Controls work while the cover is still opening.</summary>
    [Fact]
    public void The_next_battle_can_be_asked_for_as_soon_as_the_scene_has_changed()
    {
        using var stage = new Stage();
        var (scenes, begun) = (GameSceneConfig.Instance, 0);
        Assert.True(scenes.StartBattle(() => begun++));
        stage.Step(0.5f);
        Assert.False(scenes.StartBattle(() => begun++));
        stage.Step(1);
        Assert.Equal(1, begun);
        Assert.True(scenes.StartBattle(() => begun++));
        stage.Step(1.3f);
        Assert.Equal(2, begun);
        stage.Step(2);
        Assert.False(stage.Tree.Shows(nameof(PanelSceneLoad)));
    }
}
