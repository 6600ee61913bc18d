using Newtonsoft.Json;

namespace Quorvane.Registry;

public sealed class RuneSaveData
{
    public List<RuneItemSaveData> runeList { get; set; } = [];
    public bool RightSlotUnlocked { get; set; }
    public bool CenterSlotUnlocked { get; set; }
}

public sealed class RuneItemSaveData
{
    [JsonConstructor]
    public RuneItemSaveData()
    {
    }

    public RuneItemSaveData(RuneItemSaveData? other)
    {
        if (other is not null)
            (Key, Level, EquippedSlot, Amount, use, mpUse) = (other.Key, other.Level, other.EquippedSlot, other.Amount, other.use, other.mpUse);
    }

    public RuneKey Key { get; set; }
    public int Level { get; set; }

    /// <summary>A <see cref="RuneSlot"/>; 0 when not equipped.</summary>
    public int EquippedSlot { get; set; }

    /// <summary>Spare copies.</summary>
    public BigInteger Amount { get; set; }

    public int use { get; set; }
    public int mpUse { get; set; }

    public RuneItemSaveSimple ToSimpleData() => new() { Key = Key, Level = Level, EquippedSlot = EquippedSlot };
}

/// <summary>A rune as other players see it.</summary>
public sealed class RuneItemSaveSimple
{
    public RuneKey Key { get; set; }
    [JsonProperty("lv")] public int Level { get; set; }
    [JsonProperty("slot")] public int EquippedSlot { get; set; }
}
