using Newtonsoft.Json;

namespace Quorvane.Tests.Core;

public class JsonTests
{
    [Fact]
    public void A_record_keeps_its_values_and_its_stored_forms()
    {
        var written = new Sample
        {
            Power = BigNumber.Pow(10, 20),
            Gold = BigInteger.Pow(10, 30),
            Place = ViewLocale.Character,
            Reset = new TimeChangeData(1, 2, 3, 4, 5),
            Levels = { ["a"] = 1 },
        };

        var json = DataConvertManager.ObjectToString(written);
        var read = DataConvertManager.JsonToObject<Sample>(json)!;

        Assert.Contains($"\"{written.Power.SaveString()}\"", json);
        Assert.Contains($"\"1{new string('0', 30)}\"", json);
        Assert.Contains("\"Character\"", json);
        Assert.Equal((written.Power, written.Gold, written.Place, written.Reset), (read.Power, read.Gold, read.Place, read.Reset));
        Assert.Equal(written.Levels, read.Levels);
    }

    [Fact]
    public void Older_and_partial_documents_are_read()
    {
        var read = DataConvertManager.JsonToObject<Sample>("""
            { "Power": 1.5, "Gold": 12, "place": "CharacterCharacter", "Score": 3e9, "Unknown": [1], "Levels": { "b": 2 } }
            """)!;

        Assert.Equal((1.5, 12, ViewLocale.Character, int.MaxValue), (read.Power, read.Gold, read.Place, read.Score));
        Assert.Equal(7, read.Untouched);
        Assert.Equal(2, read.Levels["b"]);
        Assert.Equal(0, DataConvertManager.JsonToObject<Sample>("""{ "Power": null }""")!.Power);
        Assert.ThrowsAny<JsonException>(() => DataConvertManager.JsonToObject<Sample>("""{ "Place": "Nowhere" }"""));
        Assert.ThrowsAny<JsonException>(() => DataConvertManager.JsonToObject<Sample>("""{ "Power": {} }"""));
    }

    [Fact]
    public void Untyped_documents_become_dictionaries_and_lists()
    {
        var read = DataConvertManager.JsonToDictionary("""{ "a": 1, "b": [1, /* */ "x", null], "c": { "d": 2.5 } }""")!;

        Assert.Equal(1L, read["a"]);
        Assert.Equal([1L, "x", null], Assert.IsType<List<object?>>(read["b"]));
        Assert.Equal(2.5, Assert.IsType<Dictionary<string, object?>>(read["c"])["d"]);
        Assert.ThrowsAny<JsonException>(() => DataConvertManager.JsonToDictionary("""{ "a": [1, """));
    }

    private sealed class Sample
    {
        public BigNumber Power { get; set; }
        public BigInteger Gold { get; set; }
        public ViewLocale Place { get; set; }
        public TimeChangeData Reset { get; set; }
        public Dictionary<string, int> Levels { get; } = [];
        public int Untouched { get; set; } = 7;

        [JsonConverter(typeof(TruncateIntConverter))]
        public long Score { get; set; }
    }
}
