namespace Quorvane.Tests.Events;

public sealed class HarvestTests : IDisposable
{
    private readonly EventSession _game = new();
    private readonly Harvest2048Content _content;

    public HarvestTests() => _content = _game.GetFestivalContent<Harvest2048Content>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_field_is_filled_merged_harvested_and_upgraded()
    {
        Assert.Equal(20, _content.Charges);
        for (var tile = 0; tile < 9; tile++)
            Assert.NotNull(_content.SpawnTile());
        Assert.Null(_content.SpawnTile());
        Assert.Equal(11, _content.Charges);
        Assert.False(_content.Board.IsFullAndBlocked);

        Assert.True(_content.TryMove(HarvestDirection.Left, out var result, out _));
        Assert.Equal((3, 12L, 12L), (result.Merges.Count, _content.GaugeProgress, _content.TotalScore));
        Assert.Equal((9, 3), (GetQuestProgress(QuestType.MinigameSpawnTile), GetQuestProgress(QuestType.MinigameMerge)));
        Assert.False(_content.TryUnlock(8 + Harvest2048Config.BoardSize));
        Assert.Equal(18, _content.Harvest());
        Assert.Equal(0, _content.Harvest());

        Assert.False(_content.TryUnlock(0));
        Assert.True(_content.TryUnlock(1));
        Assert.Equal((8, 15, true), ((int)_game.Items.Get(EventCurrencyType.ChuseokHarvestCrop), _content.UnlockPrice, _content.Board.IsUnlocked(1)));
        Assert.False(_content.TryUpgrade(Harvest2048UpgradeType.MaxCharge));
        SampleEvents.Give(EventCurrencyType.ChuseokHarvestCrop, 302);
        for (var level = 0; level < 5; level++)
            Assert.True(_content.TryUpgrade(Harvest2048UpgradeType.MaxCharge));
        Assert.False(_content.TryUpgrade(Harvest2048UpgradeType.MaxCharge));
        Assert.Equal((0, 45), ((int)_game.Items.Get(EventCurrencyType.ChuseokHarvestCrop), _content.ChargeCap));

        // Unlocks and upgrades survive a restart.
        _content.CreateSaveData(_game.Festivals.GetEventData(MainEventType.Chuseok2026)!.Record!);
        Assert.Equal((true, 15, 45), (_content.Board.IsUnlocked(1), _content.UnlockPrice, _content.ChargeCap));
    }

    [Fact]
    public void A_season_that_follows_while_the_machine_sleeps_begins_with_full_charges()
    {
        SampleEvents.Give(EventCurrencyType.ChuseokHarvestCharge, -5);
        EventSession.AdvanceTime(TimeSpan.FromDays(20));
        SampleEvents.Run(version: 2);
        Assert.Equal(_content.ChargeCap, _content.Charges);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(25, 2)]
    [InlineData(1000, 100)]
    public void Leftover_crops_are_exchanged_and_mailed_when_a_season_ends(int crops, int hours)
    {
        var record = new EventSaveData { Version = 1 };
        var harvest = SampleEvents.RunHarvest(record);
        if (crops > 0)
            SampleEvents.Give(EventCurrencyType.Harvest2048Crop, crops);
        Assert.True(harvest.VersionReset(2, harvest.Period));
        harvest.MailPendingRewards();
        Assert.Equal(hours, _game.Mailed(CurrencyType.Gold_2Hour));
        Assert.Equal((0L, 0), (record.PendingSettlementValue, record.PendingSettlementVersion));
    }

    [Fact]
    public void Two_seasons_can_owe_at_once()
    {
        var harvest = SampleEvents.RunHarvest(new EventSaveData { Version = 1 });
        _game.Mails.IsDown = true;
        foreach (var version in new[] { 2, 3 })
        {
            SampleEvents.Give(EventCurrencyType.Harvest2048Crop, 100);
            Assert.True(harvest.VersionReset(version, harvest.Period));
            SampleEvents.Give(EventCurrencyType.Harvest2048Crop, -100);
            harvest.MailPendingRewards();
        }
        _game.Mails.IsDown = false;
        harvest.MailPendingRewards();
        Assert.Equal(20, _game.Mailed(CurrencyType.Gold_2Hour));
    }

    [Theory]
    [InlineData(0, 30, 40, 60, 50, 15, 0, 60)]
    [InlineData(3, 90, 370, 556, 463, 18, 18, 350)]
    [InlineData(6, 240, 3431, 5146, 4288, 21, 36, 2041)]
    [InlineData(40, 8230, int.MaxValue, int.MaxValue, int.MaxValue, 55, 60, 975_105_159_774)]
    public void Prices_on_the_standalone_board_keep_rising(int level, int unlock, int seed, int bag, int hands, int cap, int percent, long gauge)
    {
        var rules = Harvest2048Config.StandAlone;
        Assert.Equal([unlock, seed, bag, hands, cap, percent], [
            rules.GetUnlockPrice(level), .. Enum.GetValues<Harvest2048UpgradeType>().Select(type => rules.GetUpgradePrice(type, level)),
            rules.GetChargeCap(level), (int)MathF.Round(100 * rules.GetAdvancedTileChance(level))]);
        Assert.Equal(gauge, rules.GaugeRequirement(level));
    }

    [Fact]
    public void The_standalone_boards_gauge_pays_more_gems_each_time()
    {
        var content = SampleEvents.RunHarvest(new EventSaveData
        {
            Version = 1,
            Harvest2048 = new Harvest2048SaveData { Board = HarvestBoardTests.ReadRow("64 64 32 32 0 0", out var mask), UnlockedMask = mask },
        }).GetContent<Harvest2048Content>()!;
        Assert.True(content.TryMove(HarvestDirection.Left, out _, out var rewards));
        Assert.Equal((300, 24, 194), ((int)rewards.Single().Amount, (int)content.GaugeProgress, (int)content.GaugeRequirement));
        Assert.False(content.TryBuyChargeWithGem());
    }

    [Fact]
    public void The_gauge_pays_rice_cakes_each_time_it_fills()
    {
        var record = new EventSaveData
        {
            Harvest2048 = new Harvest2048SaveData
            {
                GaugeProgress = 100, Board = HarvestBoardTests.ReadRow("256 256 0 0 0 0", out var mask), UnlockedMask = mask
            },
        };
        _content.CreateSaveData(record);
        Assert.True(_content.TryMove(HarvestDirection.Left, out _, out var rewards));
        Assert.Equal((300, 12), ((int)rewards.Single().Amount, (int)_content.GaugeProgress));
        Assert.Equal(300, _game.Items.Get(EventCurrencyType.ChuseokSongpyeon));
    }

    [Fact]
    public void Ads_and_gems_bring_more_charges_within_the_days_limits()
    {
        _game.Give(CurrencyType.Gem, 650);
        while (_content.GrantAdCharge() | _content.TryBuyChargeWithGem())
            continue;
        Assert.Equal((20 + 2 * 10 + 3 * 20, 50), ((int)_content.Charges, (int)_game.Items.Get(CurrencyType.Gem)));
        // A new season empties the field and refills its charges, but not the day's extras.
        _content.SpawnTile();
        SampleEvents.Run(version: 2);
        Assert.Equal((20, 0, 0, 0), ((int)_content.Charges, _content.Board.Sum, _content.AdChargeRemaining, _content.GemChargeRemaining));
        _game.Festivals.DailyReset(TimeUtils.GetCurrentTime());
        Assert.Equal((2, 3, 100), (_content.AdChargeRemaining, _content.GemChargeRemaining, _content.GemChargePrice));
    }

    [Fact]
    public void Upgrades_bring_larger_crops_and_faster_charges()
    {
        Assert.All(SowFields(), static crop => Assert.Equal(2, crop));
        SampleEvents.Give(EventCurrencyType.ChuseokHarvestCrop, 1000);
        var crops = _game.Items.Get(EventCurrencyType.ChuseokHarvestCrop);
        for (var level = 0; level < 5; level++)
            Assert.True(_content.TryUpgrade(Harvest2048UpgradeType.AdvancedTile) && _content.TryUpgrade(Harvest2048UpgradeType.ChargeSpeed));
        // Each level costs twice the one before.
        Assert.Equal((10 + 20) * (1 + 2 + 4 + 8 + 16), crops - _game.Items.Get(EventCurrencyType.ChuseokHarvestCrop));
        Assert.Equal([2, 4], SowFields().Distinct().Order());

        SampleEvents.Give(EventCurrencyType.ChuseokHarvestCharge, -(int)_content.Charges);
        EventSession.AdvanceTime(TimeSpan.FromSeconds(3600 * 0.4438));
        _content.OnActiveChanged(true);
        Assert.Equal(1, _content.Charges);

        List<int> SowFields()
        {
            SampleEvents.Give(EventCurrencyType.ChuseokHarvestCharge, 90);
            var crops = new List<int>();
            for (var field = 0; field < 10; field++, _content.Harvest())
            {
                while (_content.Board.HasRoom)
                    crops.Add(_content.Board.Cells[_content.SpawnTile()!.Value]);
            }
            return crops;
        }
    }

    [Fact]
    public void A_larger_bag_fills_up()
    {
        Assert.Equal(_content.ChargeCap, _content.Charges);
        SampleEvents.Give(EventCurrencyType.ChuseokHarvestCrop, 302);
        Assert.True(_content.TryUpgrade(Harvest2048UpgradeType.MaxCharge));
        _game.Timers.UpdateTimers();
        EventSession.AdvanceTime(TimeSpan.FromDays(1));
        _game.Timers.UpdateTimers();
        Assert.Equal(_content.ChargeCap, _content.Charges);
    }

    [Theory]
    [InlineData("3 2097152 4 # 0 0", "0 0 4 # 0 0")]
    [InlineData("-2 1 4096 # 0 0", "0 0 4096 # 0 0")]
    public void Invalid_tiles_in_a_save_are_removed(string row, string expected)
    {
        var cells = HarvestBoardTests.ReadRow(row, out var mask);
        cells[3] = 2;
        _content.CreateSaveData(new EventSaveData { Harvest2048 = new Harvest2048SaveData { Board = cells, UnlockedMask = mask } });
        Assert.Equal(HarvestBoardTests.ReadRow(expected, out _), _content.Board.Cells);
    }

    private int GetQuestProgress(QuestType type) =>
        (int)_game.GetFestivalContent<EventDailyQuestContent>().Quests.Single(quest => quest.Type == type).GetProgress();
}
