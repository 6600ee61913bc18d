namespace Quorvane.Tests.Battle;

/// <summary>Several holders stop time at once; releasing one keeps the others.</summary>
public sealed class BattleTimeTests : IDisposable
{
    private readonly HeadlessGame _game = new(1);
    private readonly PanelStub _panel = new() { LeavesChoicesOpen = true };
    private readonly StageBattleManager _battle;

    public BattleTimeTests()
    {
        _battle = Start();
        _game.Run(1);
    }

    private float Speed => _game.World.TimeScale;

    public void Dispose()
    {
        _panel.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void After_a_pause_time_speeds_up_to_the_players_setting()
    {
        Pause(1);
        _game.Run(0.1f);
        _battle.SetGameSpeed(1, false);
        _game.Run(0.1f);
        Assert.Equal(0.5f, Speed, 0.001f);
        _game.Run(1);
        Assert.Equal(2, Speed);
    }

    [Fact]
    public void A_level_gained_behind_a_window_waits_for_it()
    {
        _game.Hero.AddExp(_game.Hero.GetNeedExp());
        _game.Run(0.2f);
        Assert.InRange(Speed, 0.1f, 0.9f);
        Pause(2);
        Assert.Null(_battle.Choices.Current);
        _game.Run(0.6f);
        Assert.Equal(0, Speed);
        _battle.Choices.Current!.Close();
        _game.Run(1);
        Assert.Equal(1, Speed);
    }

    /// <summary>The choice never covers a running slot machine, and time stands still until it stops.</summary>
    [Fact]
    public void A_level_gained_beside_a_slot_machine_waits_for_it()
    {
        _battle.Choices.IsHeld = true;
        _game.Hero.AddExp(_game.Hero.GetNeedExp());
        _game.Run(2);
        Assert.Equal((null, 0), (_battle.Choices.Current, Speed));
        _battle.Choices.IsHeld = false;
        _game.Run(0.1f);
        Assert.NotNull(_battle.Choices.Current);
    }

    [Fact]
    public void The_ultimate_waits_for_whatever_lies_over_the_battle()
    {
        _game.Hero.AddRageSeconds(10_000, false);
        _game.Hero.UseUltimateSkill();
        _game.Run(0.2f);
        Assert.Equal(0, Speed);
        Pause(3);
        Assert.True(_game.Hero.IsPlayingUltimate);
        Assert.Equal(0, Speed);
        _game.Run(1);
        Assert.Equal((false, 1), (_game.Hero.IsPlayingUltimate, Speed));
    }

    [Fact]
    public void Leaving_a_battle_in_mid_action_releases_its_hold_on_time()
    {
        _game.Hero.AddRageSeconds(10_000, false);
        _game.Hero.UseUltimateSkill();
        _game.Hero.AddExp(_game.Hero.GetNeedExp());
        _battle.SetGameSpeed(1, false);
        _game.Run(0.2f);
        _battle.GoHome();
        Assert.Equal(1, Speed);
        Start();
        _game.Run(1);
        Assert.Equal(1, Speed);
    }

    private StageBattleManager Start()
    {
        var battle = _game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        _game.Run(0.5f);
        while (battle.Choices.Current is { } choice)
        {
            choice.Close();
            _game.Run(0.5f);
        }
        return battle;
    }

    private void Pause(float seconds)
    {
        _panel.IsCovered = true;
        var before = _game.World.Time;
        _game.Run(seconds);
        Assert.Equal(before, _game.World.Time);
        _panel.IsCovered = false;
    }
}
