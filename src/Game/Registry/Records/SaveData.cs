using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>All progress of one character. Managers change their records in place. Its four parts are never null.</summary>
[JsonConverter(typeof(SaveDataConverter))]
public sealed class SaveData
{
    public CurrencyData CurrencyData { get; set; } = new();

    public PlayData PlayData { get; set; } = new()
    {
        Version = new()
        {
            AppVersion = VersionUtils.GameVersion(),
            MigrationVersion = Constants.DataVersion.MigrationVersion,
            AfterMigrationVersion = Constants.DataVersion.AfterMigrationVersion,
        },
    };

    public PlayDataExt PlayDataExt { get; set; } = new();
    public ItemData ItemData { get; set; } = new();

    /// <summary>Whether this is a placeholder until sign-in brings the real save.</summary>
    [JsonIgnore] public bool IsTemp { get; set; }

    /// <summary>Gives the whole document a new checkpoint before it is uploaded.</summary>
    public void VersionUp(long time) =>
        PlayData.CheckPoint = PlayDataExt.CheckPoint = CurrencyData.CheckPoint = ItemData.CheckPoint = PlayData.CheckPoint.VersionUp(time);
}

/// <summary>Which upload of the save this is.</summary>
public sealed class CheckPointData
{
    /// <summary>Game time of the last upload.</summary>
    public long time { get; set; }

    /// <summary>How often the document was uploaded.</summary>
    public int version { get; set; }

    public CheckPointData VersionUp(long timestamp) => new() { time = timestamp, version = version + 1 };
}
