using Quorvane.Tests.Economy;
using Quorvane.Tests.Skills.Catalogue;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class SpiritStoneManagerTests
{
    [Fact]
    public void The_first_stones_fill_the_first_slots_and_each_waits_for_a_decision()
    {
        using var game = Start(out var stones);
        game.Give(CurrencyType.EquipStone, 35);

        foreach (var element in new[] { SkillAttribute.Fire, SkillAttribute.Ice, SkillAttribute.Lightning })
        {
            var stone = stones.Craft(showNotice: true)!;
            Assert.Equal((element, Tier.D, 5, 4), (stone.EquipSlotType, stone.Tier, stone.Level, stone.OptionStats.Count));
            Assert.Same(stone, stones.PendingStone);
            Assert.True(stones.OnIsBadge.CurrentValue);
            Assert.Null(stones.Craft(showNotice: true));
            Assert.Null(stones.Equip(stone));
            Assert.Null(stones.PendingStone);
        }

        Assert.False(stones.OnIsBadge.CurrentValue);
        Assert.Equal(3, game.Quests.Counted.Count(static quest => quest.Type is QuestType.MakeEquipStone));
        Assert.Equal([10, 10, 10],
            game.Quests.Counted.Where(static quest => quest.Type is QuestType.RushCreateSpriteStone).Select(static quest => (int)quest.Progress));
        Assert.Equal(3 * 5 + 2, StatCalculator.GetStat(StatType.Attack).ToDouble());
        Assert.Null(stones.Craft(showNotice: true));
        Assert.Equal(CurrencyType.EquipStone, game.ShownNotices.All[^1]);
        Assert.Equal(5, game.Items.Get(CurrencyType.EquipStone));
    }

    [Fact]
    public void A_replaced_stone_waits_until_it_is_sold_once()
    {
        using var game = Start(out var stones);
        var old = Put(stones, SkillAttribute.Dark, Tier.S, 50);
        stones.Equip(old);
        var better = Put(stones, SkillAttribute.Dark, Tier.SS, 60, isNew: true);
        Assert.True(stones.GetPower(better) > 0);

        Assert.Same(old, stones.Equip(better));
        Assert.Same(old, stones.PendingStone);
        Assert.Equal(0, stones.GetPower(better));
        Assert.Equal((10, 0), (stones.Dismantle(old), stones.Dismantle(old)));

        Assert.Null(stones.PendingStone);
        Assert.Equal(10, game.Items.Get(CurrencyType.EquipStone));
        Assert.Same(better, stones.GetEquippedStone(SkillAttribute.Dark));
        Assert.Equal(20, stones.Dismantle(better));
        Assert.Null(stones.GetEquippedStone(SkillAttribute.Dark));
        Assert.Empty(game.Save.ItemData!.SpiritStone!.Stones);
    }

    [Theory]
    [InlineData(SkillName.ES_FireSpeed, SkillName.ES_FireSpeed, "0.06")]
    [InlineData(SkillName.ES_FireSpeed, SkillName.ES_FireIncrease, "0.2 -0.21")]
    [InlineData(null, SkillName.ES_FireIncrease, "-0.21")]
    [InlineData(SkillName.ES_FireSpeed, null, "0.2")]
    public void A_comparison_lists_the_new_skill_and_the_one_it_replaces(SkillName? own, SkillName? worn, string changes)
    {
        using var game = Start(out var stones);
        var old = Put(stones, SkillAttribute.Fire, Tier.SS, 50);
        old.SaveData.UniqueStat = worn is { } lost ? new() { Skill = lost, Value = 70 } : null;
        stones.Equip(old);
        var stone = Put(stones, SkillAttribute.Fire, Tier.SS, 50);
        stone.SaveData.UniqueStat = own is { } gained ? new() { Skill = gained, Value = 100 } : null;

        Main.Instance.Register(Trial.GameSkills);
        var skills = new StoneComparison(stones, Trial.GameSkills, stone).Skills;

        Assert.Equal(changes, string.Join(' ', skills.Select(static skill => $"{skill.Change:0.##}")));
    }

    [Fact]
    public void A_comparison_ignores_differences_too_small_to_show()
    {
        using var game = Start(out var stones);
        var (worn, other) = (Put(stones, SkillAttribute.Fire, Tier.D, 5, more: StatType.Evasion),
            Put(stones, SkillAttribute.Fire, Tier.D, 5, more: StatType.Evasion));
        worn.SaveData.Stats[^1].Value--;
        worn.SaveData.Stats[^2].Value = 70;
        stones.Equip(stones.Stats.CreateItem(worn.SaveData));

        var changed = new StoneComparison(stones, new SkillManager(), other).Lines.Where(static line => line.Change != 0);
        Assert.Equal(StatType.Penetration, Assert.Single(changed).Stat);
    }

    [Fact]
    public void A_stone_from_the_bag_leaves_the_bench_free()
    {
        using var game = Start(out var stones);
        game.Give(CurrencyType.EquipStone, 10);
        var worn = Put(stones, SkillAttribute.Dark, Tier.S, 50);
        stones.Equip(worn);

        Assert.Same(worn, stones.Equip(Put(stones, SkillAttribute.Dark, Tier.SS, 60)));
        Assert.Contains(worn, stones.Inventory);
        Assert.NotNull(stones.Craft(showNotice: false));
    }

    [Fact]
    public void Of_two_saved_stones_in_one_slot_the_later_one_stays()
    {
        var workshop = new SpiritStoneWorkshopSave
        {
            Stones =
            {
                [4] = new SpiritStoneSave(4) { Equipped = true, IsInventory = true },
                [5] = new SpiritStoneSave(5) { Equipped = true },
                [6] = new SpiritStoneSave(6),
            },
        };
        using var game = Start(out var stones, new SaveData { ItemData = new ItemData { SpiritStone = workshop } });

        Assert.Equal(["4", "5"], stones.Inventory.Select(stone => stone.Key));
        Assert.Equal("5", stones.GetEquippedStone(SkillAttribute.Fire)!.Key);
        Assert.Equal("6", stones.PendingStone!.Key);
        Assert.False(workshop.Stones[4].Equipped);
    }

    [Fact]
    public void The_workshop_makes_better_stones_of_open_elements_with_every_level()
    {
        using var game = Start(out var stones);
        game.Save.ItemData!.SpiritStone!.Total = 3;
        game.Give(CurrencyType.EquipStone, 10_000);

        for (var i = 0; i < 825; i++)
        {
            var stone = stones.Craft(showNotice: false)!;
            Assert.True(i > 0 || stone.Level < 5, "The fourth stone is preset like the first three.");
            stones.Dismantle(stone);
        }

        Assert.Equal(6, stones.Workshop.Level);
        Assert.Equal(0, stones.Workshop.Exp);
        Assert.Equal(1_000, stones.Workshop.GoalExp);
        Assert.InRange(game.Items.Get(CurrencyType.EquipStone), 1_750 + 825, 1_750 + 1_100);
        Assert.Equal([2, 3, 4, 5, 6],
            game.Quests.Counted.Where(static quest => quest.Type is QuestType.WorkshopLevel).Select(static quest => (int)quest.Progress));
        Assert.True(stones.CheckSlotLock(SkillAttribute.Wind));
        Main.Instance.Get<StageManager>().Record!.Chapter = 4;
        Assert.False(stones.CheckSlotLock(SkillAttribute.Wind));
    }

    [Theory]
    [InlineData(1, new[] { 1d, 0, 0, 0, 0, 0, 0 })]
    [InlineData(10, new[] { 0.8598, 0.09, 0.0387, 0.0102, 0.00125, 0, 0 })]
    [InlineData(70, new[] { 0.2498, 0.29, 0.21, 0.14, 0.08, 0.03, 0.0002 })]
    public void Tiers_have_their_chances(int level, double[] chances)
    {
        foreach (var (expected, chance) in chances.Zip(SpiritStoneOdds.GetTierChart(level)))
            Assert.Equal(expected, chance, 0.0001);
    }

    [Theory]
    [InlineData(Tier.S, StatType.Attack, 16, false)]
    [InlineData(Tier.SS, StatType.Attack, 48, true)]
    [InlineData(Tier.SSS, StatType.Attack, 62.4, true)]
    [InlineData(Tier.SSS, StatType.CritChance, 6, true)]
    public void Great_stones_carry_more_and_lend_a_skill(Tier tier, StatType stat, float timesThoseOfD, bool lendsSkill)
    {
        using var game = Start(out var stones);
        Assert.Equal(timesThoseOfD,
            (stones.Stats.GetEquipStoneMaxStat(40, tier, stat) / stones.Stats.GetEquipStoneMaxStat(40, Tier.D, stat)).ToDouble(), 0.001);
        Assert.Equal(lendsSkill, SpiritStoneStats.GenerateGemUniqueStat(SkillAttribute.Fire, tier) is not null);
    }

    [Fact]
    public void The_better_a_stone_the_more_options_it_has()
    {
        using var game = Start(out var stones);
        Assert.Equal([4, 4, 4, 5, 6, 6, 6],
            Enum.GetValues<Tier>().Where(static tier => tier is >= Tier.D and <= Tier.SSS).Select(tier => stones.Stats.GenerateGemStat(tier).Count));
    }

    [Theory]
    [InlineData(1, 1, 4)]
    [InlineData(10, 22, 49)]
    [InlineData(30, 99, 149)]
    public void Stone_levels_rise_with_the_workshop_level(int workshop, int lowest, int highest)
    {
        using var game = new EconomySession();
        var levels = Enumerable.Range(0, 2000).Select(_ => SpiritStoneOdds.DrawLevel(workshop)).ToList();
        Assert.Equal((lowest, highest), (levels.Min(), levels.Max()));
    }

    [Theory]
    [InlineData(5, 500)]
    [InlineData(6, 1_000)]
    [InlineData(49, 22_500)]
    [InlineData(51, 25_300)]
    [InlineData(69, 140_700)]
    public void Levels_of_the_workshop_have_their_goals(int level, int goal) => Assert.Equal(goal, WorkshopManager.GetGoalExp(level));

    [Fact]
    public void Automatic_crafting_keeps_what_was_asked_for()
    {
        using var game = Start(out var stones);
        var equipped = Put(stones, SkillAttribute.Fire, Tier.A, 50);
        var filter = SpiritStoneAutoCreateFilter.From(
            new SettingAutoStone { tier = Tier.C, option1 = 2, option2 = 1, sellLowPower = true }, stones.Stats.AdditionalOptions);
        var wanted = Put(stones, SkillAttribute.Fire, Tier.B, 90, more: [StatType.CritChance, StatType.CritDamage]);

        Assert.True(filter.Keeps(Put(stones, SkillAttribute.Fire, Tier.D, 1), null, stones.GetPower));
        Assert.True(filter.Keeps(wanted, equipped, _ => 1));
        Assert.False(filter.Keeps(wanted, equipped, _ => 0));
        Assert.All([StatType.CritChance, StatType.CritDamage], alone =>
            Assert.False(filter.Keeps(Put(stones, SkillAttribute.Fire, Tier.B, 90, more: alone), equipped, _ => 1)));
        Assert.False(filter.Keeps(Put(stones, SkillAttribute.Fire, Tier.C, 90, more: [StatType.CritChance, StatType.CritDamage]), equipped, _ => 1));
        Assert.Equal([1, 2, 14], new[] { 9, 10, 70 }.Select(SpiritStoneAutoCreateFilter.GetAutoCreateBatchCount));
        Assert.Equal([2, 1, 2], new[] { 0, 1, 5 }.Select(chosen => SpiritStoneAutoCreateFilter.GetSelectedAutoCreateBatchCount(12, chosen)));
    }

    private static SpiritStoneItem Put(SpiritStoneManager stones, SkillAttribute element, Tier tier, int level, bool isNew = false, params StatType[] more)
    {
        var record = new SpiritStoneSave(100 + stones.Inventory.Count + stones.TempStones.Count)
        {
            SkillAttribute = element,
            Tier = tier,
            Level = level,
            IsInventory = !isNew,
            Stats = [.. stones.Stats.GetFirstStats(), .. more.Select(stat => new SpiritStoneStatSave { Type = stat, Value = 100 })],
        };
        return (SpiritStoneItem)stones.Add(stones.Stats.CreateItem(record))[0];
    }

    private static EconomySession Start(out SpiritStoneManager stones, SaveData? save = null)
    {
        var game = new EconomySession(save);
        var quests = Main.Instance.Get<QuestManager>();
        var stages = Injector.Create<StageManager>();
        Main.Instance.Register(stages);
        stones = new SpiritStoneManager(game.Items, quests, stages, Main.Instance.Get<SaveManager>(), Main.Instance.Get<StatManager>());
        Main.Instance.Register(stones);
        return game.Begin();
    }
}
