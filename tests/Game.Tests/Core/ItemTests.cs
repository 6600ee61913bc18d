using Newtonsoft.Json;

namespace Quorvane.Tests.Core;

public sealed class ItemTests : IDisposable
{
    private readonly Session _session = new(new World());

    public void Dispose() => _session.Dispose();

    [Theory]
    [InlineData("Currency", "Gold", "150", 150)]
    [InlineData("Ability", "Attack", "0.05", 50)]
    [InlineData("Content", "Shop", "7", 1)]
    [InlineData("Currency", "gold", "150", null)]
    [InlineData("Currency", "Gold", "many", null)]
    [InlineData("Statue", "HealthIncrease", "1", null)]
    public void Table_rows_become_items_or_nothing(string type, string subType, string amount, int? expected)
    {
        var row = DataConvertManager.JsonToObject<ItemSerializationData>(
            $$"""{ "item_type": "{{type}}", "sub_type": "{{subType}}", "amount": "{{amount}}" }""")!;

        Assert.Equal(expected, (int?)ItemRegistry.CreateItem(row)?.Amount);
    }

    [Fact]
    public void A_pooled_item_goes_back_once()
    {
        var returned = new List<CurrencyItem>();
        Action<CurrencyItem> release = returned.Add;
        var item = new CurrencyItem(CurrencyType.Gem, 5);
        item.SetReleaseAction(release);

        item.Dispose();
        item.Dispose();

        Assert.Same(item, Assert.Single(returned));
        GC.KeepAlive(release);
    }

    [Fact]
    public void An_unknown_currency_changes_nothing()
    {
        var item = new CurrencyItem(CurrencyType.Gem, 5);

        item.Set("pebble", 9);
        Assert.Equal((CurrencyType.Gem, 5), (item.SubType, item.Amount));
        item.Set("gold", 9);
        Assert.Equal((CurrencyType.Gold, 9), (item.SubType, item.Amount));
    }

    [Fact]
    public void Rewards_are_equal_when_they_give_the_same()
    {
        var reward = new RewardData(ItemType.Equipments, "Sword", 3, Tier.S, 1) { DropChance = 0.3f };

        Assert.Equal(reward, new RewardData(ItemType.Equipments, "Sword", 3, Tier.S, 2));
        Assert.NotEqual(reward, new RewardData(ItemType.Equipments, "sword", 3, Tier.S, 1));
        Assert.Equal(1f, new RewardData(reward).DropChance);
    }

    [Fact]
    public void Statues_grow_with_their_level()
    {
        var statue = new StatueItem(StatueType.AttackPowerIncrease, StatType.Attack, Tier.C, 2f);
        Assert.Equal((true, false, false), (statue.IsLocked, statue.HasStatue, statue.CanLevelUp()));

        var record = new StatueSave { Level = 4, Exp = 3 };
        statue.SetSaveData(record);
        Assert.Equal((16f, 3, true), (statue.GetStatValue(), statue.GetRequiredExp(), statue.CanLevelUp()));

        Assert.Equal([100, 25, 15, 10], new[] { Tier.D, Tier.C, Tier.B, Tier.A }.Select(statue.GetMaxLevel));
        record.Level = 25;
        Assert.Equal((true, false), (statue.IsMaxLevel(), statue.CanLevelUp()));
    }

    [Fact]
    public void Equipment_grows_up_to_the_last_grade_and_level()
    {
        var piece = new EquipmentItem(EquipmentData.CreatePromotion(EquipmentKey.Sword_Normal_0, Tier.D), new EquipmentSave { Tier = Tier.D });
        var steps = new List<string>();
        for (; !piece.IsMaxTier; piece.TierUp())
            steps.Add($"{piece.Tier}{piece.Grade} {piece.TierUpIngredientCount}");

        Assert.Equal("D0 3, C0 3, B0 3, A0 1, A1 2, A2 2, S0 1, S1 2, S2 2, SS0 1, SS1 1, SS2 1", string.Join(", ", steps));
        var stones = Enumerable.Range(1, EquipmentRules.MaxLevel - 1).Sum(EquipmentRules.GetLevelUpPriceForUpgradeStone);
        var recipes = Enumerable.Range(0, EquipmentRules.GetMaxAscension(piece.Tier)).Sum(EquipmentRules.GetAscensionPriceForEquipmentRecipe);
        Assert.Equal((70, 13_020, 1_060), (EquipmentRules.MaxLevel, stones, recipes));
    }

    [Fact]
    public void An_artifact_is_read_with_both_stats()
    {
        var rows = DataConvertManager.JsonToObject<List<ArtifactItem>>("""
            [
              { "Id": "HunterDagger", "Tier": "B", "CollectionKey": "HunterLegacySet", "StatType": "Attack", "BaseStat": 10,
                "IncreaseStat": 2, "PassiveStatType": "Hp", "PassiveBaseStat": 0.5, "PassiveIncreaseStat": 0.25, "Goal": 20, "QuestType": "?" },
              { "Id": "FlameHeart", "Tier": "A", "CollectionKey": "HeartOfFlameSet", "StatType": "Artifact_Attack_Mult", "BaseStat": 10,
                "IncreaseStat": 2, "PassiveStatType": "Hp", "QuestType": "Login" }
            ]
            """)!;

        Assert.Equal([10, 22, 36], Enumerable.Range(0, 3).Select(grade => rows[0].MainStat.GetStat(grade).ToInt()));
        Assert.Equal([10, 12, 14], Enumerable.Range(0, 3).Select(grade => rows[1].MainStat.GetStat(grade).ToInt()));
        Assert.Equal(1.5, rows[0].PassiveStat.GetStat(4));
        var quest = Assert.IsType<ArtifactStatQuestMetaData>(rows[0].PassiveStat);
        Assert.Equal((QuestType.Login, 20, true), (quest.Type, quest.Goal, quest.IsLocked()));
        Assert.IsType<ArtifactStatMetaData>(rows[1].PassiveStat);
        Assert.Throws<JsonSerializationException>(() => DataConvertManager.JsonToObject<ArtifactItem>("""{ "Id": "Teapot" }"""));
    }

    [Fact]
    public void A_copied_artifact_has_a_record_of_its_own()
    {
        var artifact = new ArtifactItem { SubType = ArtifactType.HunterDagger, SaveData = new() { Amount = 5 } };

        var copy = artifact.Clone(9);

        Assert.Equal((5, 9), (artifact.Amount, copy.Amount));
        artifact.Dispose();
        Assert.Equal(0, artifact.Amount);
    }
}
