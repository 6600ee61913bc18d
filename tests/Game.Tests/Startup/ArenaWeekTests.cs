namespace Quorvane.Tests.Startup;

public sealed class ArenaWeekTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("week").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_week_in_the_arena_ends_with_a_mail()
    {
        using var game = new StartedGame(_folder);
        game.AgreeToTerms();
        game.Enter();
        var arena = Main.Instance.Get<PvpManager>();
        game.Until(() => arena.Record.LastWeekCount > 0);
        arena.Record.MyRating = 1850;
        arena.SetOpponent(new RankData { numberId = -1, score = 1850 }, new UserStatSourceData());
        arena.AddMatchRecord(true);
        game.Until(() => game.Wait(Main.Instance.Get<NetworkManager>().PvpDataManager.GetRank())?.score == 1858);

        Session.Current.World.Clock.Advance(TimeSpan.FromDays(7));
        game.Until(static () => Main.Instance.Get<MailManager>().GetUnreadMailList().Any(static mail => mail.MailId!.StartsWith("pvpWeekReward")));

        // The mail may arrive before the answer that it is stored.
        game.Until(() => arena.Record.PendingRewardWeekCount == 0);
        Assert.Equal((1400, 0), (arena.Record.MyRating, arena.Record.Wins));
    }
}
