using Newtonsoft.Json;

namespace Quorvane.Registry;

public sealed class MineSaveData
{
    /// <summary>When the current pickaxe recovery started; -1 if none.</summary>
    public long RecoveryTime { get; set; }

    /// <summary>The tier of the gift box on the board.</summary>
    [JsonProperty("grade")] public Tier BoxGrade { get; set; }

    public int Goal { get; set; }
    public MineTile[]? Tiles { get; set; }

    /// <summary>Boards made so far.</summary>
    public int Reset { get; set; }

    public int GetBoxCount { get; set; }
    public long LastGetIdleTime { get; set; }
}

public sealed class MineTile
{
    public MineTileType Type { get; set; }

    /// <summary>Hits left.</summary>
    public int Hp { get; set; }

    public CurrencyType Reward { get; set; }
    public bool IsGet { get; set; }
    public bool IsCracked => Hp < Type.GetHp();
    public bool IsOpen => Hp == 0;
}
