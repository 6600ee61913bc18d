using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvane.Tests.Registry;

public sealed class SaveDataTests : IDisposable
{
    private readonly Session _session = new(new World());

    public void Dispose() => _session.Dispose();

    [Fact]
    public void Every_record_comes_back_as_it_was()
    {
        var save = new Filler().Make<SaveData>();
        save.PlayData.RuneExcavation!.SetSequence([RuneExcavationTileType.TierUp]);
        save.PlayData.RuneExcavation.SetOpenedCell(2, 4);
        // A stored piece is always a single one.
        save.ItemData.Equip!.Equipments[0].Amount = 1;

        var written = DataConvertManager.ObjectToString(save);
        var read = Read(written);

        Assert.Equal(written, DataConvertManager.ObjectToString(read));
        Assert.DoesNotContain(JObject.Parse(written).Descendants(), token => token.Type is JTokenType.Null);
        Assert.Equivalent(save.ItemData.Equip.Equipments[0], read.ItemData.Equip!.Equipments[0]);
        Assert.False(read.IsTemp);
    }

    /// <summary>
    /// Save.json was written on 23 December 2026, with a distinct value in every field. Players have such files, so never
    /// change it: after renaming or reshaping a record, the old form must still be read.
    /// </summary>
    [Fact]
    public void A_save_of_the_first_players_is_readable_forever()
    {
        using var file = new StreamReader(GetType().Assembly.GetManifestResourceStream("Save.json")!);
        var old = file.ReadToEnd();

        var read = JObject.Parse(DataConvertManager.ObjectToString(Read(old)));

        Assert.Equal([], JObject.Parse(old).Descendants().OfType<JValue>()
            .Where(value => read.SelectToken(value.Path)?.ToString() != value.ToString()).Select(static value => value.Path));
    }

    [Fact]
    public void An_unreadable_part_costs_only_itself()
    {
        var read = Read("""
            {
              "PlayData": {
                "Characters": { "CurrentCharacter": "Nobody", "TalentLevel": 7 },
                "Stage": { "DungeonData": { "Nowhere": { "Level": 1 }, "Mine": { "Level": 2 } }, "FindMonsterList": null },
                "Mine": 5,
                "Rune": { "runeList": [ { "Key": "Unheard_Of", "Level": 3 }, { "Key": "Fire_D", "Level": "high", "Amount": "4" } ] }
              },
              "PlayDataExt": { "UnlockGuide": ["CharacterCharacter", "Nowhere", "Shop"], "Energy": { "RemainAD": 2 } },
              "ItemData": 5,
              "CurrencyData": null
            }
            """);

        Assert.Equal(7, read.PlayData.Characters!.TalentLevel);
        Assert.Equal(2, Assert.Single(read.PlayData.Stage!.DungeonData!).Value.Level);
        Assert.Empty(read.PlayData.Stage.FindMonsterList);
        Assert.Null(read.PlayData.Mine);
        Assert.Equal([3, 0], read.PlayData.Rune!.runeList.Select(rune => rune.Level));
        Assert.Equal(4, read.PlayData.Rune.runeList[1].Amount);
        Assert.Equal([ViewLocale.Character, ViewLocale.Shop], read.PlayDataExt.UnlockGuide);
        Assert.Equal(2, read.PlayDataExt.Energy!.RemainAD);
        Assert.Equal((0, 0), (read.ItemData.ShopData.buyCount, read.CurrencyData.Log.Count));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{ "PlayData": { "Info": { "LoginCount": 3 """)]
    [InlineData("[]")]
    public void A_broken_document_is_refused_as_a_whole(string json) =>
        Assert.ThrowsAny<JsonException>(() => DataConvertManager.JsonToObject<SaveData>(json) ?? throw new JsonException());

    [Theory]
    [InlineData("{}", Constants.DataVersion.MigrationVersion, Constants.DataVersion.AfterMigrationVersion)]
    [InlineData("""{ "Version": { "MigrationVersion": 2 } }""", 2, 0)]
    [InlineData("""{ "Version": { "MigrationVersion": 3, "AfterMigrationVersion": 8 } }""", 3, 8)]
    [InlineData("""{ "Version": null }""", null, null)]
    public void An_older_document_is_migrated_from_where_it_stands(string playData, int? migration, int? afterMigration)
    {
        var version = Read($$"""{ "PlayData": {{playData}} }""").PlayData.Version;

        Assert.Equal((migration, afterMigration), (version?.MigrationVersion, version?.AfterMigrationVersion));
    }

    [Fact]
    public void All_roots_move_to_one_new_check_point()
    {
        var save = new SaveData { PlayData = { CheckPoint = new() { time = 100, version = 7 } } };
        var before = save.PlayData.CheckPoint;

        save.VersionUp(250);

        Assert.Equal((250, 8), (save.PlayData.CheckPoint.time, save.PlayData.CheckPoint.version));
        Assert.All([save.PlayDataExt.CheckPoint, save.CurrencyData.CheckPoint, save.ItemData.CheckPoint],
            checkPoint => Assert.Same(save.PlayData.CheckPoint, checkPoint));
        Assert.Equal((100, 7), (before.time, before.version));
    }

    private static SaveData Read(string json) => DataConvertManager.JsonToObject<SaveData>(json)!;
}
