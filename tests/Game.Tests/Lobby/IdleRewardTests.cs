using Quorvane.Bench;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

public sealed class IdleRewardTests
{
    [Theory]
    [InlineData(0.005, 0)]
    [InlineData(3, 3)]
    [InlineData(6, 6)]
    [InlineData(9000, 6)]
    public void Idle_rewards_pile_up_for_six_hours(double away, int paid)
    {
        using var game = new HeadlessGame(1);
        var rewards = Made.With<IdleRewards>();
        game.Stages.SetStageFastClearTime(TimeUtils.GetCurrentTime() - (long)(away * 3_600_000));
        var gold = game.Items.Get(CurrencyType.Gold);

        rewards.Collect();

        Assert.Equal(paid * rewards.GoldPerHour, (int)(game.Items.Get(CurrencyType.Gold) - gold));
        Assert.Equal(paid > 0, rewards.Time < 1000);
    }
}
