using Quorvane.Tests.Economy;

namespace Quorvane.Tests.Progression;

public sealed class RuneTests : IDisposable
{
    private readonly EconomySession _game = new();
    private readonly RuneManager _runes;
    private readonly RuneExcavationManager _digs;

    public RuneTests()
    {
        Main.Instance.Register(_runes = new RuneManager(_game.Items, Main.Instance.Get<StatManager>()));
        Main.Instance.Register(_digs = new RuneExcavationManager(_game.Items, Main.Instance.Get<SaveManager>()));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_first_copy_is_the_rune_and_spares_raise_it()
    {
        _game.Begin();
        var rune = Own(RuneKey.Sword_D, 3);
        Assert.Equal((1, 2), (rune.Level, (int)rune.Amount));
        Assert.Equal(3, _game.Items.ConvertToDisplayItem(new RewardData(ItemType.Rune, nameof(RuneKey.Sword_D), 3, Tier.None, 0))!.Amount);

        rune.SaveData!.Level = 20;
        Assert.True(_runes.LevelUp(rune, useMasterPiece: false));
        Assert.Equal((21, 1), (rune.Level, (int)rune.Amount));
        Assert.False(_runes.LevelUp(rune, useMasterPiece: true), "One copy was enough for a level that needs two.");
        _game.Give(CurrencyType.RuneMasterPiece_D, 1);
        Assert.True(_runes.LevelUp(rune, useMasterPiece: true));
        Assert.Equal((22, 2, 1, 0), (rune.Level, rune.SaveData.use, rune.SaveData.mpUse, (int)_game.Items.Get(CurrencyType.RuneMasterPiece_D)));

        // Spare copies go first.
        rune.Amount = 2;
        _game.Give(CurrencyType.RuneMasterPiece_D, 2);
        Assert.True(_runes.LevelUp(rune, useMasterPiece: true));
        Assert.Equal((0, 2), ((int)rune.Amount, (int)_game.Items.Get(CurrencyType.RuneMasterPiece_D)));

        // Levelling all at once spends no master pieces.
        Assert.Equal((0, 2), (_runes.LevelUpAll(), (int)_game.Items.Get(CurrencyType.RuneMasterPiece_D)));

        rune.Amount = 7;
        Assert.Equal((false, 0), (_runes.Dissolve(rune, 1), (int)_runes.DissolveAll()));
        rune.SaveData.Level = rune.MaxLevel;
        Assert.Equal(7, _runes.DissolveAll());
        Assert.True(_game.Items.Get(CurrencyType.RuneEssence) == 7 && rune is { IsOwned: true, Amount.IsZero: true });
    }

    [Fact]
    public void Upgraded_or_equipped_runes_help_at_once()
    {
        _game.Begin();
        var rune = Own(RuneKey.Fire_D, 3);
        var owned = StatCalculator.GetStat(StatType.Rune_Attack_Mult);
        Assert.True(_runes.LevelUp(rune, useMasterPiece: false) && StatCalculator.GetStat(StatType.Rune_Attack_Mult) > owned);
        owned = StatCalculator.GetStat(StatType.Rune_Attack_Mult);
        Assert.True(_runes.LevelUpAll() > 0 && StatCalculator.GetStat(StatType.Rune_Attack_Mult) > owned);
        Assert.True(_runes.Equip(rune, RuneSlot.Left) && StatCalculator.GetStat(StatType.Fire_AttributeDamage) > 0);
    }

    [Fact]
    public void Great_runes_unlock_slots_and_each_type_can_be_worn_once()
    {
        _game.Begin();
        var (fire, better, firebolt, titan) = (Own(RuneKey.Fire_D), Own(RuneKey.Fire_A), _runes.GetRune(RuneKey.Firebolt)!, _runes.GetRune(RuneKey.Titan)!);
        Assert.Equal(RuneEquipResult.NotOwned, _runes.CanEquip(titan, RuneSlot.Center));
        Assert.Equal(RuneEquipResult.SlotLocked, _runes.CanEquip(fire, RuneSlot.Right));
        Own(RuneKey.Titan);
        Assert.Equal(RuneEquipResult.TierMismatch, _runes.CanEquip(titan, RuneSlot.Left));
        Assert.Equal(RuneEquipResult.TierMismatch, _runes.CanEquip(fire, RuneSlot.Center));

        Assert.True(_runes.Equip(fire, RuneSlot.Left));
        Assert.Empty(_runes.GetEquippable(RuneSlot.Right));
        Assert.Equal(RuneEquipResult.DuplicatedType, _runes.CanEquip(better, RuneSlot.Right));
        Assert.True(_runes.Equip(better, RuneSlot.Left));
        Assert.False(fire.IsEquipped);

        Own(RuneKey.Firebolt);
        Assert.True(_runes.Equip(firebolt, RuneSlot.Right) && _runes.Equip(titan, RuneSlot.Center));
        better.SaveData!.Level = 11;
        using var stats = Main.Instance.Get<StatManager>().CalcStat(_game.Save);
        Assert.Equal([SkillName.Firebolt, SkillName.Titan], stats.RuneSkills);
        Assert.Equal(0.25f, Assert.Single(stats.RuneSkillModifier).GetStat(StatType.Damage_Mult));
        Assert.Equal(0.24f, stats.Rune[StatType.Fire_AttributeDamage].ToFloat(), 0.0001f);
    }

    [Fact]
    public void An_invalid_record_is_corrected()
    {
        _game.Save.PlayData = new PlayData
        {
            Rune = new RuneSaveData
            {
                runeList =
                [
                    new() { Key = RuneKey.Ice_D, Level = 4, EquippedSlot = 1 }, new() { Key = RuneKey.Ice_D, Level = 9 },
                    new() { Key = RuneKey.Wind_D, Level = 1, EquippedSlot = 1 }, new() { Key = RuneKey.Dark_D, Level = 1, EquippedSlot = 2 },
                    new() { Key = RuneKey.SkillAggregation, Level = 1 },
                ],
            },
        };
        _game.Begin();

        Assert.Equal((4, RuneSlot.Left), (_runes.GetRune(RuneKey.Ice_D)!.Level, _runes.GetRune(RuneKey.Ice_D)!.Slot));
        Assert.False(_runes.GetRune(RuneKey.Wind_D)!.IsEquipped || _runes.GetRune(RuneKey.Dark_D)!.IsEquipped);
        Assert.Equal(_runes.GetRuneList().Count, _game.Save.PlayData.Rune.runeList.Count);
    }

    [Fact]
    public void Another_players_slots_are_his_own()
    {
        _game.Begin();
        var runes = new RuneSaveData { runeList = [new() { Key = RuneKey.Titan, Level = 1, EquippedSlot = (int)RuneSlot.Center }] };
        Assert.Empty(HeroLoadouts.Of(new UserStatSourceData { Rune = runes }).RuneSkills);
        runes.CenterSlotUnlocked = true;
        Assert.Equal([SkillName.Titan], HeroLoadouts.Of(new UserStatSourceData { Rune = runes }).RuneSkills);
    }

    [Fact]
    public void A_run_ends_with_the_second_key_and_pays_for_its_tiles()
    {
        _game.Begin();
        Assert.False(_digs.StartExcavation(1));
        _game.Give(CurrencyType.RunePickaxe, 4);
        Assert.False(_digs.StartExcavation(5));
        _game.Give(CurrencyType.RunePickaxe, 8);
        Assert.False(_digs.StartExcavation(2));
        for (var run = 0; run < 2; run++)
        {
            Assert.True(_digs.StartExcavation(5));
            Assert.False(_digs.StartExcavation(5));
            var (doublers, rewards) = (0, (List<ItemBase>?)null);
            for (var cell = 0; rewards is null; cell++)
            {
                var opened = _digs.TryOpenTile(cell)!.Value;
                Assert.Null(_digs.TryOpenTile(cell));
                doublers += opened.Tile is RuneExcavationTileType.AmountX2 ? 1 : 0;
                rewards = opened.Rewards;
            }
            Assert.Equal(10 * (doublers < 2 ? 1 : doublers < 4 ? 2 : 4), rewards.Sum(rune => (int)rune.Amount));
            Assert.False(_digs.HasActiveBoard);
        }
        Assert.Equal((10, 1, 2), (_digs.ExcavationCount, _digs.LevelIndex, (int)_game.Items.Get(CurrencyType.RunePickaxe)));
        Assert.Equal(3, Assert.Single(_digs.ClaimNextLevelReward()).Amount);
        Assert.Empty(_digs.ClaimNextLevelReward());
        Assert.Equal((3, 10), (_digs.NextRewardLevel, _digs.PointToNextReward));

        // Late claims still pay every reward in order.
        _game.Save.PlayData!.RuneExcavation!.ExcavationCount = 45;
        Assert.Equal([5, 3], new[] { _digs.ClaimNextLevelReward(), _digs.ClaimNextLevelReward() }.Select(static reward => (int)reward.Single().Amount));
    }

    [Fact]
    public void The_highest_level_pays_coins_for_each_pickaxe()
    {
        _game.Begin();
        (_game.Save.PlayData!.RuneExcavation!.ExcavationCount, _game.Save.PlayData.RuneExcavation.ClaimedRewardLevel) = (500, 9);
        _digs.CheckBadge();
        Assert.True(_digs.OnIsBadge.CurrentValue);
        _digs.ClaimNextLevelReward();
        Assert.False(_digs.OnIsBadge.CurrentValue);

        _game.Give(CurrencyType.RunePickaxe, 5);
        _digs.StartExcavation(5);
        Assert.True(_digs.OnIsBadge.CurrentValue, "A paid run shows no badge.");
        for (var cell = 0; _digs.HasActiveBoard; cell++)
            _digs.TryOpenTile(cell);
        Assert.Equal(25, _game.Items.Get(CurrencyType.RuneShopCoin));
    }

    [Theory]
    [InlineData(0, 4, 1)]
    [InlineData(2, 1, 1)]
    [InlineData(2, 3, 3)]
    [InlineData(2, 4, 4.2)]
    public void Pairs_of_arrows_make_better_runes_likelier(int tier, int arrows, float factor) =>
        Assert.Equal(factor, RuneExcavationBalance.GetTierUpWeightMultiplier(tier, arrows), 0.001f);

    [Fact]
    public void Arrows_that_were_opened_count()
    {
        _game.Begin();
        _game.Give(CurrencyType.RunePickaxe, 500);
        var record = _game.Save.PlayData!.RuneExcavation!;
        var better = 0;
        for (var run = 0; run < 100; run++)
        {
            record.ExcavationCount = 0;
            _digs.StartExcavation(5);
            record.SetSequence([.. Enumerable.Repeat(RuneExcavationTileType.TierUp, 4), .. Enumerable.Repeat(RuneExcavationTileType.Key, 5)]);
            for (var cell = 0; _digs.HasActiveBoard; cell++)
                better += _digs.TryOpenTile(cell)!.Value.Rewards?.Where(static rune => rune.Tier is Tier.C).Sum(static rune => (int)rune.Amount) ?? 0;
        }
        // Odds: 48/128 instead of 20/100.
        Assert.InRange(better, 300, 450);
    }

    [Fact]
    public void Chances_of_runes_add_up_to_a_whole() => Assert.All(Enumerable.Range(0, RuneExcavationBalance.MaxLevel), level =>
        Assert.Equal(1, PopupRuneChanceInfo.ChancesAt(level, _runes).Where(static entry => entry.Item is RuneItem).Sum(static entry => entry.Chance), 0.0001f));

    [Fact]
    public void Essence_becomes_master_pieces_one_by_one()
    {
        _game.Begin();
        _game.Give(CurrencyType.RuneEssence, 350);
        Assert.True(_runes.CraftMasterPiece(Tier.B, 3));
        Assert.False(_runes.CraftMasterPiece(Tier.B, 1));
        Assert.Equal((50, 3), ((int)_game.Items.Get(CurrencyType.RuneEssence), (int)_game.Items.Get(CurrencyType.RuneMasterPiece_B)));
    }

    [Fact]
    public void Every_sequence_has_its_keys_and_not_too_much_else() => Assert.All(Enumerable.Range(0, 300), static _ =>
    {
        var tiles = RuneExcavationManager.GenerateSequence().CountBy(tile => tile).ToDictionary();
        Assert.True(tiles[RuneExcavationTileType.Key] >= 2 && tiles.Values.Sum() == 9);
        Assert.True(tiles.GetValueOrDefault(RuneExcavationTileType.AmountX2) <= 4 && tiles.GetValueOrDefault(RuneExcavationTileType.TierUp) <= 4);
    });

    private RuneItem Own(RuneKey key, int copies = 1)
    {
        _game.Items.Add(new RewardData(ItemType.Rune, key.ToString(), copies, Tier.None, 0),
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        return _runes.GetRune(key)!;
    }
}
