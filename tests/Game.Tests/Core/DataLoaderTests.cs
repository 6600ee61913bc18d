namespace Quorvane.Tests.Core;

public class DataLoaderTests
{
    [Fact]
    public void A_broken_row_is_named_and_left_out()
    {
        var lines = new List<string>();
        Log.SendTo(lines.Add);

        var rows = DataLoader.Read<Row>("Data/Rows", """[{"Key":"Sword","size":1},{"Key":"Shield","size":"wide"},{"Key":"Swrod"},"Arrow",{"Key":"Dagger"}]""");
        var none = DataLoader.Read<Row>("Data/Cut", "[{");
        var missing = DataLoader.DataLoad<Row>("Data/Nowhere");
        Log.SendTo(null);

        Assert.Equal([SkillName.Sword, SkillName.Dagger], rows.Select(row => row.Key));
        Assert.Empty(none);
        Assert.Empty(missing);
        Assert.Collection(
            lines,
            line => Assert.Matches("Data/Rows, row 2 .Shield.*size", line),
            line => Assert.Matches("Data/Rows, row 3 .Swrod.*Key", line),
            line => Assert.Contains("Data/Rows, row 4 (without Key)", line),
            line => Assert.Contains("Data/Cut", line),
            line => Assert.Contains("Data/Nowhere", line));
    }

    /// <summary>By its first field, as not every table has keys.</summary>
    [Fact]
    public void An_artifact_with_a_list_in_place_of_a_number_is_named_and_left_out()
    {
        var lines = new List<string>();
        Log.SendTo(lines.Add);

        var artifacts = DataLoader.Read<ArtifactItem>("Data/Artifacts", """[{"Id":"HunterDagger","Tier":"B","CollectionKey":"None","MaxGrade":[1]}]""");
        Log.SendTo(null);

        Assert.Empty(artifacts);
        Assert.Contains("row 1 (HunterDagger)", Assert.Single(lines));
    }

    private sealed class Row
    {
        public SkillName Key { get; set; }
        public int Size { get; set; }
    }
}
