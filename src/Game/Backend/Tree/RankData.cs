using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>One entry of a board.</summary>
public sealed class RankData
{
    public string? uid { get; set; }
    public long numberId { get; set; }
    public string? name { get; set; }
    public int portrait { get; set; }

    /// <summary>Stored with a fraction that puts the earlier of equal scores first; read back whole.</summary>
    [JsonConverter(typeof(TruncateIntConverter))]
    public long score { get; set; }

    public long power { get; set; }

    /// <summary>The final position, in the records of a settled week.</summary>
    public int rank { get; set; }

    public EquipmentKey weaponKey { get; set; }
    public string? country { get; set; }
    public long recordTime { get; set; }
    public int weekCount { get; set; }
    public int chapterRecord { get; set; }
    public int waveRecord { get; set; }

    [JsonProperty("lc")]
    public int LoginCount { get; set; }

    [JsonProperty("pt")]
    public int PlayTime { get; set; }
}
