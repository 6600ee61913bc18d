using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Dungeons;

public sealed class ArenaTests : IDisposable
{
    private readonly HeadlessGame _game = new(new Session(new World(1)), CreatePoorVeteran());
    private readonly PvpManager _arena;

    public ArenaTests()
    {
        _arena = new PvpManager(_game.Items, Main.Instance.Get<QuestManager>(), _game.Stages, Main.Instance.Get<SaveManager>(),
            Main.Instance.Get<PortraitManager>(), Main.Instance.Get<MailManager>(), null);
        _arena.InitSaveData(_game.Save, new StatData());
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1500, 1560, true, 1515)]
    [InlineData(1500, 1560, false, 1492)]
    [InlineData(1500, 1480, true, 1506)]
    [InlineData(1500, 1481, true, 1508)]
    [InlineData(1500, 1600, true, 1520)]
    [InlineData(5, 5, false, 0)]
    public void A_match_changes_the_rating_once(int rating, long opponent, bool isWin, int expected)
    {
        _arena.Record.MyRating = rating;
        _arena.SetOpponent(new RankData { numberId = -7, score = opponent }, new UserStatSourceData());
        _arena.AddMatchRecord(isWin);
        _arena.AddMatchRecord(isWin);

        Assert.Equal(expected, _arena.Record.MyRating);
        Assert.Equal(expected - rating, Assert.Single(_arena.Record.MatchLogs!).rate);
        Assert.Equal(isWin ? 20 : 10, _game.Items.Get(CurrencyType.PvpCoin));
    }

    [Fact]
    public void Reaching_a_new_tier_unlocks_its_portraits_and_counts_for_quests()
    {
        var portraits = Main.Instance.Get<PortraitManager>();
        var frame = portraits.GetList(PortraitType.PortraitFrame).First(static part => part.RewardTier is PvpTier.Silver);
        _arena.Record.MyRating = 1399;
        Assert.EndsWith("~1399", PvpTierTable.GetRange(PvpTier.Bronze));
        Assert.False(portraits.IsUnlocked(frame.Type, frame.PKey));
        var quests = new QuestRecorder();
        Main.Instance.Get<QuestManager>().Register(quests);
        _arena.SetOpponent(new RankData { numberId = -7, score = 1399 }, new UserStatSourceData());
        _arena.AddMatchRecord(true);
        Assert.True(portraits.IsUnlocked(frame.Type, frame.PKey));
        Assert.Contains((QuestType.ReachPvpTier, -1, (int)PvpTier.Silver), quests.Counted);
    }

    [Fact]
    public void The_last_twenty_matches_are_remembered()
    {
        for (var match = 1; match <= 21; match++)
        {
            _arena.SetOpponent(new RankData { numberId = -match, score = 1000 }, new UserStatSourceData());
            _arena.AddMatchRecord(true);
        }
        Assert.Equal(Enumerable.Range(2, 20).Select(static match => -(long)match), _arena.Record.MatchLogs!.Select(static match => match.opponentId));
    }

    [Fact]
    public void Quitting_during_a_match_loses_it()
    {
        _arena.SetOpponent(new RankData { numberId = -7, score = 1000 }, new UserStatSourceData());
        _arena.InitSaveData(_game.Save, new StatData());

        Assert.Equal((990, 1, null), (_arena.Record.MyRating, _arena.Record.Losses, _arena.Record.lastMatchRecord));
    }

    [Fact]
    public void Each_day_fills_up_the_tickets()
    {
        _arena.DailyReset(1);
        _arena.DailyReset(1);
        Assert.Equal(5, _game.Items.Get(CurrencyType.PvpTicket));
        _game.Items.Add(CurrencyType.Gem, 1100, default, default, default);
        var prices = new List<int>();
        for (var gems = _game.Items.Get(CurrencyType.Gem); _arena.BuyTicket(); gems = _game.Items.Get(CurrencyType.Gem))
            prices.Add((int)(gems - _game.Items.Get(CurrencyType.Gem)));
        Assert.Equal([100, 150, 200, 250, 300], prices);
        Assert.Equal(10, _game.Items.Get(CurrencyType.PvpTicket));
        _arena.DailyReset(2);
        Assert.Equal((10, 5), (_game.Items.Get(CurrencyType.PvpTicket), _arena.Record.GemMatch));
    }

    [Theory]
    [InlineData(1050, 1000)]
    [InlineData(1850, 1400)]
    [InlineData(3100, 2700)]
    public void A_new_week_begins_a_tier_lower(int rating, int expected)
    {
        (_arena.Record.MyRating, _arena.Record.Wins, _arena.Record.Losses) = (rating, 3, 2);
        _arena.WeeklyCountReset(41);
        Assert.Equal(rating, _arena.Record.MyRating);
        _arena.WeeklyCountReset(42);
        _arena.WeeklyCountReset(42);
        Assert.Equal((expected, 0, 0), (_arena.Record.MyRating, _arena.Record.Wins, _arena.Record.Losses));
    }

    [Fact]
    public async Task A_week_is_rewarded_once_its_results_are_available()
    {
        var record = new PvpSaveData { LastWeekCount = 41 };
        var result = new RankData { rank = 4, weekCount = 40 };
        var (sent, isMailboxOpen) = (new List<int>(), false);
        var settlement = new WeeklyRankSettlement(record, () => Task.FromResult<RankData?>(result), (_, week) =>
        {
            sent.Add(week);
            return Task.FromResult(isMailboxOpen);
        });
        Assert.True(settlement.OnWeekCountChanged(42));
        await settlement.TrySendPendingReward();
        Assert.Empty(sent);
        result.weekCount = 41;
        await settlement.TrySendPendingReward();
        Assert.Equal(42, record.PendingRewardWeekCount);
        isMailboxOpen = true;
        await settlement.TrySendPendingReward();
        await settlement.TrySendPendingReward();

        Assert.Equal([42, 42], sent);
        Assert.Equal(0, record.PendingRewardWeekCount);
    }

    [Fact]
    public async Task A_week_that_ends_while_the_last_one_is_paid_is_paid_too()
    {
        var (record, result, sent) = (new PvpSaveData { LastWeekCount = 41 }, new RankData { rank = 4, weekCount = 41 }, new List<int>());
        WeeklyRankSettlement settlement = null!;
        settlement = new(record, () => Task.FromResult<RankData?>(result), (_, week) =>
        {
            sent.Add(week);
            result.weekCount = 42;
            settlement.OnWeekCountChanged(43);
            return Task.FromResult(true);
        });
        settlement.OnWeekCountChanged(42);
        await settlement.TrySendPendingReward();
        Assert.Equal([42, 43], sent);
    }

    [Fact]
    public void A_newcomer_is_owed_nothing()
    {
        var record = new PvpSaveData();
        var settlement = new WeeklyRankSettlement(record, static () => Task.FromResult<RankData?>(null), static (_, _) => Task.FromResult(true));
        Assert.False(settlement.OnWeekCountChanged(42));
        Assert.Equal(0, record.PendingRewardWeekCount);
    }

    [Fact]
    public void Rank_raises_the_weekly_reward() =>
        Assert.Equal([2250, 225], PvpTierTable.GetWeeklyRewards(PvpTier.Gold, 4).Select(reward => (int)reward.Amount));

    [Fact]
    public async Task Opponents_are_ranked_around_the_player()
    {
        _arena.Record.MyRating = 1050;
        Assert.True(await _arena.Matchmaker.EnsurePool(1050));
        var seen = new HashSet<long>();
        for (var turn = 0; turn < 8; turn++, _arena.Matchmaker.NextGroup())
        {
            var group = _arena.GetOpponents();
            Assert.Equal((2, 3), (group.Count(opponent => opponent.score <= 1050), group.Count(opponent => opponent.score > 1050)));
            Assert.All(group, opponent => Assert.True(opponent.power > 0));
            seen.UnionWith(group.Select(opponent => opponent.numberId));
        }
        Assert.Equal(16 + 24, seen.Count);
        var fought = _arena.GetOpponents()[0];
        _arena.SetOpponent(fought, new UserStatSourceData());
        _arena.AddMatchRecord(false);
        Assert.DoesNotContain(fought, _arena.GetOpponents());
    }

    [Fact]
    public async Task Opponents_of_the_same_name_look_the_same_and_are_rare()
    {
        var visitors = new List<RankData>();
        for (var week = 1; week <= 20; week++)
        {
            _arena.WeeklyCountReset(week);
            await _arena.Matchmaker.EnsurePool(1000);
            for (var turn = 0; turn < 8; turn++, _arena.Matchmaker.NextGroup())
                visitors.AddRange(_arena.GetOpponents());
        }
        Assert.All(visitors.GroupBy(static visitor => visitor.name), static namesakes =>
        {
            Assert.Single(namesakes.Select(static visitor => Knights.PortraitOf(visitor.numberId)).Distinct());
            Assert.InRange(namesakes.Count(), 1, 9);
        });
    }

    [Fact]
    public async Task After_five_matches_the_board_offers_opponents()
    {
        var (matches, fetches) = (4, 0);
        var ranking = new PvpRankingCache(_ => Task.FromResult<List<RankData>>([new RankData { numberId = 1, score = 2000 }]));
        var matchmaker = new PvpMatchmaker(ranking, (score, count) =>
        {
            fetches++;
            return Task.FromResult<List<RankData>>([new RankData { numberId = 5, score = score },
                new RankData { numberId = 6 + Math.Sign(count), score = score + Math.Sign(count) }]);
        }, () => 9, () => matches, _arena.PowerOf);

        await matchmaker.EnsurePool(1500);
        Assert.Equal(0, fetches);
        matches++;
        await matchmaker.EnsurePool(1500);
        await matchmaker.EnsurePool(1549);
        Assert.Equal(2, fetches);
        await matchmaker.EnsurePool(1550);
        Assert.Equal(4, fetches);
        Assert.Single(matchmaker.GetCurrentGroup(), opponent => opponent.numberId == 5);
    }

    [Fact]
    public async Task The_best_meet_the_top_of_the_board()
    {
        var top = Enumerable.Range(1, 100).Select(static rank => new RankData { numberId = rank, score = 4000 - rank }).ToList();
        var matchmaker = new PvpMatchmaker(new PvpRankingCache(_ => Task.FromResult(top)),
            (_, _) => Task.FromResult<List<RankData>>([]), () => 50, () => 9, _arena.PowerOf);
        await matchmaker.EnsurePool(3950);
        Assert.Equal([true, true, true, false, false], matchmaker.GetCurrentGroup().Select(static opponent => opponent.score > 3950));
    }

    [Fact]
    public async Task No_two_generated_knights_have_the_same_name()
    {
        for (var day = 0; day < 5; day++)
        {
            var matchmaker = new PvpMatchmaker(new PvpRankingCache(_ => Task.FromResult<List<RankData>>([])),
                (_, _) => Task.FromResult<List<RankData>>([]), () => 9, () => 0, _arena.PowerOf);
            await matchmaker.EnsurePool(1000);
            var met = new HashSet<RankData>();
            for (var group = 0; group < 45; group++, matchmaker.NextGroup())
                met.UnionWith(matchmaker.GetCurrentGroup());
            Assert.Equal(met.Count, met.Select(static knight => knight.name).Distinct().Count());
        }
    }

    [Theory]
    [InlineData(-47)]
    [InlineData(-1_000_047)]
    public async Task A_knight_fights_with_what_his_profile_shows_wherever_it_is_opened(long number)
    {
        var knight = new RankData { numberId = number, score = 1900 };
        var (build, profile) = (await _arena.GetSnapshot(knight), _arena.GetProfile(knight));
        Assert.Equal(DataConvertManager.ObjectToString(profile.statData!), DataConvertManager.ObjectToString(build!.ToSimpleData()));
        Assert.Contains(build.EquippedEquipments, piece => piece.Key.GetEquipmentType() == Knights.WeaponOf(number));
        Assert.Equal(DataConvertManager.ObjectToString(_game.Save.PlayData.Mastery), DataConvertManager.ObjectToString(build.Mastery));
        Assert.Equal(profile.power, PowerScore.Of(_arena.PowerOf(knight)));
        if (Knights.IsResident(number))
            Assert.Equal(profile.power, KnightProfile.Of(number, _game.Stages).power);
        // Neither the player's rating nor that of an old match changes him.
        _arena.Record.MyRating = 3000;
        Assert.Equal(profile.power, _arena.GetProfile(knight).power);
    }

    [Fact]
    public void Knights_are_stronger_the_further_they_have_come()
    {
        var (leader, beginner) = (KnightProfile.Of(-90, _game.Stages), KnightProfile.Of(-1, _game.Stages));
        Assert.InRange(beginner.power, 100, 200);
        Assert.True(leader.power > 50_000);
        Assert.All(leader.statData!.Equipments!, static piece => Assert.True(piece.Level > 50));
        Assert.InRange(beginner.statData!.Equipments![0].Level, 1, 5);
        Assert.Null(beginner.statData.Equipments[5]);
    }

    /// <summary>Generated knights are as strong as those on the board.</summary>
    [Fact]
    public void Each_opponent_is_as_strong_as_his_rating_suggests()
    {
        var residents = Enumerable.Range(8, 83).Select(rank => _arena.PowerOf(new RankData { numberId = -rank }).ToDouble()).ToList();
        var generated = Enumerable.Range(8, 83)
            .Select(rank => _arena.PowerOf(new RankData { numberId = -2_000_000, score = Knights.RatingOf(-rank) }).ToDouble()).ToList();
        Assert.Equal(residents.Order().Distinct(), residents);
        Assert.All(residents.Zip(generated), static pair => Assert.Equal(1, pair.Second / pair.First, 0.02));
        var beginners = Enumerable.Range(2_000_000, 5).Select(knight => _arena.PowerOf(new RankData { numberId = -knight, score = 1000 })).ToList();
        Assert.Equal(KnightProfile.PowerAt((12, 1), _game.Stages), beginners[0]);
        Assert.Equal(beginners.Count, beginners.Distinct().Count());
    }

    /// <summary>Even if his rating doesn't fit his power, and whatever he wore at the last search.</summary>
    [Theory]
    [InlineData(1000, 0, 5000)]
    [InlineData(1400, 9, 10_000_000)]
    [InlineData(3400, 9, 100_000)]
    public async Task Everybody_gets_a_fair_fight_and_an_opponent_to_beat(int rating, int matches, int power)
    {
        var board = Enumerable.Range(8, 83)
            .Select(static rank => new RankData { numberId = -rank, name = Knights.NameOf(-rank), score = Knights.RatingOf(-rank) }).ToList();
        var matchmaker = new PvpMatchmaker(new PvpRankingCache(_ => Task.FromResult<List<RankData>>([new RankData { numberId = 9, score = rating }, .. board])),
            (score, count) => Task.FromResult(board.FindAll(knight => count < 0 ? knight.score <= score : knight.score >= score)),
            () => 9, () => matches, _arena.PowerOf);
        foreach (var worn in new[] { power / 10, power })
        {
            StatCalculator.BattlePower.Value = worn;
            await matchmaker.EnsurePool(rating);
        }
        for (var turn = 0; turn < 8; turn++, matchmaker.NextGroup())
        {
            var shares = matchmaker.GetCurrentGroup().Select(knight => (_arena.PowerOf(knight) / power).ToFloat()).ToList();
            Assert.All(shares, static share => Assert.InRange(share, 0.2f, 1.25f));
            Assert.True(shares[^1] < 0.9f && shares[0] > 1.1f * shares[^1], "An opponent worth more points must be stronger.");
        }
    }

    [Theory]
    [InlineData(0, "13-1")]
    [InlineData(40, "41-5")]
    public void A_generated_knight_is_shown_as_he_fought(int chapter, string expected)
    {
        using var stage = new GameStage();
        var power = chapter > 0 ? PowerScore.Of(KnightProfile.PowerAt((chapter, 5), _game.Stages)) : 0;
        Main.Instance.Get<PvpManager>().Record.MatchLogs!.Add(
            new PvpMatchRecord { opponentId = -2_000_000, name = "Oddric the Late", score = 1020, power = power });
        stage.Screens.Pop(PopupType.Popup_Pvp_Record);
        stage.Step(0.5f);
        stage.Tree.Press("btnUserInfo");
        stage.Step(0.5f);

        Assert.Equal(expected, stage.Tree.Read("PopupUserInfo/txtChapter"));
        Assert.DoesNotContain(stage.Screens.Root.All(), static node => node is { Name: "btnAddFriend", IsShown: true });
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Tickets_are_only_offered_until_the_last_one_of_the_day(int left, bool isOffered)
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        new ArenaWithoutTickets().Open(stage.Screens);
        Main.Instance.Get<PvpManager>().Record.GemMatch = left;
        stage.Step(0.5f);
        Assert.Equal(isOffered, stage.Tree.Find<UIButton>("btnBuyTicket").Kind is not ButtonKind.NotYet);
        Assert.Equal(isOffered, stage.Tree.Press("btnBuyTicket"));
    }

    [Fact]
    public void The_first_rank_is_promised_more()
    {
        using var stage = new GameStage();
        Assert.NotEqual(Promise(0), Promise(1));

        string Promise(int rank)
        {
            stage.Screens.Pop<PopupPvpRewardList>(popup => popup.Set(1720, rank));
            stage.Step(0.5f);
            var amounts = stage.Screens.GetTopPopup()!.All().OfType<Label>()
                .Where(static label => label is { Name: "txtAmount", IsShown: true }).Select(static label => label.Text);
            return string.Join(' ', amounts);
        }
    }

    [Fact]
    public void The_latest_match_is_listed_first()
    {
        using var stage = new GameStage();
        new ArenaRecord().Open(stage.Screens);
        stage.Step(0.5f);
        var names = stage.Screens.GetTopPopup()!.All().Where(static node => node is { Name: "txtPlayerName", IsShown: true })
            .OrderBy(static name => name.RectOnCanvas().Top);
        Assert.Equal(Main.Instance.Get<PvpManager>().Record.MatchLogs![^1].name, ((Label)names.First()).Text);
    }

    private static SaveData CreatePoorVeteran()
    {
        var save = SampleAccount.Create();
        save.CurrencyData = new CurrencyData();
        return save;
    }
}
