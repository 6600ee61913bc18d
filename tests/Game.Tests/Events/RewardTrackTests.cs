namespace Quorvane.Tests.Events;

public sealed class RewardTrackTests : IDisposable
{
    private readonly EventSession _game = new();
    private readonly List<string> _events = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Rewards_grow_with_each_lap_and_wait_for_choices()
    {
        var save = new EventRewardTrackSaveData { Lap = 0, SlotIndex = 3, Progress = -5, Selections = [1] };
        using var track = new EventRewardTrackHandler(_game.Items, new EventRewardTrackSettings(
            [
                new() { Options = [new(CurrencyType.Energy, 15)] },
                new() { Options = [new(CurrencyType.Gem, 10), new(CurrencyType.Gold, 7)] },
                new() { RewardsByLap = [new(CurrencyType.RunePickaxe, 3), new(CurrencyType.RunePickaxe, 8)] },
            ], 75, ItemTrace.MinigameDiceTrackReward)
        { LapMultiplierCap = 3, LapMultiplierStepPercent = 20 });
        track.OnLapChanged.Subscribe(lap => _events.Add($"lap {lap}"));
        track.OnSlotOpened.Subscribe(opened => _events.Add($"{opened.SlotIndex}: {opened.Rewards[0].Amount.ToBigInteger()}"));
        track.Bind(save);

        track.AddPoints(500);
        Assert.True(track.IsSelectionGatePending);
        Assert.False(track.TrySelect(0, 0));
        Assert.False(track.TrySelect(1, 2));
        Assert.True(track.TrySelect(1, 1));
        Assert.Equal(["0: 15", "1: 7", "lap 2", "2: 3", "0: 18"], _events);
        Assert.Equal((2, 1, 200), (track.Lap, track.CurrentSlotIndex, track.Progress));
        Assert.Equal((1.2m, 3m), (track.CurrentMultiplier, track.GetMultiplier(50)));

        Assert.True(track.TrySelect(1, 0));
        Assert.Equal((12, 7, 3 + 8),
            ((int)_game.Items.Get(CurrencyType.Gem), (int)_game.Items.Get(CurrencyType.Gold), (int)_game.Items.Get(CurrencyType.RunePickaxe)));
    }
}
