namespace Quorvane.Registry;

/// <summary>Names the tutorial's quests and makes room for one added after step 6.</summary>
internal sealed class Migration002(int current) : ISaveDataMigration(current, 2)
{
    private const int LastStepBeforeNewQuest = 6;

    private static readonly string[] Keys =
    [
        "GetChapterReward", "UpgradeStatus", "UpgradeMastery", "EquippedEquipStone", "SummonEquip",
        "EquipEquipment", "EquipmentLevelUp", "GetFastBattle", "OpenMineTile", "CreateStatue",
    ];

    public override void Migration(SaveData saveData)
    {
        if (saveData.PlayDataExt.Tutorial is not { Quests: { } quests } tutorial || quests.Count != Keys.Length)
            return;
        foreach (var (quest, key) in quests.Zip(Keys))
            quest.key = key;
        if (tutorial.Progress > LastStepBeforeNewQuest)
            tutorial.Progress++;
    }
}

/// <summary>Turns equip stones into spirit stones; the old workshop stays in the save.</summary>
internal sealed class Migration003() : ISaveDataMigration(2, 3)
{
    public override void Migration(SaveData saveData)
    {
        if (saveData.ItemData is not { EquipStonShop: { } oldWorkshop } itemData)
            return;
        itemData.SpiritStone = new SpiritStoneWorkshopSave
        {
            Level = oldWorkshop.Level,
            Exp = oldWorkshop.Exp,
            // New ids continue from here; a stone whose id is taken would be lost.
            Total = oldWorkshop.Total,
            Stones = (oldWorkshop.Gems ?? []).ToDictionary(stone => stone.Key, stone => stone.Value.ToSpriteStoneSave()),
        };
    }
}

/// <summary>Makes all chapter rewards claimable again.</summary>
internal sealed class Migration004() : ISaveDataMigration(3, 4)
{
    public override void Migration(SaveData saveData) => saveData.PlayData.Stage?.LatestChapterReward = 0;
}
