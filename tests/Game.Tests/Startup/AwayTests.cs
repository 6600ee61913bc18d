using Engine.Sound;
using Quorvane.Tests.Ui;
using SkiaSharp;

namespace Quorvane.Tests.Startup;

public sealed class AwayTests
{
    [Fact]
    public void A_minimized_battle_waits_and_returns_with_its_pause_menu()
    {
        using var stage = new GameStage();
        var window = new TestWindow();
        stage.Tree.Device = window;
        stage.EnterLobby();
        window.IsMinimized = true;
        // The battle may start after he has left.
        GameManager.Instance!.SetGame(BattleContents.MainStage, 3);
        var now = stage.World.Time;
        stage.Step(2);
        Assert.Equal(now, stage.World.Time);

        window.IsMinimized = false;
        GameManager.Instance.ReturnFromBackground();
        stage.Step(1);
        Assert.Equal(now, stage.World.Time);
        Assert.True(stage.Tree.Press("btnResume"));
        stage.Step(1);
        Assert.InRange(stage.World.Time - now, 0.5, 1);
    }
}

internal sealed class TestWindow : IDevice
{
    public bool IsMinimized { get; set; }
    public string Clipboard { get; set; } = "";
    public int FrameRate { get; set; }
    public bool IsFullScreen { get; set; }
    public Mixer Sound { get; } = new();
    public void Open(Uri address) { }
    public void StartTyping(SKRect caret) { }
    public void StopTyping() { }
    public void Quit() { }
}
