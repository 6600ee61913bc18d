namespace Quorvane.Tests.Events;

public sealed class BlackjackTests : IDisposable
{
    private readonly EventSession _game = new();
    private readonly DiceBlackjackContent _content;

    public BlackjackTests() => _content = _game.Festivals.GetEventData(MainEventType.MinigameDiceBlackjack)!.GetContent<DiceBlackjackContent>()!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("66 52", "66 33", DiceRoundOutcome.Win)]
    [InlineData("66 32", "66 33", DiceRoundOutcome.Loss)]
    [InlineData("66 33", "66 33", DiceRoundOutcome.Win)]
    [InlineData("11", "66 11 66", DiceRoundOutcome.Win)]
    [InlineData("66 64", "", DiceRoundOutcome.Bust)]
    public void The_higher_total_wins_unless_it_is_too_high(string player, string statue, DiceRoundOutcome expected)
    {
        using var round = new DiceBlackjackGame(new DiceBlackjackConfig(), new FixedDice(player), new FixedDice(statue));
        DiceRoundOutcome? outcome = null;
        round.OnSettled.Subscribe(settled => outcome = settled);
        round.StartRound(1, guaranteedWin: false);
        round.Stand();
        Assert.Null(outcome);
        foreach (var _ in player.Split(' '))
            round.Roll();
        round.Stand();
        Assert.Equal(expected, outcome);
    }

    [Fact]
    public void A_guaranteed_round_is_won_by_standing_above_the_statues_limit()
    {
        var (player, statue) = (new SeededDiceRoller(), new SeededDiceRoller());
        using var round = new DiceBlackjackGame(new DiceBlackjackConfig(), player, statue);
        var outcomes = new List<DiceRoundOutcome>();
        round.OnSettled.Subscribe(outcomes.Add);
        for (var seed = 1; seed <= 300; seed++)
        {
            player.Reset(seed, 0);
            statue.Reset(-seed, 0);
            round.StartRound(1, guaranteedWin: true);
            while (round.PlayerTotal <= 15)
            {
                Assert.Equal(0, round.BustChance);
                round.Roll();
            }
            round.Stand();
            Assert.InRange(round.StatueTotal, 15, round.PlayerTotal - 1);
        }
        Assert.Equal(300, outcomes.Count(static outcome => outcome == DiceRoundOutcome.Win));
    }

    [Theory]
    [InlineData(9, 0)]
    [InlineData(10, 1)]
    [InlineData(15, 21)]
    [InlineData(19, 35)]
    [InlineData(20, 36)]
    public void The_bust_chance_is_the_share_of_rolls_that_go_over(int total, int rolls) =>
        Assert.Equal(rolls / 36f, DiceBlackjackOdds.GetBustChance(total, 21));

    [Theory]
    [InlineData(16, 20)]
    [InlineData(17, 30)]
    [InlineData(18, 30)]
    [InlineData(19, 40)]
    [InlineData(20, 40)]
    [InlineData(21, 100)]
    public void A_higher_total_wins_more_points(int total, int points) => Assert.Equal(points, new DiceBlackjackConfig().GetWinScore(total));

    [Fact]
    public void Rounds_cost_tickets_and_pay_points_on_the_track()
    {
        Assert.Equal(10, _content.Tickets);
        Assert.False(_content.TryStartRound(6));
        var (rounds, points) = (0, 0);
        _content.OnRoundRewarded.Subscribe(reward => (rounds, points) = (rounds + 1, points + reward.Score));
        while (_content.TryStartRound(5))
        {
            Assert.False(_content.TryStartRound(1));
            _content.Game.Roll();
            _content.Game.Stand();
        }
        Assert.Equal((2, 0), (rounds, (int)_content.Tickets));
        Assert.Equal(points, _content.Track.CurrentSlotIndex * 75 + _content.Track.Progress);

        // A ticket returns every two hours, marked in the lobby.
        Assert.False(_content.OnIsBadge.CurrentValue);
        EventSession.AdvanceTime(TimeSpan.FromHours(5));
        _content.OnActiveChanged(true);
        Assert.Equal((2, true), ((int)_content.Tickets, _content.OnIsBadge.CurrentValue));
        Assert.True(_content.GrantAdTicket());
        Assert.False(_content.GrantAdTicket());
        Assert.Equal(6, _content.Tickets);
        _game.Festivals.DailyReset(TimeUtils.GetCurrentTime());
        Assert.True(_content.CanWatchAdTicket);
    }

    [Theory]
    [InlineData(new[] { 3, 2, 4 })]
    [InlineData(new[] { 3, 2, 4, 3 })]
    public void After_three_losses_the_next_round_is_won_unless_the_bet_was_raised(int[] lostBets)
    {
        SampleEvents.Give(DiceBlackjackContent.Ticket, 100);
        foreach (var bet in lostBets)
        {
            Assert.True(_content.TryStartRound(bet));
            Assert.False(_content.Game.IsGuaranteedWin);
            while (_content.Game.CanRoll)
                _content.Game.Roll();
        }
        Assert.Equal(10 * lostBets.Sum(), _content.Track.CurrentSlotIndex * 75 + _content.Track.Progress);
        Assert.True(_content.TryStartRound(2));
        _content.CreateSaveData(_game.Festivals.GetEventData(MainEventType.MinigameDiceBlackjack)!.Record!);
        Assert.True(_content.Game.IsGuaranteedWin);
    }

    /// <summary>Energy, boxes, and a last reward that depends on the lap.</summary>
    [Theory]
    [InlineData(1, 15, 3, "RunePickaxe")]
    [InlineData(2, 18, 3, "EquipLegendaryKey")]
    [InlineData(11, 45, 3, "RuneShopCoin")]
    [InlineData(12, 45, 3, "RuneShopCoin")]
    public void Most_rewards_grow_from_lap_to_lap(int lap, int energy, int boxes, string last)
    {
        RewardData At(int slot) => _content.Track.GetMultiplierRewardData(slot, lap).Single();
        Assert.Equal((energy, boxes, last), ((int)At(0).Amount.ToBigInteger(), (int)At(6).Amount.ToBigInteger(), At(_content.Track.SlotCount - 1).SubType));
    }

    /// <summary>Not even after a guaranteed win, whose dice are chosen.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Quitting_changes_neither_the_round_nor_the_upcoming_dice(int lossStreak)
    {
        var record = new EventSaveData { DiceBlackjack = new DiceBlackjackSaveData { Seed = 7, LossStreak = lossStreak, LossStreakMinBet = 2 } };
        _content.CreateSaveData(record);
        _content.TryStartRound(2);
        while (_content.Game.PlayerTotal < 20)
            _content.Game.Roll();
        _content.Game.Stand();
        _content.TryStartRound(2);
        _content.Game.Roll();
        var savedJson = Newtonsoft.Json.JsonConvert.SerializeObject(record);
        _content.Game.Roll();
        var total = _content.Game.PlayerTotal;

        _content.CreateSaveData(Newtonsoft.Json.JsonConvert.DeserializeObject<EventSaveData>(savedJson)!);
        Assert.Equal((2, 1, true), (_content.Game.Bet, _content.Game.RollCount, _content.Game.CanRoll));
        _content.Game.Roll();
        Assert.Equal(total, _content.Game.PlayerTotal);
    }

    [Fact]
    public void A_new_season_keeps_the_round_in_play_and_the_days_limits()
    {
        _content.GrantAdTicket();
        _content.TryStartRound(4);
        _content.Game.Roll();
        SampleEvents.Run(version: 2);
        Assert.Equal((4, 1, false), (_content.Game.Bet, _content.Game.RollCount, _content.CanWatchAdTicket));
        Assert.Equal(0, _content.Track.Progress);
    }

    private sealed class FixedDice(string rolls) : IDiceRoller
    {
        private int _next;

        public (int Die1, int Die2) Roll()
        {
            var roll = rolls.Split(' ')[_next++];
            return (roll[0] - '0', roll[1] - '0');
        }

        public void Reset(int seed, int skipRolls) => _next = skipRolls;
    }
}
