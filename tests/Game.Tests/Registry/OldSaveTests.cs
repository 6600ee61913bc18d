using Newtonsoft.Json.Linq;

namespace Quorvane.Tests.Registry;

/// <summary>A save of the first version with a distinct value in every field.</summary>
public sealed class OldSaveTests : IDisposable
{
    private readonly Session _session = new(new World());

    public void Dispose() => _session.Dispose();

    [Fact]
    public void Migrations_change_only_what_they_are_for()
    {
        var save = new Filler().Make<SaveData>();
        save.PlayData.Version!.MigrationVersion = 0;
        save.PlayDataExt.Tutorial = new TutorialSaveData
        {
            Progress = 7, Quests = [.. Enumerable.Range(0, 10).Select(static number => new QuestSaveData { key = $"{number}" })]
        };
        save.ItemData.SpiritStone = null;
        save.ItemData.EquipStonShop = new EquipStoneWorkshopSave
        {
            Level = 9,
            Exp = new BigNumber(1234.5),
            Total = 41,
            Gems = new()
            {
                [40] = new EquipStoneSave
                {
                    Id = 40,
                    Level = 6,
                    EquipSlotType = EquipmentSlotType.Ring,
                    Tier = Tier.B,
                    IsLocked = true,
                    Equipped = true,
                    IsInventory = true,
                    Stats = [new EquipStoneStatSave { Type = StatType.Attack, Value = 350 }],
                    UniqueStat = new EquipStoneUniqueStatSave { Skill = SkillName.Meteor, Value = 77 },
                },
            },
        };
        save.ItemData.ShopData!.SaveData = new() { [ShopType.Gem] = new ShopContentData { ShopData = [new ShopSaveData(null, 0), new ShopSaveData(null, 0)] } };
        var before = Flatten(save);

        new MigrationSystem().RunMigration(save);

        var after = Flatten(save);
        var changes = after.Where(leaf => before.GetValueOrDefault(leaf.Key) != leaf.Value).Select(static leaf => $"{leaf.Key} = {leaf.Value}")
            .Concat(before.Keys.Except(after.Keys).Select(static gone => gone + " is gone"));
        Assert.Equal($"""
            ItemData.ShopData.SaveData.Gem.ShopData[0].Pid = zv_gem_0
            ItemData.ShopData.SaveData.Gem.ShopData[1].Pid = zv_gem_1
            ItemData.SpiritStone is gone
            ItemData.SpiritStone.Exp = {before["ItemData.EquipStonShop.Exp"]}
            ItemData.SpiritStone.Stones.40.Equipped = True
            ItemData.SpiritStone.Stones.40.Id = 40
            ItemData.SpiritStone.Stones.40.IsLocked = True
            ItemData.SpiritStone.Stones.40.SkillAttribute = Light
            ItemData.SpiritStone.Stones.40.Stats[0].Type = Attack
            ItemData.SpiritStone.Stones.40.Stats[0].Value = 350
            ItemData.SpiritStone.Stones.40.Tier = B
            ItemData.SpiritStone.Stones.40.UniqueStat.Skill = Meteor
            ItemData.SpiritStone.Stones.40.UniqueStat.Value = 77
            ItemData.SpiritStone.Stones.40.inven = True
            ItemData.SpiritStone.Stones.40.lv = 6
            ItemData.SpiritStone.Total = 41
            ItemData.SpiritStone.lv = 9
            PlayData.Stage.stage_rewards = 0
            PlayData.Version.MigrationVersion = {Constants.DataVersion.MigrationVersion}
            PlayDataExt.Tutorial.Progress = 8
            PlayDataExt.Tutorial.Quests[0].key = GetChapterReward
            PlayDataExt.Tutorial.Quests[1].key = UpgradeStatus
            PlayDataExt.Tutorial.Quests[2].key = UpgradeMastery
            PlayDataExt.Tutorial.Quests[3].key = EquippedEquipStone
            PlayDataExt.Tutorial.Quests[4].key = SummonEquip
            PlayDataExt.Tutorial.Quests[5].key = EquipEquipment
            PlayDataExt.Tutorial.Quests[6].key = EquipmentLevelUp
            PlayDataExt.Tutorial.Quests[7].key = GetFastBattle
            PlayDataExt.Tutorial.Quests[8].key = OpenMineTile
            PlayDataExt.Tutorial.Quests[9].key = CreateStatue
            """, string.Join('\n', changes.Order(StringComparer.Ordinal)), ignoreLineEndingDifferences: true);
    }

    /// <summary>Every value of a save by its path.</summary>
    internal static Dictionary<string, string> Flatten(SaveData save) =>
        JObject.Parse(DataConvertManager.ObjectToString(save)).Descendants().OfType<JValue>()
            .ToDictionary(static value => value.Path, static value => value.ToString());
}
