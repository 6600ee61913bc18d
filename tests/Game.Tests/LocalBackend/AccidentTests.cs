namespace Quorvane.Tests.LocalBackend;

public sealed class AccidentTests
{
    [Fact]
    public void A_hundred_kills_and_power_failures_cost_nothing_that_was_finished()
    {
        const int players = 4;
        Parallel.For(0, players, static player => Accidents.Survive(100 / players, player));
    }
}
