namespace Quorvane.Tests.Startup;

public sealed class ArenaWeekTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("week").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Even without a fight: the board shows him a place and its reward.</summary>
    [Theory]
    [InlineData(true, 1400)]
    [InlineData(false, 1000)]
    public void A_week_in_the_arena_ends_with_a_mail(bool hasFought, int ratingAfterwards)
    {
        using var game = StartedGame.Begin(_folder);
        var arena = Main.Instance.Get<PvpManager>();
        game.Until(() => arena.Record.LastWeekCount > 0);
        Main.Instance.Get<StageManager>().Record!.Chapter = 20;
        if (hasFought)
        {
            arena.Record.MyRating = 1850;
            arena.SetOpponent(new RankData { numberId = -1, score = 1850 }, new UserStatSourceData());
            arena.AddMatchRecord(true);
        }
        else
        {
            arena.JoinBoard();
        }
        game.Until(() => RatingOnBoard() == arena.Record.MyRating);

        // The game learns of the new week late, and still sends the old rating to its board.
        game.Faults.Delays = static call => call == "Hear Server/Time";
        Session.Current.World.Clock.Advance(TimeSpan.FromDays(7));
        game.Until(() => RatingOnBoard() == ratingAfterwards);
        arena.JoinBoard();
        game.Until(() => RatingOnBoard() == arena.Record.MyRating);
        game.Faults.Delays = static _ => false;
        MailData? mail = null;
        game.Until(() => (mail = Main.Instance.Get<MailManager>().GetUnreadMailList()
            .FirstOrDefault(static mail => mail.MailId!.StartsWith("pvpWeekReward"))) is not null);
        var rank = int.Parse(mail!.MailId!.Split('_')[^1]);
        Assert.Equal(PvpTierTable.GetWeeklyRewards(hasFought ? PvpTier.Gold : PvpTier.Unrank, rank).Select(static reward => reward.Amount),
            mail.Rewards.Select(static reward => reward.Amount));

        // The mail may arrive before its confirmation.
        game.Until(() => arena.Record.PendingRewardWeekCount == 0);
        game.Settle();
        Assert.Equal((ratingAfterwards, ratingAfterwards, 0), (arena.Record.MyRating, RatingOnBoard(), arena.Record.Wins));

        long? RatingOnBoard() => game.Wait(Main.Instance.Get<NetworkManager>().PvpDataManager.GetRank())?.score;
    }

    /// <summary>Whether last week's opponents were already shown or still being searched for.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(9)]
    public void A_new_week_brings_opponents_of_the_new_rating(int wins)
    {
        using var game = StartedGame.Begin(_folder);
        var arena = Main.Instance.Get<PvpManager>();
        game.Until(() => arena.Record.LastWeekCount > 0);
        (arena.Record.MyRating, arena.Record.Wins) = (2000, wins);
        game.Faults.Delays = static call => call.StartsWith("List PvP");
        UIManager.Instance.Pop(PopupType.Popup_Pvp_Select);
        game.Settle();
        Session.Current.World.Clock.Advance(TimeSpan.FromDays(7));
        game.Until(() => arena.Record.MyRating == 1700);
        game.Faults.Delays = static _ => false;
        game.Settle();

        var ratings = game.Tree.Root.All().OfType<Label>()
            .Where(static label => label is { Name: "txtPvpRate", IsShown: true }).Select(static label => int.Parse(label.Text)).ToList();
        Assert.Equal(5, ratings.Count);
        Assert.All(ratings, static rating => Assert.InRange(rating, 1660, 1900));
    }

    [Fact]
    public void A_match_that_cant_begin_costs_no_ticket()
    {
        using var game = StartedGame.Begin(_folder);
        var tickets = Main.Instance.Get<ItemManager>().Get(CurrencyType.PvpTicket);

        foreach (var (opponent, isStillWanted, isSettled) in new[] { (987_654_321, true, false), (-47, false, false), (-47, true, true) })
        {
            game.Wait(game.Backend.OperatorTree(TreeStore.Arena).Set((DataPath)"State" / nameof(RankType.PvP), isSettled));
            Assert.False(game.Wait(Main.Instance.Get<PvpManager>().Enter(new RankData { numberId = opponent }, () => isStillWanted)));
        }
        Assert.Equal((5, tickets), ((int)tickets, Main.Instance.Get<ItemManager>().Get(CurrencyType.PvpTicket)));
        // A player who can't enter the arena yet isn't on the board.
        Assert.Null(game.Wait(Main.Instance.Get<NetworkManager>().PvpDataManager.GetRank()));
    }
}
