namespace Quorvane.Tests.Core;

public class DataLoaderTests
{
    [Theory]
    [InlineData("FilterData/name_filter", "FilterData/name_filter System.Int32 ", "JSON file not found. FilterData/name_filter System.Int32")]
    [InlineData("Data/Nowhere", "JSON file not found. Data/Nowhere System.Int32")]
    public void A_table_that_can_not_be_read_is_empty_and_logged(string path, params string[] log)
    {
        using var session = new Session(new World());
        var lines = new List<string>();
        BLog.IsAvailable = true;
        Log.SendTo(lines.Add);

        var rows = DataLoader.DataLoad<int>(path);
        Log.SendTo(null);

        Assert.Empty(rows);
        Assert.Equal(log.Length, lines.Count);
        Assert.All(log.Zip(lines), pair => Assert.StartsWith(pair.First, pair.Second));
    }
}
