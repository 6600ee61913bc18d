using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class EquipmentManagerTests
{
    [Fact]
    public void A_new_player_wears_a_sword()
    {
        using var game = Start(out var equipment);

        var sword = equipment.GetSlotEquipment(EquipmentSlotType.Weapon)!;
        Assert.Equal((EquipmentKey.Sword_Normal_0, Tier.D, 1L), (sword.EquipmentKey, sword.Tier, sword.Id));
        Assert.Equal(2, game.Items.Get(CurrencyType.UpgradeStone));
        Assert.Equal(SkillName.Sword, HeroLoadouts.OfPlayer().Weapon);
        StatCalculator.CalcPlayerStat(isShowChange: false);
        Assert.Equal(2 + 7 * 1.1, StatCalculator.GetStat(StatType.Attack).ToDouble(), 0.001);
    }

    [Fact]
    public void An_empty_slot_and_a_possible_merge_show_a_badge()
    {
        using var game = Start(out var equipment);
        game.Take(CurrencyType.UpgradeStone, 2);
        Assert.False(equipment.OnIsBadge.CurrentValue);
        var ring = Give(equipment, EquipmentKey.Ring_Normal_0, Tier.D);
        Assert.True(equipment.OnIsBadge.CurrentValue);
        equipment.Equip(ring);
        Assert.False(equipment.OnIsBadge.CurrentValue);
        for (var sword = 0; sword < 3; sword++)
            Give(equipment, EquipmentKey.Sword_Normal_0, Tier.D);
        Assert.True(equipment.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void Stats_grow_with_tier_level_ascension_and_the_full_set()
    {
        using var game = Start(out var equipment);
        var piece = Give(equipment, EquipmentKey.Sword_Superior_0, Tier.A, 1);
        var plain = piece.CalculateStats()[StatType.Attack].ToDouble();
        Assert.True(piece.CalculateStats()[StatType.Penetration]
            > equipment.GenerateEquipment(EquipmentKey.Sword_Superior_0, Tier.A, 0)!.CalculateStats()[StatType.Penetration]);
        (piece.SaveData.Level, piece.SaveData.Ascension) = (20, 1);

        // Base 9, times 3 for tier A, grade 1. Levels add 1.5 times as much as for normal gear, ascensions 3 times.
        Assert.Equal(27 * (1 + 1.5 * 0.1), plain, 0.001);
        Assert.Equal(27 * (1 + 15 * 0.1 + 18 * 0.25), piece.CalculateStats()[StatType.Attack].ToDouble(), 0.001);
        Assert.Equal(27 * 7 * 1.1 * 1.5, piece.CalculateStats(resonanceLevel: 20, typeMult: 0.5f)[StatType.Attack].ToDouble(), 0.001);
        Assert.Equal([false, true], new[] { Tier.D, Tier.C }.Select(tier =>
            equipment.GenerateEquipment(EquipmentKey.Sword_Normal_0, tier, 0)!.CalculateStats().ContainsKey(StatType.Sword_Damage_Mult)));
        Assert.Contains(new LoadoutSkill(SkillName.EQ_Bleed, Tier: Tier.A), SkillsWith(piece));
        Assert.DoesNotContain(SkillsWith(piece), skill => skill.Skill is SkillName.EQ_Bleed_TakenDamageUp);

        List<LoadoutSkill> SkillsWith(EquipmentItem worn)
        {
            equipment.Equip(worn);
            return [.. HeroLoadouts.OfPlayer().EquipmentSkills];
        }
    }

    [Fact]
    public void The_lowest_piece_of_a_full_set_strengthens_all()
    {
        using var game = Start(out var equipment);
        foreach (var type in new[]
            { EquipmentType.Sword, EquipmentType.Armor, EquipmentType.Helmet, EquipmentType.Gloves, EquipmentType.Ring, EquipmentType.Amulet })
        {
            var piece = Give(equipment, EquipmentManager.GetSummonPoolKeys(type, isSuperior: false).First(), Tier.D);
            piece.SaveData.Level = type is EquipmentType.Ring ? 4 : 9;
            equipment.Equip(piece);
        }

        using var stats = Main.Instance.Get<StatManager>().CalcStat();
        Assert.Equal(4, equipment.GetEquippedResonanceLevel());
        Assert.Equal(equipment.Equipped.Sum(static piece => piece!.CalculateStats(resonanceLevel: 4).GetValueOrDefault(StatType.Attack).ToDouble()),
            stats.Equipments[StatType.Attack].ToDouble(), 0.001);
    }

    [Fact]
    public void Levels_cost_stones_up_to_the_cap_and_a_reset_refunds_them()
    {
        using var game = Start(out var equipment);
        var sword = equipment.GetSlotEquipment(EquipmentSlotType.Weapon)!;
        game.Give(CurrencyType.UpgradeStone, 17);

        Assert.Equal((3, (BigInteger)12), equipment.GetLevelUpAllPrice(sword, sword.MaxLevel));
        Assert.True(equipment.LevelUp(sword, 100));
        Assert.Equal((4, 7), (sword.Level, (int)game.Items.Get(CurrencyType.UpgradeStone)));
        Assert.Contains((QuestType.EquipmentLevelUp, (int)EquipmentSlotType.Weapon, 3), game.Quests.Counted);
        Assert.Contains((QuestType.EquippedEquipTotalUpgrade, -1, 4), game.Quests.Counted);
        Assert.False(equipment.LevelUp(sword, 1, showNotice: true));
        game.Give(CurrencyType.UpgradeStone, 1_000);
        game.Give(CurrencyType.EquipmentRecipe, 15);
        equipment.LevelUp(sword, 100);
        Assert.Equal(10, sword.Level);
        Assert.True(equipment.Ascend(sword));
        equipment.LevelUp(sword, 2);
        Assert.Equal((12, 1), (sword.Level, sword.Ascension));
        Assert.Equal(2 + sword.CalculateStats()[StatType.Attack].ToDouble(), StatCalculator.GetStat(StatType.Attack).ToDouble(), 0.001);

        equipment.InitLevel(sword);
        Assert.Equal((1, 0), (sword.Level, sword.Ascension));
        Assert.Equal(2 + 7 * 1.1, StatCalculator.GetStat(StatType.Attack).ToDouble(), 0.001);
        Assert.Equal((1_019, 15), ((int)game.Items.Get(CurrencyType.UpgradeStone), (int)game.Items.Get(CurrencyType.EquipmentRecipe)));
    }

    [Fact]
    public void Equal_pieces_merge_into_the_next_tier_and_the_worn_one_stays_worn()
    {
        using var game = Start(out var equipment);
        var sword = equipment.GetSlotEquipment(EquipmentSlotType.Weapon)!;
        sword.SaveData.Level = 5;
        var others = Enumerable.Range(0, 3).Select(_ => Give(equipment, EquipmentKey.Sword_Normal_0, Tier.D)).ToList();
        Assert.True(equipment.CanMerge(sword));
        Assert.True(equipment.IsBadgeMerge.CurrentValue);

        Assert.Null(equipment.Merge(sword, [others[0], others[1]]));
        Assert.Null(equipment.Merge(sword, [others[0], others[1], others[1]]));
        Assert.Null(equipment.Merge(sword, [others[0], others[1], sword]));
        equipment.LockItem(others[2], true);
        Assert.Null(equipment.Merge(sword, others));
        equipment.LockItem(others[2], false);
        others[0].SaveData.Level = 4;

        var merged = equipment.Merge(sword, others)!.Value.Merged;
        Assert.Equal(2 + 12, game.Items.Get(CurrencyType.UpgradeStone));
        Assert.Equal((Tier.C, 0, 5, true), (merged.Tier, merged.Grade, merged.Level, merged.IsEquipped));
        Assert.Same(merged, Assert.Single(equipment.Inventory));
        Assert.Same(merged.SaveData, Assert.Single(game.Save.ItemData!.Equip!.Equipments));
    }

    [Fact]
    public void Merging_all_skips_locked_pieces()
    {
        using var game = Start(out var equipment);
        var rings = Enumerable.Range(0, 8).Select(_ => Give(equipment, EquipmentKey.Ring_Normal_0, Tier.D)).ToList();
        equipment.LockItem(rings[0], true);
        Assert.Single(equipment.MergeAll());
        Assert.Equal([Tier.D, Tier.D, Tier.D, Tier.D, Tier.C],
            equipment.Inventory.Where(static piece => piece.EquipmentKey == EquipmentKey.Ring_Normal_0).Select(static piece => piece.Tier).Order());
        Assert.Contains(rings[0], equipment.Inventory);
    }

    [Fact]
    public void A_merge_cant_use_more_generic_ingredients_than_the_player_has()
    {
        using var game = Start(out var equipment);
        var ring = Give(equipment, EquipmentKey.Ring_Superior_2, Tier.A, 1);
        game.Items.Add(EquipmentManager.GeneratePromotion(EquipmentKey.RingPromotion, Tier.A, 1), default, default, default);
        var stack = equipment.GetPromotion(EquipmentSlotType.Ring, Tier.A)!;

        Assert.Null(equipment.Merge(ring, [stack, stack]));
        game.Items.Add(EquipmentManager.GeneratePromotion(EquipmentKey.RingPromotion, Tier.A, 2), default, default, default);
        Assert.True(equipment.CanMerge(ring));
        equipment.Equip(ring);
        var merged = equipment.Merge(ring, [stack, stack])!.Value.Merged;
        Assert.Equal((Tier.A, 2, true), (merged.Tier, merged.Grade, merged.IsEquipped));
        Assert.Equal(1, stack.Amount);

        // The next tier takes pieces of its own grade.
        var full = equipment.Inventory[^1];
        Assert.Equal((true, false, true), (full.IsTierPromotion, Suits(0), Suits(2)));
        Assert.False(equipment.CheckMerge(full, stack));

        bool Suits(int grade) => equipment.CheckMerge(full, Give(equipment, EquipmentKey.Ring_Superior_2, Tier.A, grade));
    }

    [Fact]
    public void Equipped_pieces_are_never_merged_away()
    {
        using var game = Start(out var equipment);
        var (worn, free) = (Give(equipment, EquipmentKey.Ring_Superior_2, Tier.A), Give(equipment, EquipmentKey.Ring_Superior_2, Tier.A));
        Assert.Contains((QuestType.GetSRing, (int)Tier.A, 1), game.Quests.Counted);
        Assert.True(equipment.CanMerge(free));

        equipment.Equip(worn);

        Assert.Equal((true, false, true), (equipment.CanMerge(worn), equipment.CanMerge(free), equipment.IsBadgeMerge.CurrentValue));
    }

    /// <summary>Good pieces count for a quest, which a new kind may lack.</summary>
    [Fact]
    public void A_good_piece_of_any_kind_can_be_found()
    {
        using var game = Start(out var equipment);
        Assert.All(EquipmentKeyHelper.CachedAllTypes, key => Give(equipment, key, Tier.A));
    }

    [Fact]
    public void A_tier_reset_refunds_everything_spent_on_the_piece()
    {
        using var game = Start(out var equipment);
        var bow = Give(equipment, EquipmentKey.Bow_Normal_1, Tier.SS, 1);
        equipment.Equip(bow);
        Assert.Empty(equipment.ResetTier(bow));
        game.Give(CurrencyType.EquipmentResetHammer, 1);
        bow.SaveData.Level = 4;

        equipment.ResetTier(bow);

        Assert.Equal(9, equipment.Inventory.Count(piece => piece is { EquipmentKey: EquipmentKey.Bow_Normal_1, Tier: Tier.A, Grade: 0 }));
        Assert.Equal(2 + 12, game.Items.Get(CurrencyType.UpgradeStone));
        Assert.Equal([27, 9, 1], new[] { Tier.A, Tier.S, Tier.SS }.Select(tier => (int)equipment.GetPromotion(EquipmentSlotType.Weapon, tier)!.Amount));
        Assert.Equal(EquipmentKey.Bow_Normal_1, equipment.GetSlotEquipment(EquipmentSlotType.Weapon)!.EquipmentKey);
        Assert.False(game.Save.PlayDataExt!.Codex!.Progress.ContainsKey("BowChronicle2"));
    }

    [Fact]
    public void A_grade_reset_refunds_the_cost_of_grades_and_levels()
    {
        using var game = Start(out var equipment);
        var ring = Give(equipment, EquipmentKey.Ring_Superior_2, Tier.A, 2);
        equipment.Equip(ring);
        equipment.LockItem(ring, true);
        ring.SaveData.Level = 4;

        equipment.DownGrade(ring);

        var worn = equipment.GetSlotEquipment(EquipmentSlotType.Ring)!;
        Assert.Equal((Tier.A, 0, 1, true), (worn.Tier, worn.Grade, worn.Level, worn.IsLocked));
        Assert.Equal((3, 2 + 12), ((int)equipment.GetPromotion(EquipmentSlotType.Ring, Tier.A)!.Amount, (int)game.Items.Get(CurrencyType.UpgradeStone)));
        Assert.DoesNotContain(ring, equipment.Inventory);
    }

    /// <summary>Resets are free, and ten merges pay recipes.</summary>
    [Fact]
    public void Repeating_an_undone_merge_counts_for_no_quest()
    {
        using var game = Start(out var equipment);
        var ring = Give(equipment, EquipmentKey.Ring_Superior_2, Tier.A);
        game.Items.Add(EquipmentManager.GeneratePromotion(EquipmentKey.RingPromotion, Tier.A, 3), default, default, default);
        for (var round = 0; round < 3; round++)
        {
            Merge(1);
            Merge(2);
            Assert.Equal(2, game.Quests.Counted.Where(static quest => quest.Type == QuestType.EquipmentUpgrade).Sum(static quest => (int)quest.Progress));
            ring = (EquipmentItem)equipment.DownGrade(ring)[0];
        }

        void Merge(int ingredients) =>
            ring = equipment.Merge(ring, [.. Enumerable.Repeat(equipment.GetPromotion(EquipmentSlotType.Ring, Tier.A)!, ingredients)])!.Value.Merged;
    }

    [Fact]
    public void Auto_equip_takes_better_pieces_of_the_same_weapon_with_the_levels_of_the_old_ones()
    {
        using var game = Start(out var equipment);
        var old = equipment.GetSlotEquipment(EquipmentSlotType.Weapon)!;
        (old.SaveData.Level, old.SaveData.Ascension) = (12, 1);
        Give(equipment, EquipmentKey.Bow_Normal_0, Tier.SS);
        var better = Give(equipment, EquipmentKey.Sword_Normal_1, Tier.C);
        var helmet = Give(equipment, EquipmentKey.Helmet_Normal_0, Tier.D);
        Assert.True(equipment.IsBadgeAutoEquip.CurrentValue);

        Assert.Equal([better, helmet], equipment.AutoEquip());
        Assert.Equal((12, 1, 1, 0), (better.Level, better.Ascension, old.Level, old.Ascension));
        Assert.Empty(equipment.AutoEquip());

        // It spends no more recipes than the old piece had cost.
        better.SaveData.Level = 10;
        better.SaveData.Ascension = 0;
        game.Give(CurrencyType.EquipmentRecipe, 50);
        var recipes = game.Items.Get(CurrencyType.EquipmentRecipe);
        var best = Give(equipment, EquipmentKey.Sword_Normal_1, Tier.B);
        equipment.AutoEquip();
        Assert.Equal((10, 0, recipes), (best.Level, best.Ascension, game.Items.Get(CurrencyType.EquipmentRecipe)));
    }

    [Theory]
    [InlineData(Tier.S, 0, 1, true)]
    [InlineData(Tier.A, 2, 1, true)]
    [InlineData(Tier.A, 1, 31, true)]
    [InlineData(Tier.A, 1, 30, false)]
    [InlineData(Tier.A, 0, 60, false)]
    public void Tier_counts_before_grade_and_grade_before_levels(Tier tier, int grade, int level, bool isBetter)
    {
        using var game = Start(out var equipment);
        Assert.Equal(isBetter, EquipmentManager.IsBetterCandidate(Ring(tier, grade, level), Ring(Tier.A, 1, 30)));

        EquipmentItem Ring(Tier tier, int grade, int level)
        {
            var ring = equipment.GenerateEquipment(EquipmentKey.Ring_Normal_0, tier, grade)!;
            ring.SetLevel(level);
            return ring;
        }
    }

    [Fact]
    public void A_maxed_piece_offers_no_upgrade()
    {
        using var game = Start(out var equipment);
        var sword = equipment.GetSlotEquipment(EquipmentSlotType.Weapon)!;
        game.Give(CurrencyType.UpgradeStone, 1_000);
        game.Give(CurrencyType.EquipmentRecipe, 100);
        sword.SetLevel(10);
        Assert.True(equipment.CanPayUpgrade(sword));
        (sword.SaveData.Level, sword.SaveData.Ascension) = (20, 1);
        Assert.False(equipment.CanPayUpgrade(sword));
    }

    [Fact]
    public void Levels_decide_between_equal_pieces_as_soon_as_they_change()
    {
        using var game = Start(out var equipment);
        game.Give(CurrencyType.UpgradeStone, 100);
        var worn = equipment.GetSlotEquipment(EquipmentSlotType.Weapon)!;
        var other = Give(equipment, EquipmentKey.Sword_Normal_0, Tier.D);
        Assert.False(equipment.IsBadgeAutoEquip.CurrentValue);

        equipment.LevelUp(other, 2);
        Assert.True(equipment.IsBadgeAutoEquip.CurrentValue);
        equipment.LevelUp(worn, 4);
        Assert.False(equipment.IsBadgeAutoEquip.CurrentValue);
        Assert.True(equipment.CheckUpgradeTransfer(other), "Levels can't be moved between equal pieces.");
        var revision = equipment.Revision;
        equipment.InitLevel(worn);
        Assert.True(equipment.IsBadgeAutoEquip.CurrentValue);
        Assert.NotEqual(revision, equipment.Revision);
    }

    [Fact]
    public void A_saved_bag_is_fully_restored()
    {
        var save = new SaveData();
        using (Start(out var equipment, save))
        {
            Give(equipment, EquipmentKey.Armor_Superior_1, Tier.SSS, 9);
            equipment.Equip(equipment.Inventory[^1]);
        }
        save.ItemData!.Equip!.promotions.AddRange(Enumerable.Range(1, 2)
            .Select(amount => new EquipmentSave { Key = EquipmentKey.ArmorPromotion, Tier = Tier.S, Amount = amount }));

        using var again = Start(out var loaded, save);
        Assert.Equal([EquipmentKey.Sword_Normal_0, EquipmentKey.Armor_Superior_1], loaded.Inventory.Select(piece => piece.EquipmentKey));
        Assert.Equal((Tier.SS, 3), (loaded.GetSlotEquipment(EquipmentSlotType.Armor)!.Tier, loaded.Inventory[1].Grade));
        Assert.Equal(3, Assert.Single(save.ItemData.Equip.promotions).Amount);
        Assert.Equal(2, again.Items.Get(CurrencyType.UpgradeStone));
    }

    [Fact]
    public void Two_saved_pieces_with_the_same_id_are_both_kept()
    {
        using var game = Start(out var equipment, new SaveData { ItemData = { Equip = new() { Equipments = [Ring(), Ring()] } } });
        Assert.Equal(2, equipment.Inventory.Where(static piece => piece.EquipmentKey is EquipmentKey.Ring_Normal_0)
            .DistinctBy(static piece => piece.Id).Count());

        static EquipmentSave Ring() => new() { Id = 7, Key = EquipmentKey.Ring_Normal_0 };
    }

    [Fact]
    public void Every_kind_has_its_row_and_every_skill_of_a_tier_exists()
    {
        using var game = Start(out var equipment);
        var skills = new SkillManager();

        Assert.Equal(EquipmentKeyHelper.CachedAllTypes, DataLoader.DataLoad<EquipmentData>("Data/Equipments").Select(static row => row.Key).Order());
        Assert.All(EquipmentKeyHelper.CachedAllTypes, key => Assert.Equal(key.GetEquipmentType(), equipment.GetEquipment(key)!.EquipmentType));
        Assert.All(EquipmentKeyHelper.CachedAllTypes.SelectMany(key => equipment.GetEquipment(key)!.TierStats)
                .Where(stat => stat.SkillName is not SkillName.None),
            stat => Assert.NotNull(skills.GetSkillRef(stat.SkillName)));
    }

    private static EquipmentItem Give(EquipmentManager equipment, EquipmentKey key, Tier tier, int grade = 0) =>
        (EquipmentItem)equipment.Add(equipment.GenerateEquipment(key, tier, grade)!)[0];

    private static EconomySession Start(out EquipmentManager equipment, SaveData? save = null)
    {
        var game = new EconomySession(save);
        var quests = Main.Instance.Get<QuestManager>();
        var codex = new CodexManager(game.Items, Injector.Create<StageManager>(), new SkillManager(), Main.Instance.Get<StatManager>());
        Main.Instance.Register(codex);
        Main.Instance.Register(equipment = new EquipmentManager(game.Items, quests, codex, Main.Instance.Get<StatManager>()));
        return game.Begin();
    }
}
