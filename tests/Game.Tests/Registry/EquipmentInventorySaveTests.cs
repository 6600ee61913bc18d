using Newtonsoft.Json.Linq;

namespace Quorvane.Tests.Registry;

public class EquipmentInventorySaveTests
{
    [Fact]
    public void Like_pieces_are_stored_together()
    {
        var inventory = new EquipmentInventorySave
        {
            Equipments =
            [
                new() { Key = EquipmentKey.Sword_Superior_1, Tier = Tier.S, Grade = 3, Id = 101, Level = 5, IsEquipped = true },
                new() { Key = EquipmentKey.Sword_Superior_1, Tier = Tier.S, Grade = 3, Id = 102, Ascension = 2, IsLocked = true },
                new() { Key = EquipmentKey.Sword_Superior_1, Tier = Tier.S, Grade = 4, Id = -1 },
            ],
        };

        var json = DataConvertManager.ObjectToString(inventory);

        Assert.Equal(2, JObject.Parse(json)["EquipList"]!.Count());
        Assert.True(JToken.DeepEquals(JObject.Parse(json)["EquipList"]!["S-3-Sword_Superior_1"], JObject.Parse("""
            { "f_cnt": 2, "a_id": "101,102", "b_lv": "5,1", "c_eq": "1,0", "d_as": "0,2", "e_lk": "0,1" }
            """)));
        var read = Read(json);
        Assert.Equivalent(inventory.Equipments.Select(Describe), read.Select(Describe));
        Assert.All(read, piece => Assert.Equal(1, piece.Amount));

        // Compact groups are reused only until one of their pieces changes.
        foreach (var change in new Action<EquipmentSave>[]
            { static piece => piece.Level++, static piece => piece.Ascension++,
                static piece => piece.IsEquipped = false, static piece => piece.IsLocked = true })
        {
            change(inventory.Equipments[0]!);
            Assert.Equivalent(inventory.Equipments.Select(Describe), Read(DataConvertManager.ObjectToString(inventory)).Select(Describe));
        }

        static List<EquipmentSave> Read(string json) => DataConvertManager.JsonToObject<EquipmentInventorySave>(json)!.Equipments;
    }

    [Fact]
    public void Damaged_and_unknown_groups_lose_nothing_more()
    {
        const string unknown = "S-3-Spear_Normal_0";
        var inventory = DataConvertManager.JsonToObject<EquipmentInventorySave>($$"""
            { "EquipList": {
                "D-0-Bow_Normal_0": { "f_cnt": 3, "a_id": "7,8", "b_lv": "4", "c_eq": "true,1" },
                "{{unknown}}": { "f_cnt": 1, "a_id": "9" } } }
            """)!;

        Assert.Equal([(7L, 4, false), (8L, 1, true)], inventory.Equipments.Select(piece => (piece.Id, piece.Level, piece.IsEquipped)));
        Assert.Equal("9", JObject.Parse(DataConvertManager.ObjectToString(inventory))["EquipList"]![unknown]!["a_id"]);
    }

    private static object Describe(EquipmentSave piece) =>
        new { piece.Key, piece.Tier, piece.Grade, piece.Id, piece.Level, piece.Ascension, piece.IsEquipped, piece.IsLocked };
}
