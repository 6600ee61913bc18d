namespace Quorvane.Tests.Registry;

public sealed class RecordTests : IDisposable
{
    private readonly Session _session = new(new World());

    public void Dispose() => _session.Dispose();

    [Theory]
    [InlineData(3, 5, false, false, 0, 5, 0)]
    [InlineData(-1, 5, false, false, -1, 5, 0)]
    [InlineData(3, 1, false, true, 3, 1, 0)]
    [InlineData(3, 1, true, false, 3, 0, 1)]
    public void A_purchase_counts_against_the_limit_unless_restored_or_by_advertisement(
        int remain, int amount, bool isAd, bool isRestore, int left, int total, int adTotal)
    {
        var product = new ShopSaveData("zv_gem_0", remain);

        product.Buy("zv_gem_0", amount, isAd, isRestore);

        Assert.Equal((left, total, total, adTotal), (product.Remain, product.Total, product.BuyCount, product.AdTotal));
    }

    [Fact]
    public void Refunds_are_no_real_gain()
    {
        var item = new LogItem();
        item.Get(100, ItemTrace.StageClear);
        item.DailyReset();
        item.Get(40, ItemTrace.EquipmentReset);
        item.Get(5, ItemTrace.MasteryReset);

        Assert.Equal((145, 100), (item.all.get, item.all.RealGet));
        Assert.Equal((45, 0), (item.day!.get, item.day.RealGet));
    }

    [Fact]
    public void Each_save_holds_what_was_got_and_used_since_the_last_one()
    {
        var (save, log) = (new SaveData(), new LogItem());
        save.CurrencyData.Log[ItemType.Currency] = new() { ["Gold"] = log };

        log.Get(100, ItemTrace.StageClear);
        Assert.Equal((100, 0, 100), Written());
        log.Get(5, ItemTrace.StageClear);
        Assert.Equal((105, 0, 105), Written());
        log.Use(40, ItemTrace.Buy);
        Assert.Equal((105, 40, 105), Written());
        log.DailyReset();
        Assert.Equal((105, 40, null), Written());

        (BigInteger Got, BigInteger Used, BigInteger? Today) Written()
        {
            var read = DataConvertManager.JsonToObject<SaveData>(SaveText.SerializeToString(save))!.CurrencyData.Log[ItemType.Currency]["Gold"];
            return (read.all.get, read.all.use, read.day?.get);
        }
    }

    [Fact]
    public void Equipment_is_written_as_it_is_now()
    {
        var (save, piece) = (new SaveData { ItemData = { Equip = new() } }, new EquipmentSave { Id = 1, Key = EquipmentKey.Sword_Superior_1, Amount = 1 });
        var pieces = save.ItemData.Equip.Equipments;
        pieces.Add(piece);

        Assert.Equal([(1, 1, false, false, 0)], Written());
        piece.Level = 12;
        Assert.Equal([(1, 12, false, false, 0)], Written());
        piece.Ascension = 3;
        Assert.Equal([(1, 12, false, false, 3)], Written());
        piece.IsEquipped = true;
        Assert.Equal([(1, 12, true, false, 3)], Written());
        piece.IsLocked = true;
        Assert.Equal([(1, 12, true, true, 3)], Written());
        pieces.Add(new EquipmentSave(piece) { Id = 2, Level = 5 });
        pieces.Remove(piece);
        Assert.Equal([(2, 5, true, false, 3)], Written());

        IEnumerable<(long, int, bool, bool, int)> Written() =>
            DataConvertManager.JsonToObject<SaveData>(SaveText.SerializeToString(save))!.ItemData.Equip!.Equipments
                .Select(read => (read.Id, read.Level, read.IsEquipped, read.IsLocked, read.Ascension));
    }

    [Fact]
    public void Portrait_parts_are_checked_and_travel_as_one_number()
    {
        var portrait = new PortraitSaveData();

        Assert.True(portrait.SetUse(PortraitType.PortraitImage, 12));
        Assert.True(portrait.SetUse(PortraitType.PortraitBackground, 3));
        Assert.True(portrait.SetUse(PortraitType.PortraitFrame, 7));
        Assert.False(portrait.SetUse(PortraitType.PortraitFrame, 1000));
        Assert.False(portrait.SetUse(PortraitType.None, 3));
        Assert.Equal(12_003_007, portrait.GetPortraitCode());
        Assert.Equal([true, false], [portrait.Unlock(PortraitType.PortraitFrame, 4), portrait.Unlock(PortraitType.PortraitFrame, 4)]);
    }

    [Fact]
    public void Others_see_only_the_runes_that_are_worn()
    {
        var runes = new RuneSaveData { runeList = [new() { Level = 2 }, new() { Level = 5, EquippedSlot = 1 }] };

        Assert.Equal([5], new UserStatSourceData { Rune = runes }.ToSimpleData().Runes!.Select(rune => rune.Level));
    }

    [Fact]
    public void A_stone_keeps_its_worth_in_every_form()
    {
        var stone = new EquipStoneSave
        {
            Id = 3,
            EquipSlotType = EquipmentSlotType.Ring,
            Stats = { new() { Type = StatType.Hp, Value = 1234 } },
            UniqueStat = new() { Skill = SkillName.Meteor, Value = 150 },
        }.ToSpriteStoneSave();
        var seenByOthers = new SpiritStoneSave(stone.ToSimpleData());

        Assert.Equal((3, SkillAttribute.Light), (stone.Id, stone.SkillAttribute));
        Assert.Equal(12.34f, seenByOthers.Stats[0].GetStat());
        Assert.Equal(1.2f, seenByOthers.UniqueStat!.GetStat(10, Tier.S));
        Assert.NotSame(stone.Stats[0], seenByOthers.Stats[0]);
    }

    [Fact]
    public void A_levels_list_grows_to_the_stat_that_is_raised()
    {
        var upgrades = new UpgradeSaveData();
        upgrades.SetStatLevel(2, 1);

        Assert.Equal([0, 0, 1], upgrades.Levels);
        Assert.Equal((0, 1), (upgrades.GetStatLevel(9), upgrades.GetTotalStatLevel()));
    }
}
