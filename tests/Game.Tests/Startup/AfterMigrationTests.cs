using Newtonsoft.Json.Linq;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

public sealed class AfterMigrationTests
{
    /// <summary>The sample player has 221 levels, masteries and a codex; the rest is added here.</summary>
    [Fact]
    public void An_old_save_is_brought_up_to_date_and_keeps_all_else()
    {
        using var game = new GameStage();
        var save = Main.Instance.Get<SaveManager>().GetSaveData();
        save.PlayDataExt.Pvp = new PvpSaveData { Wins = 8, Losses = 5, WinStreak = 3 };
        var bought = (ShopSaveData)Main.Instance.Get<RushEventShop>().Shelf[1].SaveData!;
        (bought.BuyCount, bought.Remain) = (2, 0);
        save.ItemData.SpiritStone!.Stones[4000].Stats[0].Type = StatType.Weapon_AttackSpeed_Mult;
        save.CurrencyData.Log = new()
        {
            [ItemType.Equipments] = new() { ["D_0_Sword_Normal_0"] = CreateLog(7) },
            [ItemType.SkillCodex] = new() { ["Deception"] = CreateLog(5) },
        };
        save.ItemData.ShopData!.SaveData![ShopType.TimeLimit] =
            new ShopContentData { ShopData = [new ShopSaveData("zv_time_superior_sword1", 0) { BuyCount = 1 }] };

        var changes = Migrate(save, from: 0).ToLookup(static change => change.StartsWith("PlayDataExt.Codex.", StringComparison.Ordinal));

        Assert.Equal(
            [
                "CurrencyData.Currency.MasteryPotion.Amount: 11 > 6",
                "ItemData.ShopData.SaveData.Event.ShopData[1].BuyCount: 2 > 0",
                "ItemData.ShopData.SaveData.Event.ShopData[1].Remain: 0 > 3",
                "ItemData.SpiritStone.Stones.4000.Stats[0].Type: Weapon_AttackSpeed_Mult > Weapon_AttackSpeed",
                "PlayData.Mastery.Weapon[0].Level: 5 > 0",
                "PlayData.Mastery.Weapon[1].Level: 5 > 0",
                "PlayData.Mastery.Weapon[2].Level: 3 > 0",
                "PlayData.Mastery.Weapon[3].Level: 1 > 0",
                "PlayData.Mastery.Weapon[7].Level: 2 > 0",
                $"PlayData.Version.AfterMigrationVersion: 0 > {Constants.DataVersion.AfterMigrationVersion}",
                "PlayDataExt.Pvp.Losses: 5 > 0",
                "PlayDataExt.Pvp.WinStreak: 3 > 0",
                "PlayDataExt.Pvp.Wins: 8 > 0",
            ], changes[false]);
        // Seven swords were found: three steps take one, two and three.
        Assert.Contains("PlayDataExt.Codex.Progress.TuskelFirstStep.Level: 10 > 3", changes[true]);
        Assert.Contains("PlayDataExt.Codex.Progress.Illusionist.Points.Deception:-1: nothing > 5", changes[true]);
        Assert.Equal(["AfterMigration008_SuperiorPackage"], game.Mails.Stored.Keys);
    }

    [Fact]
    public void Potions_for_elemental_masteries_are_refunded()
    {
        using var game = new GameStage();
        var save = Main.Instance.Get<SaveManager>().GetSaveData();
        (save.PlayData.Mastery!.Element![0].Level, save.PlayData.Mastery.Fire![0].Level) = (3, 2);
        Assert.Equal(
            [
                "CurrencyData.Currency.MasteryPotion.Amount: 11 > 16",
                "PlayData.Mastery.Element[0].Level: 3 > 0",
                "PlayData.Mastery.Fire[0].Level: 2 > 0",
                $"PlayData.Version.AfterMigrationVersion: 7 > {Constants.DataVersion.AfterMigrationVersion}",
            ], Migrate(save, from: 7).Where(static change => !change.StartsWith("PlayDataExt.Codex.", StringComparison.Ordinal)));
    }

    /// <summary>Adding a step without raising the version would send new players what is meant for earlier ones.</summary>
    [Fact]
    public void A_new_save_needs_no_migration()
    {
        using var game = new GameStage(account: new SaveData());
        var version = Main.Instance.Get<SaveManager>().GetSaveData().PlayData.Version!;
        Assert.Equal((Constants.DataVersion.MigrationVersion, Constants.DataVersion.AfterMigrationVersion),
            (version.MigrationVersion, version.AfterMigrationVersion));
    }

    private static LogItem CreateLog(int amount)
    {
        var log = new LogItem();
        log.Get(amount, ItemTrace.UnitTest);
        return log;
    }

    /// <summary>Lists every difference afterwards.</summary>
    private static string[] Migrate(SaveData save, int from)
    {
        save.PlayData.Version!.AfterMigrationVersion = from;
        var before = Flatten(save);
        new AfterMigrationSystem().RunMigration(save);
        var after = Flatten(save);
        new AfterMigrationSystem().RunMigration(save);
        Assert.Equal(after, Flatten(save));
        return [.. before.Keys.Union(after.Keys).Order(StringComparer.Ordinal)
            .Select(path => (Path: path, Before: before.GetValueOrDefault(path, "nothing"), After: after.GetValueOrDefault(path, "nothing")))
            .Where(static leaf => leaf.Before != leaf.After && leaf is not { Before: "nothing", After: "0" }
                && !leaf.Path.StartsWith("CurrencyData.Log", StringComparison.Ordinal))
            .Select(static leaf => $"{leaf.Path}: {leaf.Before} > {leaf.After}")];
    }

    private static Dictionary<string, string> Flatten(SaveData save) =>
        JObject.Parse(DataConvertManager.ObjectToString(save)).Descendants().OfType<JValue>()
            .ToDictionary(static value => value.Path, static value => value.ToString());
}
