namespace Quorvane.Tests.Startup;

public sealed class ArenaWeekTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("week").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Also for who could fight and hasn't: the board shows him a place and its reward.</summary>
    [Theory]
    [InlineData(true, 1400)]
    [InlineData(false, 1000)]
    public void A_week_in_the_arena_ends_with_a_mail(bool hasFought, int ratingAfterwards)
    {
        using var game = new StartedGame(_folder);
        game.AgreeToTerms();
        game.Enter();
        var arena = Main.Instance.Get<PvpManager>();
        game.Until(() => arena.Record.LastWeekCount > 0);
        if (hasFought)
        {
            arena.Record.MyRating = 1850;
            arena.SetOpponent(new RankData { numberId = -1, score = 1850 }, new UserStatSourceData());
            arena.AddMatchRecord(true);
        }
        else
        {
            Main.Instance.Get<StageManager>().Record!.Chapter = 20;
            arena.StandOnBoard();
        }
        game.Until(() => game.Wait(Main.Instance.Get<NetworkManager>().PvpDataManager.GetRank())?.score == arena.Record.MyRating);

        Session.Current.World.Clock.Advance(TimeSpan.FromDays(7));
        game.Until(static () => Main.Instance.Get<MailManager>().GetUnreadMailList().Any(static mail => mail.MailId!.StartsWith("pvpWeekReward")));

        // The mail may arrive before the answer that it is stored.
        game.Until(() => arena.Record.PendingRewardWeekCount == 0);
        Assert.Equal((ratingAfterwards, 0), (arena.Record.MyRating, arena.Record.Wins));
    }
}
