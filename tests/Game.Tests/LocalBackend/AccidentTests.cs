using System.Diagnostics;
using Quorvane.Bench;

namespace Quorvane.Tests.LocalBackend;

public sealed class AccidentTests
{
    [Fact]
    public void A_hundred_kills_and_power_failures_cost_nothing_that_was_finished()
    {
        const int players = 4;
        // Other systems can't stop a program for a moment.
        if (OperatingSystem.IsLinux())
            Parallel.For(0, players, new ParallelOptions { MaxDegreeOfParallelism = players }, player => Accidents.Survive(Start, 100 / players, player));
    }

    private static ProcessStartInfo Start(string folder) => new(
        Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet", ["exec", typeof(AccidentTests).Assembly.Location, folder])
    {
        Environment = { ["DOTNET_TieredPGO"] = "0" },
    };

    private static class Program
    {
        public static void Main(string[] arguments) => Accidents.Play(arguments[0]);
    }
}
