namespace Quorvane.Tests.Registry;

public class MigrationTests
{
    [Theory]
    [InlineData(0, Constants.DataVersion.MigrationVersion)]
    [InlineData(1, Constants.DataVersion.MigrationVersion)]
    [InlineData(4, Constants.DataVersion.MigrationVersion)]
    [InlineData(Constants.DataVersion.MigrationVersion + 1, Constants.DataVersion.MigrationVersion + 1)]
    [InlineData(-1, -1)]
    public void Brings_a_save_to_the_present_version(int from, int to)
    {
        using var session = new Session(new World());
        var save = SaveOf(from);

        new MigrationSystem().RunMigration(save);

        Assert.Equal(to, save.PlayData!.Version!.MigrationVersion);
    }

    [Theory]
    [InlineData(10, 6, 6, "GetChapterReward")]
    [InlineData(10, 7, 8, "GetChapterReward")]
    [InlineData(9, 7, 7, null)]
    public void Names_the_tutorial_quests(int count, int progress, int newProgress, string? firstKey)
    {
        using var session = new Session(new World());
        var save = SaveOf(0);
        save.PlayDataExt!.Tutorial = new TutorialSaveData
        {
            Progress = progress,
            Quests = [.. Enumerable.Range(0, count).Select(_ => new QuestSaveData())],
        };

        new MigrationSystem().RunMigration(save);

        Assert.Equal(newProgress, save.PlayDataExt.Tutorial.Progress);
        Assert.Equal(firstKey, save.PlayDataExt.Tutorial.Quests[0].key);
    }

    [Fact]
    public void Gives_every_purchase_its_own_product()
    {
        using var session = new Session(new World());
        var save = SaveOf(4);
        List<ShopSaveData> records = [.. Enumerable.Range(0, 12).Select(_ => new ShopSaveData(null, 0))];
        records[1].Pid = "kept";
        save.ItemData!.ShopData!.SaveData = new() { [ShopType.Common] = new ShopContentData { ShopData = records } };

        new MigrationSystem().RunMigration(save);

        Assert.Equal("zv_common_shop_gold_ad", records[0].Pid);
        Assert.Equal("kept", records[1].Pid);
        Assert.Equal("zv_common_shop_equiplegendarykey", records[8].Pid);
        Assert.All(records[9..], record => Assert.StartsWith("migration_unknown_", record.Pid));
        Assert.Equal(12, records.Select(record => record.Pid).Distinct().Count());
    }

    private static SaveData SaveOf(int version)
    {
        var save = new SaveData();
        save.PlayData!.Version!.MigrationVersion = version;
        return save;
    }
}
