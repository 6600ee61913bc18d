namespace Quorvane.Tests.Economy;

public class EnergyManagerTests
{
    /// <summary>Points regenerate to the second, whatever happened meanwhile; a started point isn't lost.</summary>
    [Theory]
    [InlineData(10, 3_000, 12, 600)]
    [InlineData(10, 1_199, 10, 1_199)]
    [InlineData(25, 604_800, 30, 0)]
    [InlineData(40, 604_800, 40, 0)]
    [InlineData(10, -500, 10, 0)]
    public void Time_away_counts(int held, int secondsAway, int expected, int secondsIntoNextPoint)
    {
        using var game = Resume(held, secondsAway);

        Assert.Equal(expected, game.Items.Get(CurrencyType.Energy));
        var timers = Main.Instance.Get<TimerManager>();
        Assert.Equal(expected < 30, timers.IsTimerRunning(TimerManager.TimerType.EnergyRecovery));
        Assert.Equal(secondsIntoNextPoint, timers.GetElapsedTime(TimerManager.TimerType.EnergyRecovery), 0.1f);
    }

    [Fact]
    public void Long_frames_and_a_sleeping_computer_lose_nothing()
    {
        using var game = Resume(held: 0, secondsAway: 0);

        for (var second = 0f; second < 3_599; second += 7)
            AdvanceTime(game, Math.Min(7, 3_599 - second));
        Assert.Equal(2, game.Items.Get(CurrencyType.Energy));
        AdvanceTime(game, 1);
        Assert.Equal(3, game.Items.Get(CurrencyType.Energy));

        AdvanceTime(game, 8 * 3_600 + 600);
        Assert.Equal(27, game.Items.Get(CurrencyType.Energy));
        AdvanceTime(game, 600);
        Assert.Equal(28, game.Items.Get(CurrencyType.Energy));
    }

    [Fact]
    public void Spending_from_full_energy_starts_the_next_point_from_zero()
    {
        using var game = Resume(held: 30, secondsAway: 0);
        AdvanceTime(game, 5_000);

        game.Take(CurrencyType.Energy, 5);
        AdvanceTime(game, 1_199);
        Assert.Equal(25, game.Items.Get(CurrencyType.Energy));
        AdvanceTime(game, 1);
        Assert.Equal(26, game.Items.Get(CurrencyType.Energy));
    }

    [Fact]
    public void Abilities_raise_the_maximum_and_shorten_the_wait()
    {
        using var game = Resume(held: 30, secondsAway: 0);
        var energy = Main.Instance.Get<EnergyManager>();

        Grant(game, AbilityType.MaxEnergy, 2.5f);
        Grant(game, AbilityType.EnergyRecovery, 0.1f);

        Assert.Equal((32, 1_080f), (energy.OnMaxEnergy.CurrentValue, energy.GetEnergyRecoveryTime()));
        AdvanceTime(game, 1_080);
        Assert.Equal(31, game.Items.Get(CurrencyType.Energy));
    }

    [Fact]
    public void A_new_player_starts_with_full_energy_and_two_purchases_of_each_kind_a_day()
    {
        using var game = Start(new SaveData());
        var energy = Main.Instance.Get<EnergyManager>();

        Main.Instance.Reset(ResetCycle.Daily, 1000);
        energy.UseRemainAd();
        Main.Instance.Reset(ResetCycle.Daily, 1000);

        Assert.Equal((30, 1, 2), (game.Items.Get(CurrencyType.Energy), energy.GetRemainBuyAd(), energy.GetRemainBuyGem()));
    }

    private static void Grant(EconomySession game, AbilityType type, float value) =>
        game.Items.Add(new ItemAbility(type, value), ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.RepeatQuestReward);

    private static EconomySession Resume(int held, int secondsAway)
    {
        var save = new SaveData();
        save.CurrencyData.Currency = new() { ["Energy"] = new CurrencyItem(default, held) };
        save.PlayDataExt.Energy = new EnergySaveData { RecoveryTime = new World().Clock.GetUtcNow().ToUnixTimeMilliseconds() - secondsAway * 1000L };
        return Start(save);
    }

    private static EconomySession Start(SaveData save)
    {
        var game = new EconomySession(save);
        Main.Instance.Register(new TimerManager());
        Main.Instance.Register(new EnergyManager(
            Main.Instance.Get<AbilityManager>(), game.Items, Main.Instance.Get<TimerManager>()));
        game.Begin();
        AdvanceTime(game, 0);
        return game;
    }

    private static void AdvanceTime(EconomySession game, float seconds)
    {
        game.World.Step(seconds);
        Main.Instance.Get<TimerManager>().UpdateTimers();
    }
}
